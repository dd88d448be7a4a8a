/** The codes by which the app tells answers apart. Of any other refusal it knows the words alone. */
const codes = new Set([
  'SUCCESS',
  '200',
  'S',
  'P',
  'NOT_LOGIN',
  'NOT_LOGON',
  'SESSION_EXPIRED',
  'CANCEL_ACCOUNT',
  'TO_PHONE_LOGIN',
  'GAAUTH',
  'Insufficient_Balance',
  'ERROR_404',
  'ACT_JOIN',
  'REPEAT_JOIN',
  'ACT_RECEIVED',
  'RECEIVE_TIMEOUT',
  'ACT_END',
])

/** Parameters and keys that only this service knows. */
const extras = ['requestKey', 'sequence', 'secondsLeft']

export const withoutExtras = <Said>(said: Said): Said =>
  JSON.parse(JSON.stringify(said), (key, value) => (extras.includes(key) ? undefined : value))

/** An answer as another maker's service would give it. */
export const bare = <Envelope extends { resultCode?: string }>(envelope: Envelope): Envelope => ({
  ...withoutExtras(envelope),
  resultCode: codes.has(envelope.resultCode ?? 'SUCCESS') ? envelope.resultCode : 'E1234',
})
