import { api } from '@/config/api'
import { expect, test } from '../support/learner'

test('draws home without what grows with every room, and fetches that afterwards', async ({ learner }) => {
  const { page } = learner
  const asked: string[] = []
  page.on('request', (call) => asked.push(call.url()))
  const placeOf = (name: string) => asked.findIndex((address) => address.includes(name))
  const laterFiles = ['/assets/views-', '/assets/common-']

  await learner.login()
  await learner.open()
  await expect(learner.see('模拟试卷')).toBeVisible()
  await expect.poll(() => laterFiles.map(placeOf)).not.toContain(-1)
  for (const file of laterFiles) expect(placeOf(file), file).toBeGreaterThan(placeOf(api.NewHome.INDEX_BANNER))
})
