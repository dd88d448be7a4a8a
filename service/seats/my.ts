/*
 * Answers the seats with banners and offers around the learner's own page, two of them worked out
 * per call: one from the exam that `envId` names, one from the activities now running.
 */
import { link } from '@/config/link'
import { strip } from '../pictures/pictures'
import { seats, type Seat } from '../protocol/answers'
import { runningActivities } from '../world/discover/activities'
import { recordAt } from '../world/exams/examRecords'
import { adviser, campaignAddress } from '../world/home/campaigns'

const consulting: Seat = { name: '微信咨询', content: [{ title: '微信咨询', linkType: 'cuslink', url: adviser }] }

/** The certificate is for managers of projects, whatever method they have learnt. */
const furtherCertificate: Seat = { name: '证书推广', tmplType: 'Text', content: [{ text: '证书增持' }] }
/**
 * A path without a record gives the family '', which isn't in the list, so it counts as no project
 * exam.
 */
const isOfProjects = (path: string) =>
  ['projects', 'agile', 'controlled', 'programme'].includes(recordAt(path)?.family ?? '')

export default seats({
  1382: consulting,
  1372: consulting,
  1433: ({ params }) => (isOfProjects(String(params['envId'])) ? furtherCertificate : null),
  1167: {
    name: '我的页横幅',
    content: [
      {
        title: '六十天冲刺计划',
        url: campaignAddress('sprint'),
        imgUrl: strip({ title: '六十天冲刺计划，今天出发', note: '', motif: 'summit', width: 350, height: 45 }),
      },
    ],
  },
  // With nothing running the content is an empty list; otherwise the first activity gives its note
  // alone, title and link being fixed.
  1283: ({ world }) => ({
    name: '我的页活动',
    content: runningActivities(world)
      .slice(0, 1)
      .map(({ picture }) => ({
        title: '活动中心',
        url: link('/subView/activity/main/list/list'),
        imgUrl: strip({ title: '做任务，领好礼', note: picture.note, motif: 'parcel' }),
      })),
  }),
})
