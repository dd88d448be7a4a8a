import { defineAsyncComponent } from 'vue'
import { readFile } from '@/kit/data/files'
import { levels, openLayer } from '@/kit/ui/layers'

export interface DocumentOptions {
  filePath: string
  /** The extension that says what the file is, such as "pdf"; by default the one of its name. */
  fileType?: string
  title?: string
}

/** How the phone shows a file. What it can't show itself is handed to another app. */
export type DocumentKind = 'pdf' | 'text' | 'picture' | 'other'

const pictures = ['png', 'jpg', 'jpeg', 'jfif', 'pjpeg', 'pjp', 'gif', 'webp', 'avif', 'bmp', 'ico', 'svg']

function kindOf(type: string): DocumentKind {
  if (type === 'pdf') return 'pdf'
  if (type === 'txt') return 'text'
  return pictures.includes(type) ? 'picture' : 'other'
}

/** Files are shown as the kind they were opened as, never as a web page that could run scripts in the app. */
const mimeTypes: Record<DocumentKind, string> = {
  pdf: 'application/pdf',
  text: 'text/plain;charset=utf-8',
  picture: '',
  other: 'application/octet-stream',
}

const DocumentViewer = defineAsyncComponent(() => import('@/kit/ui/documents/DocumentViewer.vue'))

/** Shows a file over the pages. Rejects when there is no such file. */
export async function openDocument({ filePath, fileType, title }: DocumentOptions) {
  const file = await readFile(filePath)
  const fileName = file instanceof File ? file.name : filePath
  const type = (fileType || /\.(\w+)$/.exec(fileName)?.[1] || /\/(\w+)/.exec(file.type)?.[1] || '').toLowerCase()
  const kind = kindOf(type)
  const url = URL.createObjectURL(new Blob([file], { type: mimeTypes[kind] || file.type }))
  const name = title || '文件'
  const { answer } = openLayer(DocumentViewer, { url, kind, name, type }, { z: levels.screen })
  void answer.then(() => URL.revokeObjectURL(url))
}
