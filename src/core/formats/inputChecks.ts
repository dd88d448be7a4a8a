const matches = (pattern: RegExp) => (value: unknown) => pattern.test(String(value))

/** Checks of what a learner typed. None changes the value or shows anything. */
export const test = {
  isMobile: matches(/^1[1-9]\d{9}$/),
  isSmsCode: (value: unknown, length = 6) => new RegExp(`^\\d{${length}}$`).test(String(value)),
  isAccount: (text: string) => text.length > 2 && text.length <= 20,
  /** Letters and digits, of each kind at least one. */
  isPassword: matches(/^(?=.*[A-Z])(?=.*[a-z])(?=.*\d)[A-Za-z\d]{6,16}$/),
  isPsd: matches(/^.{6,16}$/),
  isQQ: matches(/^[1-9]\d{4,12}$/),
  isWeixin: matches(/^[A-Za-z][-\w]{5,19}$/),
  isEmail: matches(/^[-\w.]+@[-\w.]+\.[A-Za-z]{2,4}$/),
  /** The form of an identity card's number; its check character isn't computed. */
  isIdentityCard: matches(/^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])([0-2][1-9]|10|20|30|31)\d{3}[\dXx]$/),
}
