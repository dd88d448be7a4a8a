import { done, refuse } from '../protocol/answers'

/**
 * How a deletion went, by what is left under its id: a row out of the learner's reach. One that was gone before was
 * deleted by a call whose answer was lost, or on another phone.
 */
export const deletion = (left: unknown) => (left ? refuse('NOT_FOUND', '内容不存在或已删除') : done('删除成功'))
