/*
 * Guards the page table and the two ways into it, by path and by route code. The expected results
 * rest on the edition's group being `quzo`, which decides where "/-/" leads.
 */
import { describe, expect, it } from 'vitest'
import { findByCode, findPage, pages, resolveRouteCode, routeCodeTable, tabs } from './pages'

describe('the page table', () => {
  it('names every page and every code once', () => {
    // Pages without a code hold an empty string, which would otherwise count as a duplicate.
    const codes = routeCodeTable.rout.map((entry) => entry.code).filter(Boolean)
    expect(new Set(pages.map((page) => page.path)).size).toBe(pages.length)
    // The two missing entries are the side windows, one for each video player, which can't be
    // opened by a link.
    expect(routeCodeTable.rout).toHaveLength(pages.length - 2)
    expect(new Set(codes).size).toBe(codes.length)
    expect(tabs.map((page) => page.tab)).toEqual(['首页', '题库', '学习中心', '发现', '我的'])
  })

  it('declares the side windows that its pages ask for', () => {
    const asked = pages.flatMap((page) => page.sideWindows ?? []).map((side) => side.path)
    // Compared both ways, so a side window that no page asks for fails as well.
    expect(new Set(asked)).toEqual(new Set(pages.filter((page) => page.sideWindow).map((page) => page.path)))
  })

  it('finds a page however a link writes it', () => {
    const test = { view: 'answering/Answering', generation: 'newer', backSwipe: false }
    // The second "?" belongs to the query, so the cut has to come at the first one.
    expect(findPage('/subView/exam/main/test/test?paperId=1?2')).toMatchObject(test)
    expect(findPage('subView/exam/main/test/test')).toMatchObject(test)
    expect(findPage('/subView/exam/main/test')).toBeUndefined()
  })
})

describe('route codes', () => {
  it.each([
    ['/pages/-/main/chooseExam/chooseExam?noChange=Y', '/pages/quzo/main/chooseExam/chooseExam?noChange=Y'],
    ['/pages/-/main/index/index', '/pages/main/main/index/index'],
    ['/pages/-/course/index/index', '/pages/main/course/index/index'],
    ['/pages/-/nowhere/index', ''],
    ['/pages/nuvra/main/chooseExam/chooseExam?isFromMain=true', '/sub/exam/main/tclassEdit/tclassEdit?isFromMain=true'],
    ['/pages/a-b/index?x=-', '/pages/a-b/index?x=-'],
  ])('%s leads to "%s"', (link, path) => expect(resolveRouteCode(link)).toBe(path))

  it('are compared exactly, and no code finds nothing', () => {
    expect(findByCode('exam_index')?.path).toBe('/pages/main/exam/index/index')
    expect(findByCode('Exam_index')).toBeUndefined()
    expect(findByCode('')).toBeUndefined()
  })
})
