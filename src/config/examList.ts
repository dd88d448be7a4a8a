import { config } from '.'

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
  { ...exam(135, 'QUZO', '1:103:163:', '10031006', 'P', 'quzo'), recomm: 'Y' },
  exam(137, 'GALDUR', '1:103:164:', '10031007', 'N', 'galdur'),
  exam(136, 'ACP', '1:103:165:', '10031008', 'A', 'acp'),
  exam(5344, 'PRINCE2 Foundation', '1:103:2541:2542:', '100310091001', 'P', 'prince2'),
  exam(5345, 'PRINCE2 Practitioner', '1:103:2541:2543:', '100310091002', 'P', 'prince2'),
  exam(5346, 'CDGA-数据治理工程师', '1:103:71894:71895:', '100310111001', 'C', 'cdga'),
  exam(5347, 'CDGP-数据治理专家', '1:103:71894:71896:', '100310111002', 'C', 'cdgp'),
  exam(5348, 'CDMP-国际数据管理专业人士', '1:103:71894:71897:', '100310111003', 'C', 'cdmp'),
  exam(5393, 'PgMP', '1:103:111215:', '10031012', 'P', 'pgmp'),
  exam(5412, 'CSPM-2', '1:103:111794:111802:', '100310131002', 'C'),
  exam(5411, 'CSPM-3', '1:103:111794:111801:', '100310131001', 'C'),
  exam(5448, 'CSPM-4', '1:103:111794:112137:', '100310131003', 'C'),
  exam(5447, 'HCIA-PM', '1:103:111819:111820:', '100310151001', 'H'),
]
