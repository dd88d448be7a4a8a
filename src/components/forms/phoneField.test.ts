import { expect, it } from 'vitest'
import { phoneNumber } from './phoneField'

it.each([
  ['138 0000 0001', '13800000001'],
  ['+86 138-0000-0001', '13800000001'],
  ['138000000012', '13800000001'],
  ['138****0001', '138****0001'],
  ['86138', '86138'],
  ['lin_2580', 'lin_2580'],
])('reads %s as %s', (text, number) => expect(phoneNumber(text)).toBe(number))
