import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Plugin } from 'vite'

const { icons } = createRequire(import.meta.url)('@iconify-json/ph/icons.json') as {
  icons: Record<string, { body: string }>
}

/**
 * Brings each file the icons it names, so that a page carries its own few and nobody keeps a list. A name counts where
 * it stands as a whole string in a file that speaks of icons: `<Icon name="house" />`, `{ icon: 'house-duotone' }`.
 */
export function iconPlugin(): Plugin {
  return {
    name: 'icons',
    enforce: 'post',
    transform(code, id) {
      if (!/\/src\/[^?]+\.(vue|ts)$/.test(id)) return
      const source = readFileSync(id, 'utf8')
      if (!/icon/i.test(source)) return

      const drawings = Object.fromEntries(namesIn(source).map((name) => [name, paths(icons[name]!.body)]))
      if (!Object.keys(drawings).length) return
      return {
        code: `${code}\nimport { addIcons } from '@/components/look/icons'\naddIcons(${JSON.stringify(drawings)})\n`,
        map: null,
      }
    },
  }
}

const namesIn = (source: string) =>
  [...new Set([...source.matchAll(/(["'])([a-z][a-z0-9-]*)\1/g)].map(([, , name]) => name!))].filter((name) =>
    Object.hasOwn(icons, name),
  )

/** The outline first, then the pale area behind it that duotone icons have. */
function paths(body: string) {
  const all = body.match(/<path[^>]+>/g) ?? []
  const draw = (pale: boolean) =>
    all
      .filter((path) => path.includes('opacity') === pale)
      .map((path) => / d="([^"]+)"/.exec(path)![1]!.replace(/^m/, 'M0 0m'))
      .join('')
  return [draw(false), draw(true)].filter(Boolean)
}

/** The marks that Vant's controls draw themselves, by Vant's name. */
const marks = {
  success: 'check-bold',
  search: 'magnifying-glass',
  clear: 'x-circle-fill',
  cross: 'x',
  'photo-fail': 'image-broken',
}

const imageOf = (name: string) => {
  const body = icons[name]!.body.replace('currentColor', '#000')
  return `url("data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256">${body}</svg>`)}")`
}

/** Vant brings 30 KB of icons in the style of every button; this leaves the few marks in use, drawn like ours. */
export function vantMarks(): Plugin {
  return {
    name: 'vant-marks',
    load(id) {
      if (!id.endsWith('/vant/es/icon/index.css')) return
      const rules = Object.entries(marks).map(([mark, name]) => `.van-icon-${mark}::before{--mark:${imageOf(name)}}`)
      return `.van-icon{position:relative;display:inline-block;font-size:inherit;line-height:1}
.van-icon::before{content:'';display:block;width:1em;height:1em;background:currentColor;mask:var(--mark) center/contain no-repeat}
.van-checkbox__icon .van-icon::before,.van-radio__icon .van-icon::before{width:100%;height:100%;mask-size:70%}
${rules.join('\n')}`
    },
  }
}
