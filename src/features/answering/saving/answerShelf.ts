import { taskQueue } from '@/kit/base/queue'
import { filesIn, readFile, removeFile, writeFile } from '@/kit/data/files'
import { isRecord } from '@/kit/data/shape'
import { getStorageSync, removeStorageSync, setStorageSync, storageKeys } from '@/kit/data/storage'
import type { Id } from '@/core/requests/calls'

export interface Answer {
  stId: Id
  answer: string
  /** Of two answers to a question, the one with the higher number was given later. */
  sequence?: number
}

const isAnswer = (value: unknown) => isRecord(value) && Number(value['stId']) > 0 && typeof value['answer'] === 'string'

const FOLDER = '_doc/answers'

/** Attempts whose answers wait on the phone, given on either page. */
export async function attemptsWaiting() {
  const filed = await filesIn(FOLDER).catch((): string[] => [])
  const names = [...storageKeys(), ...filed]
  return [...new Set(names.flatMap((name) => /answers[:/](?:older-)?([1-9]\d*)(?:\.json)?$/.exec(name)?.[1] ?? []))]
}

/** Where an attempt's waiting answers lie on the phone: in the storage or, when that is full, in a file. */
export function answerShelf<Kind extends Answer>(attempt: Id) {
  const key = `answers:${attempt}`
  const path = `${FOLDER}/${attempt}.json`
  const inTurn = taskQueue()
  let hasFile = false

  const readable = (kept: unknown) => (Array.isArray(kept) ? (kept.filter(isAnswer) as Kind[]) : [])

  async function fromFile() {
    const file = await readFile(path)
    hasFile = true
    return readable(JSON.parse(await file.text()))
  }

  function toStorage(answers: Kind[]) {
    if (answers.length && setStorageSync(key, answers)) return true
    // What a full storage still holds is out of date.
    removeStorageSync(key)
    return !answers.length
  }

  return {
    stored: () => readable(getStorageSync(key)),

    filed: () => inTurn(fromFile).catch((): Kind[] => []),

    /** Tells whether the answers will outlast the app. */
    async keep(answers: Kind[]): Promise<boolean> {
      const isStored = toStorage(answers)
      if (isStored && !hasFile) return true
      hasFile = !isStored
      try {
        await inTurn(() => (isStored ? removeFile(path) : writeFile(path, new Blob([JSON.stringify(answers)]))))
        return true
      } catch {
        return isStored
      }
    },
  }
}
