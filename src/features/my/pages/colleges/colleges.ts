/**
 * Holds fixed sample data about colleges, and tells the user cache's types which shapes lie under
 * two of its keys. The provinces' lists are put together from a few small templates, either by
 * reference or by spreading them into new objects. Nothing is fetched, and the data is ready as
 * soon as the module is imported.
 */
declare module '@/core/storage/userCache' {
  interface Stored {
    'MastweCategory.MASTER_CATEGORY': { MastweCategory: string }
    'MastweCategory.MASTER_COLLEGE': { MASTER_COLLEGE?: string }
  }
}

export interface College {
  schoolTitle?: string
  GradeThreshold?: string
  /** "surface": it holds interviews ahead of the exam; "adjust": it takes those whom others turned down. */
  state?: 'surface' | 'adjust'
}

export const degrees = [
  '工商管理硕士KEV',
  '工程管理硕士MEM',
  '公共管理硕士MPA',
  '会计研究生MPAcc',
  '图书情报 (MLIS)',
  '审计硕士(MAud)',
  '旅游管理(MTA)',
]

/**
 * The same object stands in several provinces' lists, so changing it in one place would change it
 * in all of them.
 */
const adjusting: College = { GradeThreshold: '自主划线', state: 'adjust' }
const interviewing: College = { GradeThreshold: '自主划线', state: 'surface' }
/**
 * Each name gets its own copy: `named('北京大学')` gives one entry with that title, '自主划线' and
 * 'surface'.
 */
const named = (...names: string[]) => names.map((schoolTitle) => ({ ...interviewing, schoolTitle }))
/**
 * Four provinces share this one array. An entry may be empty, so whoever shows it must cope with a
 * missing title, threshold and state.
 */
const unnamed = [{}, adjusting, interviewing, {}]

/** Samples: no service knows the colleges. */
export const regions: { name: string; colleges: College[] }[] = [
  {
    name: '北京',
    colleges: [
      ...named('北京大学', '清华大学'),
      { state: 'adjust' },
      ...named('中国人民大学', '北京航空航天大学', '北京理工大学', '北京师范大学'),
    ],
  },
  { name: '天津', colleges: [{}, adjusting, interviewing] },
  { name: '河北', colleges: unnamed },
  { name: '山西', colleges: [] },
  { name: '内蒙古', colleges: [] },
  { name: '辽宁', colleges: unnamed },
  { name: '吉林', colleges: [] },
  { name: '黑龙江', colleges: [] },
  { name: '上海', colleges: unnamed },
  { name: '江苏', colleges: unnamed },
]

export const found: College[] = [interviewing, adjusting, interviewing].map((college) => ({
  ...college,
  schoolTitle: '北京航空航天大学',
}))
