/** Whether a call got no answer: only the phone itself says "fails". Every other code but "SUCCESS" is a refusal. */
export const isLost = (resultCode: string) => resultCode === 'fails'
