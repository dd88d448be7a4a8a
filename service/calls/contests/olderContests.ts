/*
 * Answers the older pages' calls about the same contests: one list of the exams, one of their
 * lectures, and the checks before a paper opens. Both lists take their contests from `heldIn` and
 * pass them to `grouped`, each with its own test for what is over and its own row. The exam list
 * sends the `id` and the entrance state that the entry call looks up again when the learner goes
 * in.
 */
import { api } from '@/config/api'
import { contestPhases } from '@/config/kinds'
import type { Grouped } from '@/features/contests/olderCalls'
import { handlers, refuse } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { paperOf } from '../../world/bank/papers/papers'
import { enter, entranceOf } from '../../world/contests/contestEntries'
import {
  contests,
  contestsOf,
  dateText,
  hasLecture,
  hoursOf,
  lectureIdOf,
  lectureName,
  phaseOf,
  type Contest,
} from '../../world/contests/contests'
import { statusOf } from '../../world/courses/courses'
import { openClassOf } from '../../world/courses/openSchedule'
import { ownsProduct } from '../../world/courses/rights'
import type { Learner } from '../../world/people/people'
import { productOf } from '../../world/shop/products'
import { DAY } from '../../world/time'
import type { World } from '../../world/world'

/**
 * Contests without a lecture are left out of both lists, and finished ones stay for three weeks
 * after their end.
 */
const heldIn = (world: World, path: string) =>
  contestsOf(world, path).filter((contest) => hasLecture(contest) && contest.end > world.ms - 21 * DAY)

/** What is to come, soonest first, and then what is over, latest first. */
function grouped<Row>(
  held: Contest[],
  isOver: (contest: Contest) => boolean,
  rowOf: (contest: Contest) => Row,
): Grouped<Row>[] {
  // Sorts a copy once, by start. With starts on days 1, 5, 9 and 12 and the first two over, the
  // groups read 9, 12 and 5, 1.
  const inOrder = held.toSorted((one, other) => one.start - other.start)
  // A group without rows is dropped, so the result may hold two groups, one or none.
  return [
    { groupName: '近期模考', dList: inOrder.filter((contest) => !isOver(contest)).map(rowOf) },
    { groupName: '往期模考', dList: inOrder.filter(isOver).reverse().map(rowOf) },
  ].filter(({ dList }) => dList.length)
}

const lectureStates = { Expect: '立即报名', Living: '正在直播', Completed: '' }

/** What its button says; nothing once there is a replay. */
function lectureStateOf(world: World, learner: Learner | null, contest: Contest) {
  // The lecture's id names both an open class and a product. Both must exist, which is why only
  // contests with a lecture may come here.
  const id = lectureIdOf(contest)
  const status = statusOf(world, openClassOf(world, id)!)
  // Owning the product changes the label only before the class starts; once it is live, everybody
  // gets the same text.
  return status === 'Expect' && ownsProduct(world, learner, productOf(world, id)!) ? '已报名' : lectureStates[status]
}

export default handlers({
  [api.User.LOAD_MK_APP_LIST]: ({ world, learner, params }) =>
    grouped(
      heldIn(world, params.classifyId),
      (contest) => phaseOf(world, contest) === contestPhases.over,
      (contest) => ({
        id: contest.id,
        name: contest.title,
        paperId: contest.papers[0]!.id,
        examTimeStart: hoursOf(contest),
        ...entranceOf(world, learner, contest),
      }),
    ),

  // Goes by the end of the lecture, not of the exam, so a contest can stand in different groups in
  // the two lists.
  [api.User.LOAD_MKZB_APP_LIST]: ({ world, learner, params: { classifyId } }) =>
    grouped(
      heldIn(world, classifyId),
      ({ liveEnd }) => liveEnd < world.ms,
      (contest) => ({
        zhiboId: lectureIdOf(contest),
        zhiboName: lectureName(contest),
        zhiboTimeS: dateText(contest.live),
        uzbstastusName: lectureStateOf(world, learner, contest),
        newDetail: 'N',
        classifyId,
      }),
    ),

  [api.User.MOKAO_TESTMKTIME]: ({ world, me, params }) => {
    const contest = contests(world).find(({ id }) => id === num(params.mkid))
    if (!contest) return refuse('NO_ACT', '没有找到这场考试')
    const { ucState, ucStateName } = entranceOf(world, me, contest)
    // Entrance is worked out anew at this moment. Only `K` enters, and every other state is
    // refused with its own name as the message.
    return ucState === 'K' ? enter(world, me, contest) : refuse('NOT_OPEN', ucStateName)
  },

  // Null tells the page that the paper exists; the paper itself isn't sent.
  [api.User.MOKAO_LOADPAPER]: ({ world, params }) =>
    paperOf(world, params.tcId) ? null : refuse('NO_PAPER', '试卷不存在'),
})
