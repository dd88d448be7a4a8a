import initialise from 'sql.js'
import { painted, started, thrice, withPhone } from '../lib/slowPhone.mjs'

const FILMS = 120
const PIECES = 50

/** The app's database, with a record of each film. */
async function records() {
  const { Database } = await initialise()
  const database = new Database()
  database.run(`
    create table t_down_course (courseId, userId, name, imgUrl, classifyId, expireDate, liveChapterJson, chapterJson);
    insert into t_down_course values (7002, 1001, '系统精讲', '', '1:103:163:', '', '', '');
    create table t_down_video (vid, userId, title, courseId, videoType, courseName, chapterId, chapterName, duration,
      fileSize, progress, downStatus, savePath, addDate, updateDate, isNew, videoId, isTxLive, subtitlePath);
    with recursive film(id) as (select 1 union all select id + 1 from film where id < ${FILMS})
    insert into t_down_video (vid, userId, courseId, videoType, chapterId, fileSize, downStatus, savePath)
      select id, 1001, 7002, 'TXY', id, ${PIECES}, 'finish', '_doc/videos/1001/' || id || '.mp4' from film`)
  return [...database.export()]
}

/** Puts the films onto the phone as the app would have left them, in pieces of one byte. */
async function keep({ films, pieces, database }) {
  for (let id = 1; id <= films; id++) {
    let folder = await navigator.storage.getDirectory()
    for (const name of ['_doc', 'videos', '1001', `${id}.mp4`])
      folder = await folder.getDirectoryHandle(name, { create: true })
    const write = async (from) => {
      const file = await (await folder.getFileHandle(String(from), { create: true })).createWritable()
      await file.write('.')
      await file.close()
    }
    await Promise.all(Array.from({ length: pieces }, (_, from) => write(from)))
  }
  const opening = indexedDB.open('kit-disk', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore('files')
  await new Promise((resolve) => (opening.onsuccess = resolve))
  const store = opening.result.transaction('files', 'readwrite').objectStore('files')
  store.put(new File([new Uint8Array(database)], '', { lastModified: Date.now() }), '_doc/dovezidoru.db')
  await new Promise((resolve) => (store.transaction.oncomplete = resolve))
}

async function openList(page, devtools) {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  await started(page)
  await page.evaluate(keep, { films: FILMS, pieces: PIECES, database: await records() })
  await page.reload()
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await started(page)
  return painted(page, 'li .rate', { open: '/sub/download/main/myDownload/myDownload' })
}

export default async () => [
  { what: 'a phone with 120 films opens 离线缓存', value: await thrice(() => withPhone(openList)), aim: 1000 },
]
