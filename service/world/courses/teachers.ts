import type { CourseTeacher } from '@/features/course/calls'
import { portrait } from '../../pictures/pictures'
import { teacher } from '../people/people'

export interface Teacher {
  id: number
  name: string
  headImg: string
  job: string
  subjects: string[]
  introduction: string
  feature: string
}

export const teachers: Teacher[] = [
  {
    id: 1000,
    ...teacher,
    job: '项目管理教研负责人，十五年大型信息化项目交付经验',
    subjects: ['项目管理认证', '项目集管理', '案例分析'],
    introduction:
      '曾在通信和金融行业主持过二十多个跨部门项目，后专职从事认证培训。主编《项目管理认证考点精讲》，负责全程通关班的课程设计与模考命题。',
    feature: '每个考点都从一个真实的项目现场讲起，先讲为什么，再讲怎么考。',
  },
  {
    id: 1001,
    name: '沈若溪',
    headImg: portrait(3),
    job: '敏捷教练，带过十余个产品团队完成转型',
    subjects: ['敏捷管理认证', '团队与干系人'],
    introduction: '从开发工程师做到研发总监，长期辅导互联网团队落地迭代交付。主讲敏捷、团队建设与沟通管理。',
    feature: '擅长拆解情景题，三步找出题干里真正要问的那件事。',
  },
  {
    id: 1002,
    name: '顾明远',
    headImg: portrait(2),
    job: '造价工程师，进度与成本计算题主讲',
    subjects: ['进度管理', '成本管理'],
    introduction: '在工程总承包企业负责计划与成本控制十二年，熟悉挣值管理在实际项目中的用法。',
    feature: '',
  },
]

const ownExams: Record<string, string | undefined> = { 项目集管理: '1:103:111215:', 敏捷管理认证: '1:103:165:' }

/** Most subjects are parts of the main exam. */
export const examOfSubject = (subject: string) => ownExams[subject] ?? '1:103:163:'

export const teacherOf = (id: unknown) => teachers.find((each) => each.id === Number(id))

/** Those of a course, as the app's lists of courses show them. */
export const courseTeachers = ({ teacherIds }: { teacherIds: number[] }): CourseTeacher[] =>
  teacherIds.map((id) => teacherOf(id)!).map(({ id, name, headImg }) => ({ id, name, headImg }))
