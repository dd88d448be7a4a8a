import { getStorageSync, removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { onAppHide } from '@/kit/phone/app'
import { config } from '@/config'
import type { EnvelopeOf, ModelOf } from '@/core/requests/calls'
import { request, type Steered } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

const KEY = 'ANSWERS'
/** In letters. What was longest not answered goes first. */
const MOST = 200_000
const TIDY_AFTER = 1000

/** The script's address is another with each build, whose pages may expect another form of the same answers. */
const build = import.meta.url

interface Shelf {
  build: string
  answers: [place: string, payload: string][]
}

/** Beyond the app's end, or only while it runs and the learner practises nothing. */
export type Keeping = 'phone' | 'start'

/** From the place of an answer to its payload as text, the newest last. */
type Answers = Map<string, string>
const shelves: Partial<Record<Keeping, Answers>> = {}
let timer: ReturnType<typeof setTimeout> | undefined

const shelfOf = (keeping: Keeping) => (shelves[keeping] ??= new Map(keeping === 'phone' ? readShelf() : []))

function readShelf() {
  const stored = (getStorageSync(KEY) || {}) as Partial<Shelf>
  return stored.build === build && Array.isArray(stored.answers) ? stored.answers.filter(isAnswer) : []
}

const isAnswer = (row: unknown) =>
  Array.isArray(row) && row.length === 2 && row.every((part) => typeof part === 'string')

/** Undefined right after a login, when somebody is there but not yet known. */
function presentLearner() {
  const learner = userCache.getUserInfo()
  return learner ? learner.id : 'guest'
}

/** A class of the exam owns nothing: whatever belongs to one is asked for by its name. */
const presentOwner = () => [presentLearner(), config.appInfo.appCode, userCache.getExamClass()?.classifyId].join()

const withoutLearner = (place: string) => place.slice(place.indexOf(','))

/** Where the last answer to a call lies, for the present edition, exam and learner. */
export function keptAnswer<Model>(path: string, params: object, keeping: Keeping = 'phone') {
  const owner = presentOwner()
  const place = `${owner} ${path} ${JSON.stringify(request.getParam({ ...params }))}`

  return {
    owner,
    place,

    /** Whether a guest has logged in since: what they saw stays, with their place in it, until their answers are there. */
    wasGuests: (former: string) => /^(guest)?,/.test(former) && withoutLearner(former) === withoutLearner(place),

    read(): Model | null {
      const payload = shelfOf(keeping).get(place)
      return payload ? parse(payload) : null
    },

    /** An answer that comes when its learner has gone, or has chosen another exam, isn't kept. */
    keep(model: Model | null | undefined) {
      if (owner !== presentOwner() || presentLearner() === undefined) return
      const payload = JSON.stringify(model ?? null, withoutPrices)
      const answers = shelfOf(keeping)
      const isNew = answers.get(place) !== payload
      answers.delete(place)
      answers.set(place, payload)
      if (isNew) timer ??= setTimeout(tidy, TIDY_AFTER)
    },
  }
}

/** Asks the service. Where no answer comes, the last one stands in, so that a file which lies on the phone is found. */
export async function askOrRecall<Path extends string>(path: Path, params: Steered<Path>): Promise<EnvelopeOf<Path>> {
  const kept = keptAnswer<ModelOf<Path>>(path, params)
  const answer = await request.ask(path, params)
  if (answer.resultCode === 'SUCCESS') kept.keep(answer.model)
  const model = answer.resultCode === 'fails' ? kept.read() : null
  return model ? { ...answer, resultCode: 'SUCCESS', model } : answer
}

const withoutPrices = (name: string, value: unknown) => (/price|coupon/i.test(name) ? undefined : value)

function parse(payload: string) {
  try {
    return JSON.parse(payload)
  } catch {
    return null
  }
}

function tidy() {
  clearTimeout(timer)
  timer = undefined
  for (const keeping of ['phone', 'start'] as const) shelves[keeping] = newestOf(shelfOf(keeping))
  setStorageSync(KEY, { build, answers: [...shelfOf('phone')] } satisfies Shelf)
}

// It may be closed in a moment.
onAppHide(() => timer && tidy())

/** Only the present learner's answers stay. */
function newestOf(answers: Answers): Answers {
  let length = 0
  const newest = [...answers]
    .toReversed()
    .filter(([place]) => place.startsWith(`${presentLearner()},`))
    .filter(([place, payload]) => (length += place.length + payload.length) <= MOST)
  return new Map(newest.toReversed())
}

/** Whether there is nothing in it, or only lists without rows. */
export function isBare(model: unknown): boolean {
  if (Array.isArray(model)) return !model.length
  if (model && typeof model === 'object') return Object.values(model).every(isBare)
  return model === null || model === undefined
}

let deeds = 0

/** What is known may be wrong once the learner has practised, bought or received something. */
export function followDeeds() {
  let known = deeds
  return {
    areNew: () => deeds !== known,
    catchUp: () => void (known = deeds),
  }
}

/**
 * For a learner who has practised, bought, booked or received something: the rows of many lists are others now, and a
 * list that had none may have some.
 */
export function forgetOpened() {
  deeds++
  delete shelves.start
  const answers = shelfOf('phone')
  for (const [place, payload] of answers) if (isBare(parse(payload))) answers.delete(place)
  timer ??= setTimeout(tidy, TIDY_AFTER)
}

/** For a logout. */
export function forgetAnswers() {
  forgetOpened()
  shelves.phone = new Map()
  removeStorageSync(KEY)
}
