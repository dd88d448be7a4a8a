import type { api } from '@/config/api'

export type Attitude = 'Yes' | 'No'

/** A question of the learner's with its answer. */
export interface TurnRow {
  content: string
  lastUptime?: string
  answer?: { id: string; content: string; userAttitude?: Attitude }
}

/** The `extraData` that comes with the turns of a conversation. */
export interface ConversationFacts {
  convId: string
  shitiId?: number
}

export interface ConversationEntry {
  conversationId: string
  title: string
  lastUptime: string
}

/** What an event of the answer stream carries. */
export interface StreamRecord {
  type?: 'ids' | 'end'
  event?: 'workflow_started' | 'message' | 'message_end' | 'finish'
  convId?: string
  answerId?: string
  questId?: string
  taskId?: string
  /** The next piece of the text. */
  answer?: string
}

type OfAnswer = { convId: string; answerId: string }

declare module '@/core/requests/calls' {
  interface Calls {
    /** Answered with server-sent events, each a `StreamRecord`. */
    [api.AI.AI_ANSWER_STREAM]: Call<{ content: string; convId: string; shitiId: Id; subjectPath: string }, null>
    [api.AI.AI_STOP]: Call<OfAnswer, null>
    [api.AI.AI_OPENING_REMARKS]: Call<{ subjectPath: string }, string[]>
    [api.AI.AI_SUGGESTED_QUESTIONS]: Call<OfAnswer, string[]>
    [api.AI.AI_ATTITUDE]: Call<OfAnswer & { attitude: Attitude | 'Cancel' }, { suggestHuman: YesNo }>
    /** Without `datas` when there is none about this question. */
    [api.AI.AI_LATEST_CONVERSATION_DETAIL]: Call<{ subjectPath: string; resourceId: Id }, { datas?: TurnRow[] }>
    [api.AI.AI_CONVERSATION_DETAIL]: Call<{ convId: string; page: number; size: number }, { datas?: TurnRow[] }>
    [api.AI.AI_CONVERSATION_LIST]: Call<
      { page: number; size: number },
      Partial<Record<'today' | 'last30Days' | 'last6Months', ConversationEntry[]>>
    >
    [api.AI.AI_DELETE_CONVERSATION]: Call<{ convId: string }, null>
    [api.AI.AI_CLEAR_HISTORY]: Call<Nothing, null>
  }
}
