// @vitest-environment node
import { describe, expect, test } from 'vitest'
import { missingPoints } from '../attempts/marking'
import { isEssay, type Section, type Shiti } from '../attempts/shiti'
import { shitisIn } from '../papers/bank'
import { conditions } from './joint/thinking'
import { modelEssays } from './modelEssays'

// What every bank is held to, also those that are written later.

const files = import.meta.glob<Record<string, unknown>>(['./**/*.ts', '!./**/*.test.ts'], { eager: true })
/**
 * The instanceof check comes first because the in operator throws on strings and numbers, which
 * content modules may export as well. Anything that is an object with children passes.
 */
const isSection = (each: unknown): each is Section => each instanceof Object && 'children' in each
const banks = Object.entries(files)
  .map(([name, exported]) => ({ name, sections: Object.values(exported).flat().filter(isSection) }))
  .filter(({ sections }) => sections.length)

/**
 * Tags are cut out so that a point can't match inside markup, and a word that a tag splits is
 * whole again.
 */
const taskOf = ({ material, tigan }: Shiti) => `${material?.text ?? ''}${tigan}`.replaceAll(/<[^>]*>/g, '')
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

describe.each(banks)('$name', ({ sections }) => {
  // A question can be listed under several exported sections. The set keeps one of each, so that
  // none weighs twice in the sums below.
  const shitis = [...new Set(sections.flatMap(shitisIn))]
  const singles = shitis.filter(({ shitiType }) => shitiType === 0)

  test('written answers earn points by words of their own, and the reference earns them all', () => {
    // Each point is the source of a regular expression, tried without regard to case. A question
    // is at fault if it has fewer than two points, if its own reference answer misses one, or if
    // its task already contains one, since copying the task would then earn it.
    const faults = shitis
      .filter(({ shitiType }) => shitiType >= 5)
      .map((shiti) => ({
        tigan: shiti.tigan.slice(0, 40),
        hasPoints: shiti.points.length > 1,
        missingInReference: missingPoints(shiti, shiti.answer),
        givenAwayByTask: shiti.points.filter((point) => new RegExp(point, 'i').test(taskOf(shiti))),
      }))
      .filter((each) => !each.hasPoints || each.missingInReference.length || each.givenAwayByTask.length)
    // Comparing the list itself, and not its length, makes a failure print the start of each task
    // with the points concerned.
    expect(faults).toEqual([])
  })

  test('explanations name an option by what it says, as its place is left to chance', () => {
    // Options are shown in no fixed order, so wording such as 第二项 or 前两种 in an explanation could
    // point at the wrong one.
    const byPlace = shitis.filter(({ analysis }) =>
      /第[一二三四五](个?选?项|种)|[前后][两三四](个?选?项|种)/.test(analysis),
    )
    expect(byPlace.map(({ analysis }) => analysis)).toEqual([])
  })

  test('who always takes the longest option does no better than chance', () => {
    // A tie is shared out: if two of four options are equally long and the right one is among
    // them, the guesser gets 1/2, and if the right one is shorter, 0.
    const hits = singles.map(({ options, answer }) => {
      const longest = Math.max(...options.map(({ value }) => value.length))
      const taken = options.filter(({ value }) => value.length === longest)
      return taken.some(({ key }) => key === answer) ? 1 / taken.length : 0
    })
    // Blind guessing earns 1/4 on a question with four options. Ten of them make 2.5, rounded up
    // to 3, so hits of 3 still pass and 3.5 fail.
    const byChance = sum(singles.map(({ options }) => 1 / options.length))
    expect(sum(hits)).toBeLessThanOrEqual(Math.ceil(byChance))
  })

  test('every letter is right equally often within a section', () => {
    // The section itself and everything below it in one flat list, so that the balance is checked
    // at each level and not just over a whole area.
    const withChildren = (section: Section): Section[] => [section, ...section.children.flatMap(withChildren)]
    const uneven = sections.flatMap(withChildren).filter((section) => {
      const asked = shitisIn(section).filter(({ shitiType, options }) => shitiType === 0 && options.length === 4)
      const counts = ['A', 'B', 'C', 'D'].map((key) => asked.filter(({ answer }) => answer === key).length)
      // Counts of 5, 3, 3 and 2 differ by 3 and are reported, while 4, 3, 3 and 2 pass. A section
      // without such questions has four zeros and passes too.
      return Math.max(...counts) - Math.min(...counts) > 2
    })
    expect(uneven.map(({ name }) => name)).toEqual([])
  })
})

