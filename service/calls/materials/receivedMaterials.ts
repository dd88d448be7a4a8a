/*
 * Answers the calls that list the study materials a learner has received for one classifyId. Most
 * of them go through `listed`, which walks the received resources, keeps those that the handler's
 * callback turns into an item, and adds the expiry fields; the rows are then cut into a page. The
 * bank tabs use the same walk just to see whether a tab would have rows. The first handler stands
 * apart: it starts from titles and returns a plain list without pages.
 */
import { api } from '@/config/api'
import type { BankTab, Received } from '@/features/materials/calls'
import { handlers, type Context } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { olderPaperOf } from '../../world/bank/older/rows'
import { papersOf } from '../../world/bank/papers/papers'
import type { Resource } from '../../world/materials/activities'
import { exchangedFor, receivedTitles } from '../../world/materials/goldMaterials'
import { receivedResources } from '../../world/materials/receipts'
import { handoutAddress } from '../../world/reading/handouts'

type Asking = Pick<Context, 'world' | 'me'> & { params: { classifyId: string } }

/** The learner's resources that `itemOf` has an item for. */
function listed<Item>({ world, me, params }: Asking, itemOf: (resource: Resource) => Item | false | undefined) {
  // flatMap lets a resource give one row or none, so choosing and converting happen in one pass
  // and the order stays.
  return receivedResources(world, me, params.classifyId).flatMap((resource): Received<Item>[] => {
    const resData = itemOf(resource)
    if (!resData) return []
    // Expired resources stay in the list and are marked, so callers must not take a row as proof
    // of access.
    if (resource.isExpired) return [{ resData, expired: 'Y', expireTimeStr: '已过期' }]
    return [{ resData, expired: 'N', expireTimeStr: `有效期至 ${resource.until.slice(0, 10)}` }]
  })
}

const documentOf = (name: string) => ({ name, attachUrl: handoutAddress(name, 'pdf') })

/** What was paid for in gold stays. */
const exchanged = ({ world, me, params }: Asking) =>
  exchangedFor(world, me, params.classifyId).map(
    ({ name }) => ({ resData: documentOf(name), expired: 'N', expireTimeStr: '长期有效' }) as const,
  )

const bankTabs: BankTab[] = [
  { code: 'ZhenTi', title: '历年真题', subtitle: '摸清考法' },
  { code: 'Analog', title: '模拟试卷', subtitle: '考前自测' },
  { code: 'Section', title: '章节练习', subtitle: '逐章巩固' },
  { code: 'HighlyError', title: '高频错题', subtitle: '避开陷阱' },
]

export default handlers({
  [api.NewDoc.ACTDOC_LIST]: ({ world, learner, params }) =>
    receivedTitles(world, learner, params.classifyId).map((name) => ({ name, url: handoutAddress(name, 'pdf') })),

  [api.Doc.RESRECEIVER_MATERIAL]: (call) =>
    paged(
      [...listed(call, ({ kind, name }) => kind === 'document' && documentOf(name)), ...exchanged(call)],
      call.params,
    ),

  // One resource with the tab's code is enough, even an expired one, since `listed` keeps those.
  [api.Doc.RESRECEIVER_SHITITAB]: (call) =>
    bankTabs.filter(({ code }) => listed(call, (resource) => 'code' in resource && resource.code === code).length),

  [api.Doc.RESRECEIVER_RECORDFORPAPER]: (call) => {
    const { world, me, params } = call
    const rows = listed(call, (resource) => {
      if (resource.kind !== 'paper' || resource.code !== params.paperType) return false
      const paper = papersOf(world, params.classifyId).find(({ id }) => id === resource.paperId)
      // A paper that can't be found leaves `paper` undefined, and `listed` then drops the row.
      return paper && olderPaperOf(world, me, params.classifyId, paper)
    })
    return paged(rows, params)
  },

  [api.Doc.RESRECEIVER_RECORDFORSTLIST]: (call) =>
    paged(
      listed(call, (each) => each.kind === 'set' && each.code === call.params.paperType && { descp: each.name }),
      call.params,
    ),

  [api.Doc.RESRECEIVER_RECORDFORVIDEOCOURSE]: (call) =>
    paged(
      listed(call, (each) => each.kind === 'course' && { id: each.courseId, name: each.name }),
      call.params,
    ),
})
