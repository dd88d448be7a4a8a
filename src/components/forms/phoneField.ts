/**
 * A number copied from the phone's contacts comes with blanks, perhaps with +86. One with a hidden middle stays, as does
 * a login name.
 */
export const phoneNumber = (text: string) =>
  /[*a-z]/i.test(text)
    ? text
    : text
        .replace(/\D/g, '')
        .replace(/^86(?=1\d{10}$)/, '')
        .slice(0, 11)

/** Makes a phone number's field of one of Vant's, which would cut such a copy before it drops the blanks. */
export const phoneField = { type: 'tel', inputmode: 'numeric', formatter: phoneNumber } as const
