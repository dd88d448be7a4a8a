/*
 * Lists, shows, signs and prints a learner's tutoring agreements. Agreements are looked up within
 * the learner's own, so an id of someone else's is treated as unknown. Signing checks all the
 * input first and then fills in each unsigned agreement; the detail page and the PDF read the same
 * record afterwards, and both build their text from clausesOf.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { handlers, refuse } from '../../protocol/answers'
import { Content } from '../../protocol/content'
import { escaped } from '../../protocol/document'
import { typeOf } from '../../protocol/mime'
import { list } from '../../protocol/params'
import { pdf } from '../../protocol/pdf'
import {
  clausesOf,
  headOf,
  openAgreements,
  partyTo,
  signAgreement,
  tutoringAgreements,
  type TutoringAgreement,
} from '../../world/learning/tutoring'

/**
 * Each clause is escaped before it is put into a paragraph, so characters such as < in it appear
 * as text and not as markup.
 */
const contentOf = (agreement: TutoringAgreement) =>
  clausesOf(agreement)
    .map((clause) => `<p>${escaped(clause)}</p>`)
    .join('')

/**
 * Stars each character that has at least six before it and four after it. Of 18 characters the
 * first 6 and last 4 stay and the 8 between become stars; a text of 10 or fewer comes back
 * unchanged.
 */
const masked = (identityCard: string) => identityCard.replace(/(?<=.{6}).(?=.{4})/g, '*')

/**
 * A function, so that each use makes its own refusal.
 */
const missing = () => refuse('NOT_FOUND', '不存在辅导协议')

export default handlers({
  [api.NewUser.UNSIGNED_AGREE_LIST]: ({ world, me }) =>
    openAgreements(world, me).map((each) => ({
      id: each.id,
      name: each.name,
      companyName: config.appInfo.company,
      content: contentOf(each),
    })),

  [api.NewUser.AGREE_LIST]: ({ world, me }) =>
    tutoringAgreements(world, me).map(({ id, platType, classifyName, classTypeName }) => ({
      id,
      platType,
      stuClassifyName: `${classifyName} · ${classTypeName}`,
    })),

  [api.NewUser.LOAD_AGREE_DETAIL]: ({ world, me, params }) => {
    const agreement = tutoringAgreements(world, me).byId(params.id)
    // An unknown agreement gives an empty object here, where signing and downloading refuse.
    if (!agreement) return {}
    const { id, platType, ordId, phone, classifyName, classTypeName, realPriceY } = agreement
    // The stored number is masked on its way out; the record keeps it whole.
    const party = { realName: partyTo(agreement, me), phone, identityCard: masked(agreement.identityCard) }
    const bought = { ordId, classifyName, classTypeName, realPriceY }
    const sign = agreement.signedAt ? 'Y' : 'N'
    return { id, platType, sign, title: agreement.name, content: contentOf(agreement), ...party, ...bought }
  },

  [api.NewUser.SAVE_AGREE]: ({ world, me, params }) => {
    const { ids, realName, identityCard, phone, areaCode, addr } = params
    // Unknown ids are dropped silently, and the call goes on as long as one of them is found.
    const signed = list(ids).flatMap((id) => tutoringAgreements(world, me).byId(id) ?? [])
    if (!signed.length) return missing()
    // All checks come before the first signature, so a refusal leaves every agreement in the list
    // as it was.
    if (!realName.trim() || !identityCard.trim()) return refuse('GAAUTH', '请填写姓名和身份证号')
    // Seventeen digits and then a digit or an X in either case. The text isn't trimmed for this
    // test, so a space at either end is refused.
    if (!/^\d{17}[\dX]$/i.test(identityCard)) return refuse('GAAUTH', '姓名与身份证号不一致，请核对')
    if (!/^1\d{10}$/.test(phone)) return refuse('BAD_PHONE', '请输入正确的联系方式')
    if (!addr.trim()) return refuse('NO_ADDRESS', '请输入详细地址')
    // Agreements signed earlier are skipped, so repeating the call doesn't overwrite their data or
    // signing time.
    for (const agreement of signed.filter(({ signedAt }) => !signedAt))
      signAgreement(world, agreement, { realName, identityCard, phone, areaCode, addr })
    // Fills in the name only where the learner has none yet; a name already there stays.
    me.realName ||= realName.trim()
  },

  'ucenterapi/stu/stuAgreement/newDownload.do': ({ world, me, params }) => {
    const agreement = tutoringAgreements(world, me).byId(params['id'])
    if (!agreement) return missing()
    // An unsigned agreement can be downloaded too; its last line then says so in place of the
    // time.
    const lines = [...headOf(agreement, me), ...clausesOf(agreement), `签订时间：${agreement.signedAt || '尚未签订'}`]
    return new Content(typeOf('.pdf'), pdf(agreement.name, lines))
  },
})
