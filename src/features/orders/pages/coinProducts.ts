/** What stands between an app's package id and the number of coins in the ids of its packs; for most apps, nothing. */
const separators: Record<string, string> = {
  'example.lanyue.ios': '.',
  'example.tessaro.ios': '.',
  'example.kev.ios': '.',
  'example.hexora.ios': '_',
  'example.nuvra.ios': '_',
  'example.bramel.ios': '1.',
  'example.costin.ios': '',
  'example.zept.ios': '',
  'example.garvine.ios': '',
}

export const productIdOf = (packName: string, count: number) => `${packName}${separators[packName] ?? ''}${count}`

function after(text: string, separator: string) {
  const parts = text.split(separator)
  return parts.length === 2 ? parts[1] : undefined
}

/** How the account service names a pack: the package id, "_" and the number of coins. */
export function rechargeTextOf(packName: string, productId: string) {
  const rest = after(productId, packName) ?? '0'
  return `${packName}_${['.', '_'].reduce((count, separator) => after(count, separator) ?? count, rest)}`
}