/**
 * The folder part of a module's name, so './joint/thinking.ts' gives './joint'. Banks in one
 * folder are judged together below.
 */
const folderOf = ({ name }: { name: string }) => name.slice(0, name.lastIndexOf('/'))

test.each([...new Set(banks.map(folderOf))])(
  'in %s, where the number of right options is not told, striking out one seldom leaves them',
  (folder) => {
    const sections = banks.filter((bank) => folderOf(bank) === folder).flatMap((bank) => bank.sections)
    // Type 2 counts in any case, type 1 only if its task doesn't give the number in words like
    // 选两项.
    const untold = [...new Set(sections.flatMap(shitisIn))].filter(
      ({ shitiType, tigan }) => shitiType === 2 || (shitiType === 1 && !/选.项/.test(tigan)),
    )
    // The answer lists its letters with commas: 'A,B,C' among four options is all but one, 'A,B'
    // isn't. At most half of a folder's questions may be like that.
    const allButOne = untold.filter(({ options, answer }) => answer.split(',').length === options.length - 1)
    expect(allButOne.length).toBeLessThanOrEqual(untold.length / 2)
  },
)

test('whether conditions suffice is always answered by the same letters, as in the exam', () => {
  // Each question's options become one string, and equal strings collapse in the set. One question
  // with another wording or order leaves a second entry and fails.
  const orders = shitisIn(conditions).map(({ options }) => options.map(({ value }) => value).join())
  expect([...new Set(orders)]).toEqual(['仅条件（1）充分,仅条件（2）充分,联合起来才充分,各自都充分,联合起来也不充分'])
})

test.each(modelEssays)('the model essay $title earns every point', ({ area, summary, paragraphs }) => {
  // The first essay of the area is the task, so an area with several essays has its model essays
  // held against that one alone.
  const task = shitisIn(area).find(isEssay)!
  expect(missingPoints(task, [summary, ...paragraphs].join(''))).toEqual([])
})

/**
 * Takes the first question in any bank whose task contains the excerpt. An excerpt therefore has
 * to be distinctive, and mustn't run across a tag, as the markup is still in place here.
 */
const written = (task: string) =>
  banks.flatMap(({ sections }) => sections.flatMap(shitisIn)).find(({ tigan }) => tigan.includes(task))!

test.each([
  [
    '药品数据录入错误率偏高',
    '先抽样核查药店录进来的数据，估计概率和损失，定为高风险。做好录入模板，重要字段两个人复查。由药师长负责，错误率超过 1% 就报警，每周抽查一次看效果。',
  ],
  [
    '客户经常直接向开发人员',
    '所有改动先填申请表，算清要多花几天，经 CCB 讨论通过后才做，同时修订进度计划。每笔登记在册，结果回复给客户。',
  ],
  [
    '技术骨干连续两周',
    '先单独聊聊，听他说是工作还是家里的事，太累就休几天。说好每周碰一次，最急的模块请老王接手，也不在别人面前议论他。',
  ],
  [
    'work at home two days a week',
    'In my opinion, this is a good idea. First, a person who spends two hours a day on the train can sleep longer. Admittedly, there are disadvantages. In conclusion, companies should try it.',
  ],
  [
    'keep it open',
    "Dear Ms Green, I'm writing about the reading room. Please keep it open, because I work until six. Perhaps two students could help at the desk. Kind regards, Li Ming",
  ],
  [
    '不再出现“两个部门、两个数字”',
    '先说清楚什么样的人算客人，写成一份全公司都用的说明。每种数据有一个人管。两个部门谈不拢，由总经理决定。报表发出去之前由他看一遍，每个季度查一次有没有人另算一套。',
  ],
  [
    '简述有效授权应当注意',
    '把事情交给做得了的人，讲明哪天交。给他做决定的权利，中间问一问做到哪了。做坏了上级也要担着，不能全推给下面。',
  ],
  [
    'Trust grows slowly',
    '建立信任需要很长时间，而失去它只要一个晚上。如果公司在别人还没发现时就主动认错，通常比心存侥幸的公司损失更小。顾客并不期望公司十全十美，只希望公司说真话。',
  ],
])('a sound answer about "%s" counts in other words, too', (task, answer) => {
  // With entities between the words, the English answers pass only if the marking copes with them.
  const html = `<p>${answer.replaceAll(' ', '&nbsp;')}</p>` // as the editor sends it
  expect(missingPoints(written(task), html)).toEqual([])
})
