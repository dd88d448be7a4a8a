import { config } from '@/config'

interface Campaign {
  title: string
  about: string
  steps: [days: string, name: string, note: string][]
  note: string
}

/** What the maker invites learners to, by its key. */
export const campaigns: Record<string, Campaign | undefined> = {
  sprint: {
    title: '六十天冲刺计划',
    about: '三段路，走到考场',
    steps: [
      ['第 1 至 20 天', '过一遍考纲', '每天二十道章节题'],
      ['第 21 至 45 天', '重做错题', '隔三天再做一次'],
      ['第 46 至 60 天', '限时模拟', '每周两套，按正式考试的时间作答'],
    ],
    note: '从哪一天开始都行，漏掉的一天第二天补上就好。',
  },
}

export const campaignAddress = (key: string) => `${config.hosts.wxH5Url}/act2/campaign.html?id=${key}`

/** The contact card of the adviser whom learners add on WeChat. */
export const adviser = `${config.wechat.contactLink}adviser`

/** What stands above the adviser's code, which the app says is that of a 考试规划师. */
export const adviserHeadline = (note: string) => [{ val: '添加考试规划师' }, { val: note }]
