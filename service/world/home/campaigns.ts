import { config } from '@/config'
import { teacher } from '../people/people'

interface Campaign {
  title: string
  lines: string[]
}

/** What the maker invites learners to, by its key. */
export const campaigns: Record<string, Campaign | undefined> = {
  sprint: {
    title: '六十天冲刺营',
    lines: [
      '第 1 至 20 天：每天二十道章节题，把八个绩效域过一遍。',
      '第 21 至 45 天：错题重做，隔三天再做一次。',
      '第 46 至 60 天：每周两套模拟卷，按正式考试的时间作答。',
      '加入后从当天算起，漏掉的一天第二天补上就好。',
    ],
  },
  live: {
    title: '考前押题直播',
    lines: [
      `每周三 20:00，${teacher.name}老师讲当周错得最多的二十道题。`,
      '开播前先做一遍，听的时候只看自己犹豫过的选项。',
      '错过直播可以看回放，回放保留三十天。',
    ],
  },
  team: {
    title: '组队刷题',
    lines: ['三到五人一队，每人每天至少二十题，队伍连续打卡有积分。', '先在题库完成今天的练习，再把打卡海报发给队友。'],
  },
}

export const campaignAddress = (key: string) => `${config.hosts.wxH5Url}/act2/campaign.html?id=${key}`

/** The contact card of the adviser whom learners add on WeChat. */
export const adviser = `${config.wechat.contactLink}adviser`
