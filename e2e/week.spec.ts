import { test, type Learner } from './support/learner'
import { chooseExam, logOut, register } from './week/account'
import * as bank from './week/bank'
import { signInForGold, spendGold } from './week/gold'
import * as lessons from './week/lessons'
import { readWeeklyReports } from './week/reports'
import * as shop from './week/shop'

test.use({ serviceWorkers: 'allow' })

for (const platform of ['android', 'ios'] as const) {
  test(`a learner's first week on ${platform}`, async ({ learner }) => {
    test.setTimeout(15 * 60_000)
    await learner.takePhone({ platform })
    await learner.chooseNoExam()

    // The dates are fixed, and with them the tasks, the class and the contest that the week brings.
    await day(learner, 'Monday', '2027-02-22', async () => {
      await chooseExam(learner, platform)
      await register(learner)
      await signInForGold(learner, 1)
      await bank.practiseForFree(learner)
      await bank.meetLockedPaper(learner)
    })

    await day(learner, 'Tuesday', '2027-02-23', async () => {
      await signInForGold(learner, 2)
      await shop.lookAround(learner)
      await shop.buyCourse(learner, platform)
      await shop.signAgreement(learner)
      await shop.findCourse(learner)
      await bank.findPaperUnlocked(learner)
      await shop.findOrder(learner, platform)
    })

    await day(learner, 'Wednesday', '2027-02-24', async () => {
      await signInForGold(learner, 3)
      await lessons.watchAndNote(learner)
      await lessons.findNote(learner)
      await lessons.downloadLesson(learner, platform)
    })

    await day(learner, 'Thursday', '2027-02-25', async () => {
      await signInForGold(learner, 4)
      await lessons.studyOffline(learner)
      await lessons.comeBackOnline(learner)
    })

    await day(learner, 'Friday', '2027-02-26', async () => {
      await signInForGold(learner, 5)
    })

    await day(learner, 'Friday evening', '2027-02-26', () => lessons.attendClass(learner), '20:10')

    await day(learner, 'Saturday', '2027-02-27', async () => {
      await signInForGold(learner, 6)
      await bank.askTutor(learner)
      await bank.clearErrorBook(learner)
    })

    await day(learner, 'Sunday', '2027-02-28', async () => {
      await bank.sitContest(learner)
      await signInForGold(learner, 7)
      await spendGold(learner)
      await bank.readHistory(learner)
    })

    await day(learner, 'Monday after', '2027-03-01', async () => {
      await readWeeklyReports(learner)
      await logOut(learner)
    })
  })
}

/** Each day starts the app anew, at a time that phone and world agree on. */
function day(learner: Learner, name: string, date: string, live: () => Promise<void>, time = '09:45') {
  const moment = new Date(`${date}T${time}`)
  return test.step(name, async () => {
    await learner.close()
    await learner.world.setClock(moment)
    await learner.page.clock.setSystemTime(moment)
    await learner.open()
    await live()
  })
}
