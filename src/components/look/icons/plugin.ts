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
