import { config } from '@/config'

/** The films that lessons, replays and explanations show. `npm run films` makes each exactly as long as it says here. */
export const films = {
  'project-charter': { title: '制定项目章程', subject: '项目启动', seconds: 80 },
  'work-breakdown': { title: '创建工作分解结构', subject: '范围管理', seconds: 90 },
  'critical-path': { title: '关键路径法', subject: '进度管理', seconds: 100 },
  'earned-value': { title: '挣值分析', subject: '成本管理', seconds: 120 },
  'risk-response': { title: '风险应对策略', subject: '风险管理', seconds: 90 },
  'team-stages': { title: '团队发展的五个阶段', subject: '团队管理', seconds: 70 },
} as const

export type FilmName = keyof typeof films

export const filmNames = Object.keys(films) as FilmName[]

export const isFilm = (name: string): name is FilmName => Object.hasOwn(films, name)

/** The lines of the picture in each definition, the best first. */
export const definitions = { SD: 540, FD: 270 } as const

export type Definition = keyof typeof definitions

export const definitionCodes = Object.keys(definitions) as Definition[]

export const filmFile = (film: FilmName, definition: Definition) => `${film}-${definitions[definition]}.mp4`

/** What a player plays and a download fetches. */
export const filmAddress = (film: FilmName, definition: Definition = 'SD') =>
  `${config.hosts.staticUrl}/films/${filmFile(film, definition)}`

export const subtitleAddress = (film: FilmName) => `${config.hosts.staticUrl}/films/${film}.vtt`
