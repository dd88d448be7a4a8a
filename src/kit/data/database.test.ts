import { expect, it } from 'vitest'
import { close, execute, isOpen, open, select } from './database'
import { disk } from './disk'

it('keeps rows over a restart, each value in the kind of its column', async () => {
  await open('notes', '_doc/notes.db')
  await execute('notes', 'create table note (id INT(11), text varchar(20), time varchar(20))')
  await execute('notes', 'insert into note values (?, ?, ?)', ['7', "'; drop table note; --", 1766700000000])
  await execute('notes', 'insert into note (id) values (?)', [undefined])
  await close('notes')
  expect(isOpen('notes')).toBe(false)

  await open('notes', '_doc/notes.db')
  expect(await select('notes', 'select * from note')).toEqual([
    { id: 7, text: "'; drop table note; --", time: '1766700000000' },
    { id: null, text: null, time: null },
  ])
})

it('takes up what another tab wrote and forgets what the disk refused', async () => {
  const path = '_doc/shared.db'
  await open('here', path)
  await open('elsewhere', path)
  await execute('here', 'create table note (id INT(11))')
  await execute('elsewhere', 'insert into note values (1)')
  await execute('here', 'insert into note values (2)')

  const { write } = disk
  disk.write = () => Promise.reject(new Error('full'))
  await expect(execute('here', 'insert into note values (3)')).rejects.toThrow('full')
  disk.write = write

  for (const name of ['here', 'elsewhere']) {
    expect(await select(name, 'select id from note order by id')).toEqual([{ id: 1 }, { id: 2 }])
  }
})

it('refuses work on a closed database and on broken statements, and goes on afterwards', async () => {
  await expect(select('closed', 'select 1')).rejects.toThrow('closed')
  await open('open', '_doc/open.db')
  expect(await select('open', 'select * from missing'), 'nothing is kept yet').toEqual([])
  await execute('open', 'create table note (id INT(11))')
  await expect(select('open', 'select * from missing')).rejects.toThrow('missing')
  expect(await select('open', 'select 1 as one')).toEqual([{ one: 1 }])
})
