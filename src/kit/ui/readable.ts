/** The colour, if it reads on white and white on it; a lighter one would leave a button that nobody can read. */
export function readable(colour = ''): string | undefined {
  const channels = /^#(..)(..)(..)$/
    .exec(colour)
    ?.slice(1)
    .map((hex) => Number.parseInt(hex, 16) / 255)
  if (!channels) return
  const [red = 0, green = 0, blue = 0] = channels.map((value) => value ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue < 0.183 ? colour : undefined
}
