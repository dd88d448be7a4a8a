/*
 * Builds the catalogue of personal data that the app collects, as one constant grouped into
 * account details, device details and usage data. A small factory makes each entry from a title, a
 * purpose and an occasion and fills in the rest; entries that differ from its defaults pass an
 * override object. Nothing here reads the world or a learner, so the list is the same for
 * everybody.
 */
import type { PrivacyItem, PrivacyList } from '@/features/my/calls'

/**
 * `more` is spread last and so wins over the defaults: 身份证号 passes `contentType: 'text'` and ends
 * up as text although 'api' was set before. `contentLink` and `contentDesc` are absent unless
 * given there.
 */
const item = (
  title: string,
  usePurpose: string,
  useScenario: string,
  more: Partial<PrivacyItem> = {},
): PrivacyItem => ({
  title,
  content: title,
  contentType: 'api',
  usePurpose,
  useScenario,
  busTypes: ['teach'],
  ...more,
})

/** What the app collects about a learner. "api" marks what the learner's own record shows. */
export const privacyList: PrivacyList = {
  desc: '为了向您提供学习服务，我们会按下列清单收集和使用您的个人信息。',
  categories: [
    {
      code: 'base',
      name: '用户基本信息',
      items: [
        item('手机号', '注册、登录和找回密码', '注册或登录时', { contentLink: 'my_userInfo' }),
        item('头像', '展示个人主页', '修改个人信息时', { contentLink: 'my_userInfo' }),
        item('昵称', '展示个人主页', '修改个人信息时', { contentLink: 'my_userInfo' }),
        item('真实姓名', '学籍管理、辅导协议和考试报名', '填写学籍卡或签订协议时', { contentLink: 'my_studentCard' }),
        item('身份证号', '学籍管理、辅导协议和考试报名', '填写学籍卡或签订协议时', {
          contentType: 'text',
          contentDesc: '填写后收集',
          contentLink: 'my_studentCard',
        }),
        item('性别', '完善个人信息', '修改个人信息时', { contentLink: 'my_userInfo' }),
        item('归属地', '推荐当地的报考政策', '注册或登录时'),
        item('QQ号', '班主任与您联系', '填写联系方式时'),
        item('微信号', '班主任与您联系', '填写联系方式时'),
        item('邮箱', '接收资料和发票', '填写联系方式时'),
      ],
    },
    {
      code: 'device',
      name: '设备信息',
      items: [
        item('设备型号', '适配屏幕和排查故障', '使用应用时', { contentType: 'text', contentDesc: '已收集' }),
        item('设备标识', '保障账号安全', '使用应用时', { contentType: 'text', contentDesc: '已收集' }),
      ],
    },
    {
      code: 'use',
      name: '使用过程信息',
      items: [
        item('学习记录', '生成学习报告和错题本', '做题和看课时', { contentType: 'text', contentDesc: '已收集' }),
        item('收货地址', '寄送教材和资料', '领取实物时', {
          contentType: 'text',
          contentDesc: '填写后收集',
          contentLink: 'my_address',
        }),
      ],
    },
  ],
}
