/*
 * Builds, once on import, ready-made exam records that share one set of fixed fields. Each row
 * supplies only what differs, and its classification path comes from `exams`, so a path is
 * corrected there and not here. `config` has to be filled before this runs, because icon addresses
 * are put together at that moment.
 */
import { exams } from './kinds'
import { config } from '.'

/**
 * `icon` is a bare file name: 'quzo' becomes `/files/exam/quzo.png` on the static host, while a
 * row without one, such as CSPM-2, keeps an empty string.
 */
const exam = (id: number, name: string, classifyId: string, subjectCode: string, initial: string, icon = '') => ({
  children: [],
  id,
  name,
  classifyId,
  parentId: 69,
  recomm: 'N',
  subjectCode,
  icon: icon && `${config.hosts.staticUrl}/files/exam/${icon}.png`,
  groupId: null,
  groupName: null,
  hasChildNode: 'N',
  canDel: null,
  exam: 'Y',
  initial,
  examClassifyId: classifyId,
  root: false,
  priority: 0,
})

/** The exams of this edition, for sibling editions that must choose one without asking the services. */
export const defaultExamList = [
  { ...exam(135, 'QUZO', exams.quzo, '10031006', 'P', 'quzo'), recomm: 'Y' },
  exam(137, 'GALDUR', exams.galdur, '10031007', 'N', 'galdur'),
  exam(136, 'ACP', exams.acp, '10031008', 'A', 'acp'),
  exam(5344, 'PRINCE2 Foundation', exams.prince2Foundation, '100310091001', 'P', 'prince2'),
  exam(5345, 'PRINCE2 Practitioner', exams.prince2Practitioner, '100310091002', 'P', 'prince2'),
  exam(5346, 'CDGA-数据治理工程师', exams.cdga, '100310111001', 'C', 'cdga'),
  exam(5347, 'CDGP-数据治理专家', exams.cdgp, '100310111002', 'C', 'cdgp'),
  exam(5348, 'CDMP-国际数据管理专业人士', exams.cdmp, '100310111003', 'C', 'cdmp'),
  exam(5393, 'PgMP', exams.pgmp, '10031012', 'P', 'pgmp'),
  exam(5412, 'CSPM-2', exams.cspm2, '100310131002', 'C'),
  exam(5411, 'CSPM-3', exams.cspm3, '100310131001', 'C'),
  exam(5448, 'CSPM-4', exams.cspm4, '100310131003', 'C'),
  exam(5447, 'HCIA-PM', exams.hciaPm, '100310151001', 'H'),
]
