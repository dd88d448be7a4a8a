/**
 * Gives readable names to pages and to the taps on them, for use in the analytics. The table is
 * looked up by route first and by tap code second, because codes repeat from page to page: `MA` is
 * the request for a verification code on the SMS login and the first login step on the password
 * login. Routes are written without a leading slash or a query, and one that isn't listed yields
 * undefined. Codes can't be derived from their position, as the home page goes from `MM` to `MO`
 * and the personal page has an `MAA`.
 */
export interface PageEvents {
  /**
   * May be absent, as for the two login pages and the list of papers, so a reader needs something
   * to fall back on. It doesn't identify a page either: the test report and the paper details
   * carry the same title, and only the route tells them apart.
   */
  TITLE?: string
  /** What a tap is called in the analytics, by its code. */
  clicks?: Record<string, string>
}

/** Names for the events of some pages, by route. */
export const pageEventTable: Record<string, PageEvents> = {
  'sub/my_zh/main/loginSms/loginSms': {
    clicks: {
      MA: '获取验证码',
      MB: '点击用户协议',
      MC: '登录',
      MD: '暂不登录',
      ME: '账号密码',
    },
  },
  'sub/my_zh/main/login/login': {
    clicks: {
      MA: '登录流程1',
      MB: '登录流程2',
      MC: '登录流程3',
      MD: '登录流程4',
    },
  },
  'sub/exam/main/list/list': {
    clicks: {
      MA: '进入列表页',
      MB: '获取筛选条件',
      MC: '获取试题列表1',
      MD: '获取试题列表2',
    },
  },
  'sub/exam/main/test/test': {
    TITLE: '试卷做题页',
    clicks: {
      MA: 'QUZO做题页草稿',
      MB: 'QUZO做题页标记',
      MC: 'QUZO做题页收藏',
      MD: 'QUZO做题页答题卡',
      ME: 'QUZO做题评估报告页弹窗',
      MF: '做题页面用户做题异常记录',
      MG: '做题页面用户答案提交失败',
    },
  },
  'sub/exam/main/testReport/testReport': {
    TITLE: '试卷评估报告页',
    clicks: {
      MA: 'QUZO做题评估报告页弹窗',
      MB: 'QUZO做题评估报告错题解析',
      MC: 'QUZO做题评估报告全部解析',
    },
  },
  'sub/exam/main/paperDetails/paperDetails': {
    TITLE: '试卷评估报告页',
    clicks: {
      MA: 'QUZO每日一练考试模式',
      MB: 'QUZO每日一练练习模式',
    },
  },
  'sub/course/main/productInfo/productInfo': {
    TITLE: '课程详情',
    clicks: {
      MA: 'QUZO课程详情咨询客服',
      MB: 'QUZO课程详情立即报名',
      MC: 'QUZO免费课程咨询客服',
      MD: 'QUZO免费课程立即报名',
      ME: 'QUZO课程详情立即购买',
    },
  },
  'sub/course/main/payInfo/payInfo': {
    TITLE: '支付',
    clicks: {
      MA: 'QUZO课程购买支付方式选择微信',
      MB: 'QUZO课程购买支付方式选择支付宝',
      MC: 'QUZO课程购买支付方式选择花呗支付',
      MD: 'QUZO课程购买支付方式选择京东支付',
    },
  },
  'pages/main/comm/webload/webload': {
    TITLE: 'webload',
    clicks: {
      MA: 'webView最终path',
    },
  },
  'pages/quzo/main/index/index': {
    TITLE: '首页',
    clicks: {
      MA: 'QUZO首页“顶部广告”',
      MB: 'QUZO首页“高频错题”icon',
      MC: 'QUZO首页轮播广告位',
      MD: 'QUZO首页“中间左1”广告位',
      ME: 'QUZO首页“中间右1”广告位',
      MF: 'QUZO首页“中间右2”广告位',
      MG: 'QUZO首页弹窗广告位',
      MH: 'QUZO首页“近期直播”预约',
      MI: 'QUZO首页“近期直播”更多',
      MJ: 'QUZO首页“免费课程”更多',
      MK: 'QUZO首页“免费课程”',
      ML: 'QUZO首页“精研优享”更多',
      MM: 'QUZO首页“精研优享”',
      MO: 'QUZO首页“热门推荐”更多',
      MP: 'QUZO首页“热门推荐”',
      MQ: 'QUZO首页“职业实战”更多',
      MR: 'QUZO首页“职业实战”',
      MT: 'QUZO首页“双证联报”更多',
      MU: 'QUZO首页“双证联报”',
      MV: 'QUZO首页“备考资料”更多',
      MW: 'QUZO首页“备考资料”领取',
      MX: 'QUZO首页“金币兑换”更多',
      MY: 'QUZO首页“金币兑换”兑换',
    },
  },
  'pages/quzo/exam/index/index': {
    TITLE: '首页题库',
    clicks: {
      MB: 'QUZO每日一练',
      MC: 'QUZO章节练习',
      MD: 'QUZO模拟试卷',
      ME: 'QUZO知识点练习',
      MF: 'QUZO高频错题',
      MG: 'QUZO错题本',
      MH: 'QUZO做题记录',
      MI: 'QUZO试题收藏',
      MJ: 'QUZO做题笔记',
      MK: 'QUZO做题问答',
      ML: 'QUZO金币商城',
      MM: 'QUZO备考资料',
    },
  },
  'pages/quzo/my/index/index': {
    TITLE: '我的',
    clicks: {
      MA: 'QUZO个人中心页-金币商城',
      MAA: 'QUZO个人中心页-微信咨询',
      MB: 'QUZO个人中心页-云阅读',
      MC: 'QUZO个人中心页-我的笔记',
      MD: 'QUZO个人中心页-我的缓存',
      ME: 'QUZO个人中心页-我的问答',
      MF: 'QUZO个人中心页-已领资料',
      MG: 'QUZO个人中心页-我的学习周报',
      MH: 'QUZO个人中心页-我的订单',
    },
  },
}
