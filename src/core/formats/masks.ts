/** "13800000001" becomes "138****0001". */
export const maskPhone = (phone = '') => phone.replace(/^(...).{4}(.{0,4}).*/, '$1****$2')

/** "王小明" becomes "王*明". */
export function maskUserName(name: string) {
  const letters = Array.from(name ?? '')
  if (letters.length < 3) return letters.length === 2 ? `${letters[0]}*` : name
  return `${letters[0]}${'*'.repeat(letters.length - 2)}${letters.at(-1)}`
}
