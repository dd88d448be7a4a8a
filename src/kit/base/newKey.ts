/** Names one wish, so that a service knows it when it comes again. */
export const newKey = () => crypto.getRandomValues(new Uint32Array(4)).join('-')
