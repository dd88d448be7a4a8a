/** The kinds of papers and of practice runs, as the newer services number them. */
export const paperTypes = {
  /** The wrong answers of one attempt, done again. */
  attemptErrors: 1,
  fiveADay: 10,
  past: 60,
  chapter: 62,
  mock: 63,
  daily: 64,
  essay: 99,
  frequentPoint: 122,
  errorBook: 123,
  frequentErrors: 124,
  point: 125,
  collection: 500,
  /** The wrong answers of a knowledge point, done again. */
  pointErrors: 501,
  classics: 504,
  forecast: 508,
  evaluation: 509,
  /** What a course sets for the time after its lessons. */
  afterLesson: 205590,
  contest: 203817,
}
