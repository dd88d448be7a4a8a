import { piecesOf, plainly } from './wording'

/** Said with any question, and by some learners only. Who asks "你是谁" means the tutor, and not somebody in a case. */
const filler = /老师|请问|想问|一下|(?!你[是叫])[我你]们?|[的了啊呀呢吗吧]/g

const single = /\p{Script=Han}|(?<![a-z])[a-z](?![a-z])|(?<!\d)\d(?!\d)/gu

/** The characters of a text, and every two in a row. Words of other scripts stay whole. */
function partsOf(text: string) {
  const said = plainly(text.toLowerCase())
    .replace(/您|你们/g, '你')
    .replace(filler, '')
  return [...new Set([...(said.match(single) ?? []), ...piecesOf(said)])]
}

interface Asked {
  text: string
  parts: string[]
}

/** How often each part stands in these questions. */
function countParts(questions: Asked[]) {
  const all = questions.flatMap(({ parts }) => parts)
  const counts = new Map<string, number>()
  for (const part of all) counts.set(part, (counts.get(part) ?? 0) + 1)
  return { counts, total: all.length }
}

/** What a part counts that is in no question of a topic. */
const UNSEEN = 0.03
/** How likely a topic has to be. */
const LEAST = 0.6
/** Below this, another one may be meant. */
const SURE = 0.96

const sum = (numbers: number[]) => numbers.reduce((total, each) => total + each, 0)

/**
 * Finds the topic that somebody asks about. Topics bring questions that learners often ask in `asks`, with spaces between:
 * the more of them, the better it is known. The likeliest is that in whose questions the parts of the new one stand more
 * often than in those of all others. Gives also the `known` question that is most like it, and the `rest` that this lacks.
 */
export function finderOf<Topic extends { asks: string; only?: RegExp }>(topics: Topic[]) {
  const learnt = topics.map((topic) => {
    const texts = topic.asks.trim().split(/\s+/)
    const questions = texts.map((text) => ({ text, parts: partsOf(text) }))
    return { topic, questions, ...countParts(questions) }
  })
  const all = countParts(learnt.flatMap(({ questions }) => questions))

  /** How much a part speaks for a topic. */
  function weightOf(part: string, { counts, total }: (typeof learnt)[number]) {
    const own = counts.get(part) ?? 0
    const frequency = (count: number, of: number) => (count + UNSEEN) / (of + UNSEEN * all.counts.size)
    return Math.log(frequency(own, total) / frequency(all.counts.get(part)! - own, all.total - total))
  }

  return (asked: string) => {
    const parts = partsOf(asked)
    const heard = parts.filter((part) => all.counts.has(part))
    if (!heard.length) return undefined
    const isSame = (question: Asked) =>
      question.parts.length === parts.length && question.parts.every((part) => parts.includes(part))
    const likeness = ({ parts: own }: Asked) =>
      own.filter((part) => parts.includes(part)).length / Math.sqrt(own.length)

    const likely = learnt.map((each) => {
      if (each.topic.only?.test(asked) === false) return 0
      if (each.questions.some(isSame)) return Infinity
      // Parts overlap, so many of them tell less than their sum.
      return Math.exp(sum(heard.map((part) => weightOf(part, each))) / Math.sqrt(parts.length))
    })
    const most = Math.max(...likely)
    const share = most === Infinity ? 1 : most / sum(likely)
    if (share < LEAST) return undefined
    const { topic, questions } = learnt[likely.indexOf(most)]!
    const known = questions.toSorted((one, other) => likeness(other) - likeness(one))[0]!
    return {
      topic,
      known: known.text,
      isSure: share >= SURE,
      rest: parts.filter((part) => !known.parts.includes(part)),
    }
  }
}
