import { describe, expect, it } from 'vitest'
import { test } from './inputChecks'

const pattern = (name: keyof typeof test) => test[name] as (value: unknown) => boolean

describe('checks of what a learner typed', () => {
  it.each<[keyof typeof test, unknown[], unknown[]]>([
    ['isMobile', ['13800000000', 12000000000], ['10800000000', '1380000000', '138000000000', '1380000000a']],
    ['isSmsCode', ['000000'], ['00000', '0000000', '00000a', '000000\n']],
    ['isPassword', ['Abc123'], ['abc123', 'ABC123', 'Abc_123', 'Abcdefgh123456789']],
    ['isPsd', ['      '], ['12345', '12345\n6']],
    ['isQQ', ['10000'], ['01234', '1234', '12345678901234']],
    ['isWeixin', ['a12345', 'a-_b-_'], ['1abcde', 'a1234', `a${'1'.repeat(20)}`]],
    ['isEmail', ['li.na-1@mail.quzo.com'], ['li.na', 'li@mail.museum', '@mail.com', 'a@b.com\n']],
    ['isIdentityCard', ['11010119900231123x'], ['110101199013011234', '110101199001001234', '110101900101123']],
  ])('%s', (name, right, wrong) => {
    expect(right.filter((value) => !pattern(name)(value))).toEqual([])
    expect(wrong.filter((value) => pattern(name)(value))).toEqual([])
  })
})
