export type ReaderKind = 'book' | 'handout'
export type Theme = 'light' | 'night' | 'eyecare'

/** What each reader lays over the tokens of day, night and green paper. */
export const papers: Record<ReaderKind, Record<Theme, Record<string, string>>> = {
  book: {
    light: { '--ground': '#f6f8fa', '--sheet': '#fff', '--text': '#333' },
    night: { '--ground': '#0e0e0e', '--sheet': '#0e0e0e', '--text': '#999' },
    eyecare: { '--ground': '#c7edcc', '--sheet': '#fff', '--text': '#333' },
  },
  handout: {
    light: { '--ground': '#fff', '--text': 'var(--ink)' },
    night: { '--ground': '#0e0e0e', '--text': '#8a8a8a' },
    eyecare: {
      '--ground': '#c1cfb4',
      '--text': 'var(--ink)',
      '--card': '#c1cfb4',
      '--page': '#d7e3cb',
      '--line': '#a8b89a',
    },
  },
}

export const largestSize = 32

export const settings = {
  book: { sizeName: '字体大小', themeName: '背景设置', smallestSize: 12, themes: ['light', 'night', 'eyecare'] },
  handout: { sizeName: '字号', themeName: '背景', smallestSize: 1, themes: ['light', 'eyecare', 'night'] },
} as const

export const themeNames: Record<Theme, string> = { light: '日间', night: '夜间', eyecare: '护眼' }
