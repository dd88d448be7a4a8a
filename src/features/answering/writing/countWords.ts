/** A run of Latin letters and a run of digits are one word each, as is every other sign except blanks. */
export const countWords = (text: string) => text.match(/[A-Za-z]+|[0-9]+|[^ \t\r\n]/g)?.length ?? 0
