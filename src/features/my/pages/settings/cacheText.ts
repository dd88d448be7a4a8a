const cut = (value: number) => Math.floor(value * 100) / 100

/** 1536 becomes "1.5KB". Decimals are cut, so a size never reads as the next unit. */
export function cacheText(bytes: number) {
  if (bytes < 1024) return `${bytes}B`
  return bytes < 1024 ** 2 ? `${cut(bytes / 1024)}KB` : `${cut(bytes / 1024 ** 2)}M`
}
