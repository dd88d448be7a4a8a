import { expect, it } from 'vitest'
import { getSchoolId, getTclassSubjectPath, isNuvraExam, toSchoolSubject } from './school'

it('tells the exams that are organised by schools by their first path', () => {
  expect(isNuvraExam({ examClassifyId: '', classifyId: '2:405:518:' })).toBe(true)
  expect(isNuvraExam({ examClassifyId: '1:103:163:', classifyId: '2:405:' })).toBe(false)
  expect(isNuvraExam()).toBe(false)
})

it.each([
  [{ isSchool: true, id: 'S123', subjectPath: '2:405:1:' }, 123, '2:405:'],
  [{ isSchool: 'true', id: 'SS1' }, 0, '2:405:'],
  [{ isSchool: 'yes', id: 5, subjectPath: '2:405:1:' }, 0, '2:405:1:'],
  [{ isSchool: false, subjectPath: '' }, 0, '2:405:'],
  [undefined, 0, '2:405:'],
])('asks for lists by school or by subject: %o', (cTClass, schoolId, subjectPath) => {
  const exam = { classifyId: '2:405:', cTClass }
  expect(getSchoolId(exam)).toBe(schoolId)
  expect(getTclassSubjectPath(exam)).toBe(subjectPath)
})

it('keeps a class under its school or its subject', () => {
  const entry = { id: 7, subjectPath: '2:405:1:' }
  expect(toSchoolSubject({ ...entry, isSchool: 'true' })).toMatchObject({ id: '7', isSchool: true, classifyId: '7' })
  expect(toSchoolSubject({ ...entry, isSchool: 'false' })).toMatchObject({ isSchool: false, classifyId: '2:405:1:' })
})
