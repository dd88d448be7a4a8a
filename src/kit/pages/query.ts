/** Decodes once; text that isn't properly encoded stays as it is. */
export function decodeText(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Takes the pairs with these keys out of an address, and out of the addresses that it carries as values. */
export function withoutKeys(address: string, keys: string[]): string {
  const pair = `(?:${keys.join('|')})=[^?&#]*`
  return address
    .replaceAll(new RegExp(`(?<=^|[?&#])${pair}&`, 'g'), '')
    .replaceAll(new RegExp(`(?:^|[?&#])${pair}`, 'g'), '')
    .replaceAll(/=([^?&#]+)/g, (all, value: string) => {
      const inner = decodeText(value)
      const clean = withoutKeys(inner, keys)
      return clean === inner ? all : `=${encodeURIComponent(clean)}`
    })
}
