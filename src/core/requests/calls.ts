/** What every content-service call answers. `resultMsg` travels URI-encoded and is read decoded. */
export interface Envelope<Model = unknown, Extra = unknown> {
  resultCode: string
  resultMsg: string
  /** The tutoring service may word a refusal twice; this one is for learners. */
  friendlyMsg?: string
  model: Model | null
  extraDataMap?: Extra
  /** Takes its place in answers about groups. */
  extraDatas?: Extra
  extraData?: unknown
  redirectUrl?: string
  /** How the operations service says yes, beside `resultCode`. */
  success?: boolean
}

/** What a service may leave out or not know, though it makes the app safer, is called an extra where it stands. */
export interface Call<Params, Model, Extra = Record<string, unknown>> {
  params: Params
  model: Model
  extra: Extra
}

/**
 * From service path to the types of its call. Each room declares the calls whose records it owns by merging this
 * interface in its `calls.ts`; the app and the local service are both typed by it. A path without a declaration
 * takes any parameters and answers `unknown`.
 */
export interface Calls {}

type Part<Path extends string, Key extends 'params' | 'model' | 'extra', Otherwise> = Path extends keyof Calls
  ? Calls[Path] extends Call<infer Params, infer Model, infer Extra>
    ? { params: Params; model: Model; extra: Extra }[Key]
    : Otherwise
  : Otherwise

export type ParamsOf<Path extends string> = Part<Path, 'params', Record<string, unknown>>
export type ModelOf<Path extends string> = Part<Path, 'model', unknown>
export type ExtraOf<Path extends string> = Part<Path, 'extra', Record<string, unknown>>
export type EnvelopeOf<Path extends string> = Envelope<ModelOf<Path>, ExtraOf<Path>>

export type YesNo = 'Y' | 'N'

/** Ids travel as numbers in answers and as text in page queries. */
export type Id = number | string

/** Stands for the parameters of a call without any. */
export type Nothing = Record<never, never>

/** A page of a list, as the content services answer it. */
export interface Paged<Row> {
  datas?: Row[]
  totalPages: number
  totalCount: number
}
