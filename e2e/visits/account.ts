import { cast } from '../../service/world/people/people'
import { expect, type Learner } from '../support/learner'
import { visits } from '../support/visit'

const newWechat = { openid: cast.wechat[1].openid, unionid: cast.wechat[1].unionid }

/** Only a login by WeChat leads to the pages that give it a number. */
const afterWechat = ({ page }: Learner) =>
  page.evaluate((openid) => window.$cache.setPageData('Login.OPENID', openid), newWechat.openid)

/** These pages show the record that the phone keeps, and home fetches it. */
async function afterHome(learner: Learner) {
  await learner.open('/pages/main/main/index/index')
  await expect.poll(() => learner.page.evaluate(() => localStorage['value:USER_CASH.USER_INFO'])).toContain('headImg')
}

export default visits({
  'sub/my/main/barcode/barcode': {},
  'sub/my_zh/main/bindPhone/bindPhone': { as: 'guest', query: newWechat, before: afterWechat },
  'sub/my_zh/main/login/login': { as: 'guest' },
  'sub/my_zh/main/login/login_zept': { as: 'guest', phone: { edition: 'ZEPT' } },
  'sub/my_zh/main/authLogin/authLogin': { as: 'guest', phone: { edition: 'ZEPT' } },
  'sub/my_zh/main/loginSms/loginSms': { as: 'guest' },
  'sub/my_zh/main/pwdFind/pwdFind': { as: 'guest' },
  'sub/my_zh/main/pwdSet/pwdSet': { as: 'guest', query: { secCode: 'secret', pkey: 1 } },
  'sub/my_zh/main/logout/logout': {},
  'sub/my_zh/main/info/info': { before: afterHome },
  'sub/my_zh/main/info/infoAvatar': { before: afterHome },
  'sub/my_zh/main/info/infoPhone': {},
  'sub/my_zh/main/info/infoSocial': {},
  'sub/my_zh/main/info/infoAddr': {},
  'subView/login/main/login/login': { as: 'guest' },
  'subView/login/main/verification/verification': { as: 'guest', query: newWechat, before: afterWechat },
  'subView/login/main/resetPwd/resetPwd': { as: 'guest' },
  'subView/my/main/info/info': { before: afterHome },
  'subView/my/main/barcode/barcode': {},
  'subView/my/main/info/infoAvatar': { before: afterHome },
  'subView/my/main/info/infoPhone': {},
  'subView/my/main/info/infoSocial': { before: afterHome },
})
