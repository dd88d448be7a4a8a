export type Platform = 'android' | 'ios'

export const product = '项目管理认证 全程通关班'
export const course = '项目管理认证 系统精讲'
export const freePaper = '第一章 启动与整合'
export const lockedPaper = '第五章 风险与质量'
