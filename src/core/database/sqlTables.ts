import { closeComDB, executeSQL, isStored, openDB, selectSQL } from './sqlDatabase'

/** The columns stand in the order of the tables; the first of each is the only one that must be filled. */
const tables = {
  t_down_course: {
    courseId: 'INT(11) NOT NULL',
    userId: 'INT(11)',
    name: 'varchar(200)',
    imgUrl: 'varchar(500)',
    classifyId: 'varchar(50)',
    /** Milliseconds as text, as in all dates here; empty while the server has given no end. */
    expireDate: 'varchar(20)',
    liveChapterJson: 'TEXT',
    chapterJson: 'TEXT',
  },
  t_down_video: {
    /** The video's id at the platform that serves it. */
    vid: 'varchar(100) NOT NULL',
    userId: 'INT(11)',
    title: 'varchar(200)',
    courseId: 'INT(11)',
    /** Which downloader holds the file: "TXY" for Tencent's, else Aliyun's. */
    videoType: 'varchar(10)',
    courseName: 'varchar(200)',
    chapterId: 'INT(11)',
    chapterName: 'varchar(200)',
    /** In seconds. */
    duration: 'INT(11)',
    /** In bytes. */
    fileSize: 'INT(11)',
    /** In percent. */
    progress: 'INT(11)',
    downStatus: 'varchar(20)',
    savePath: 'varchar(500)',
    addDate: 'varchar(20)',
    updateDate: 'varchar(20)',
    /** "Y" when the newer services know the video. */
    isNew: 'varchar(20)',
    videoId: 'varchar(200)',
    /** "Y" for the replay of a live class, "N" for a recorded lesson. */
    isTxLive: 'varchar(2)',
    subtitlePath: 'varchar(500)',
  },
  t_look_record: {
    uid: 'INT(11) NOT NULL',
    courseId: 'INT(11)',
    courseItemId: 'INT(11)',
    videoId: 'INT(11)',
    watchPoint: 'INT(11)',
    duration: 'INT(11)',
    chapterId: 'INT(11)',
    /** Positions visited, each followed by a comma. */
    viewpoint: 'text',
    startTime: 'varchar(200)',
    endTime: 'varchar(200)',
    isClick: 'varchar(20)',
  },
} as const

type Tables = typeof tables
export type TableName = keyof Tables

type RowOf<Table extends TableName> = {
  -readonly [Column in keyof Tables[Table]]: (Tables[Table][Column] extends `INT${string}` ? number : string) | null
}

export type DownStatus = 'ready' | 'download' | 'stop' | 'finish' | 'fail' | 'delete'
export type DownCourseRow = RowOf<'t_down_course'>
export type DownVideoRow = RowOf<'t_down_video'> & { downStatus: DownStatus | null }
export type LookRecordRow = RowOf<'t_look_record'>

export interface Rows {
  t_down_course: DownCourseRow
  t_down_video: DownVideoRow
  t_look_record: LookRecordRow
}

/** Columns that databases of earlier releases lack. */
const laterColumns: [TableName, string][] = [
  ['t_down_course', 'liveChapterJson'],
  ['t_down_video', 'isNew'],
  ['t_down_video', 'videoId'],
  ['t_down_video', 'videoType'],
  ['t_down_video', 'isTxLive'],
  ['t_down_video', 'subtitlePath'],
  ['t_look_record', 'chapterId'],
  ['t_look_record', 'viewpoint'],
  ['t_look_record', 'isClick'],
]

const typeOf = (table: TableName, column: string) => (tables[table] as Record<string, string>)[column]

/** Asks first, since each statement that may change something writes the whole database. */
async function create(table: TableName) {
  const names = Object.keys(tables[table])
  if (await columnExists(table, names[0]!)) return true
  const columns = names.map((column) => `${column} ${typeOf(table, column)}`)
  return executeSQL(`create table if not exists ${table} (${columns.join(', ')})`)
}

export const createDownCourseTable = () => create('t_down_course')
export const createDownVideoTable = () => create('t_down_video')
export const createLookRecordTable = () => create('t_look_record')

export async function columnExists(table: TableName, column: string) {
  if (!(await openDB())) return false
  const found = await selectSQL('select name from pragma_table_info(?) where name = ?', [table, column])
  return !!found?.length
}

/** Gives the tables of an earlier release the columns they lack; their rows stay as they are. */
export async function checkAndAddColumn() {
  if (!(await openDB())) return false
  for (const [table, column] of laterColumns) {
    if (await columnExists(table, column)) continue
    await executeSQL(`alter table ${table} add column ${column} ${typeOf(table, column)}`)
  }
  return true
}

export async function createTable() {
  await createDownCourseTable()
  await createDownVideoTable()
  await createLookRecordTable()
  await checkAndAddColumn()
  return true
}

/** Readies the tables at launch. On a phone that has kept nothing yet they come with the first row. */
export async function initDB() {
  if ((await openDB()) && isStored()) await createTable()
  await closeComDB()
}
