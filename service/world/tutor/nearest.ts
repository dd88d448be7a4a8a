import { piecesOf, plainly } from './wording'

/** Said with any question, and by some learners only. Who asks "你是谁" means the tutor, and not somebody in a case. */
const filler = /老师|请问|一下|(?!你[是叫])[我你]们?|[的了啊呀呢吗吧]/g

const single = /\p{Script=Han}|(?<![a-z])[a-z](?![a-z])|(?<!\d)\d(?!\d)/gu

/** The characters of a text, and every two in a row. Words of other scripts stay whole. */
function partsOf(text: string) {
  const said = plainly(text.toLowerCase())
    .replace(/您|你们/g, '你')
    .replace(filler, '')
  return new Set([...(said.match(single) ?? []), ...piecesOf(said)])
}

/** How much of two questions has to be the same. */
const LEAST = 0.5
/** Below this, they may still ask different things. */
const SURE = 0.7

/**
 * Finds the topic of a question by the `known` one that is most like it, and the `rest` that this one lacks. Topics
 * bring theirs in `asks`, with spaces between.
 */
export function finderOf<Topic extends { asks: string; only?: RegExp }>(topics: Topic[]) {
  const asks = topics.flatMap((topic) =>
    topic.asks
      .trim()
      .split(/\s+/)
      .map((asked) => ({ topic, known: asked, parts: partsOf(asked) })),
  )
  const holders = new Map<string, number>()
  for (const part of asks.flatMap(({ parts }) => [...parts])) holders.set(part, (holders.get(part) ?? 0) + 1)

  /** The fewer questions have a part, the more it tells. One that none has may be just a way of asking. */
  function weightOf(part: string) {
    const rarest = Math.log(asks.length)
    const weight = holders.has(part) ? rarest - Math.log(holders.get(part)!) : rarest / 2
    return part.length > 1 ? weight : weight / 2
  }
  const total = (parts: Iterable<string>) => [...parts].reduce((sum, part) => sum + weightOf(part), 0)
  const questions = asks.map((each) => ({ ...each, weight: total(each.parts) }))

  return (asked: string) => {
    const parts = partsOf(asked)
    const weight = total(parts)
    const likeness = questions.map((question) => {
      if (question.topic.only?.test(asked) === false) return 0
      const shared = [...parts].filter((part) => question.parts.has(part))
      return (2 * total(shared)) / (weight + question.weight)
    })
    const most = Math.max(...likeness)
    if (most < LEAST) return undefined
    const nearest = questions[likeness.indexOf(most)]!
    /** Learners put the same characters in another order, or others between them. */
    const isSaid = (part: string) => parts.has(part) || [...part].every((each) => parts.has(each))
    return {
      topic: nearest.topic,
      known: nearest.known,
      isSure: most >= SURE || [...nearest.parts].every(isSaid),
      rest: [...parts].filter((part) => !nearest.parts.has(part)),
    }
  }
}
