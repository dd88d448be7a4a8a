import { readFileSync } from 'node:fs'
import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

/**
 * How the code is cut into files: thirty small ones take a phone far longer to fetch than one. A group takes all that its
 * modules import, unless an earlier one has it. So what home loads holds nothing that only other rooms need.
 */
export const chunkGroups = [
  { name: 'start', tags: ['$initial' as const] },
  { name: 'homeTab', test: /[\\/]HomeTab\.vue$/ },
  { name: 'webView', test: /[\\/]FreeWebView\.vue$/ }, // the start advertisement is one
  { name: 'login', test: /[\\/]loginHelper\.ts$/ },
  { name: 'cleanHtml', test: /[\\/]cleanHtml\.ts$/ },
  { name: 'common', test: /[\\/](src[\\/](kit|core|components|features[\\/]advisers)|vant)[\\/]/, minShareCount: 3 },
  { name: (module: string) => /[\\/]features[\\/](\w+)/.exec(module)?.[1] ?? null }, // one for each room
].map((group, index, all) => ({ ...group, priority: all.length - index }))

/**
 * Lets the browser compile home and the shared controls on another thread while they arrive, instead of each function at
 * its first call. Not the start script: the second start would take longer, since the browser then stores what it has
 * compiled. The hint counts only as a file's very first line.
 */
export const compileEarly = (): Plugin => ({
  name: 'compile-early',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && ['homeTab', 'common'].includes(file.name))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
})

/** The files of the home page travel beside the start script, instead of after it has run. */
export const preloadHome = (): Plugin => ({
  name: 'preload-home',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle = {}, chunk: start }) {
      const chunkOf = (file: string) => bundle[file] as Rolldown.OutputChunk
      const home = Object.keys(bundle).find((file) => chunkOf(file).name === 'homeTab' && file.endsWith('.js'))!
      const known = new Set([start!.fileName, ...start!.imports])
      const scripts = new Set([home])
      for (const file of scripts) chunkOf(file).imports.forEach((each) => known.has(each) || scripts.add(each))
      const styles = new Set([...scripts].flatMap((file) => [...chunkOf(file).viteMetadata!.importedCss]))
      return [
        ...[...scripts].map((file) => preload(file, { rel: 'modulepreload' })),
        ...[...styles].map((file) => preload(file, { rel: 'preload', as: 'style' })),
      ]
    },
  },
})

const preload = (file: string, attrs: Record<string, string>): HtmlTagDescriptor => ({
  tag: 'link',
  attrs: { ...attrs, crossorigin: true, fetchpriority: 'low', href: `/${file}` },
  injectTo: 'head',
})

/** A browser would ask for the app's sign again at every page that opens. */
export const inlineSign = (): Plugin => ({
  name: 'inline-sign',
  transformIndexHtml: (html) =>
    html.replace('/icon.svg', `data:image/svg+xml;base64,${readFileSync('public/icon.svg', 'base64')}`),
})

/** What a build for a sibling edition shows before any script runs isn't QUZO's. */
export function nameEdition(): Plugin {
  let edition = ''
  return {
    name: 'name-edition',
    configResolved({ env }) {
      edition = env['VITE_EDITION'] ?? ''
      const isKnown = readFileSync('src/config/editions.ts', 'utf8').includes(`'${edition}'`)
      if (edition && !isKnown) throw new Error(`VITE_EDITION names no edition of src/config/editions.ts: ${edition}`)
    },
    transformIndexHtml(html) {
      if (!edition) return html
      return html.replace('<html ', '<html class="unsigned" ').replace('<title>QUZO', () => `<title>${edition}`)
    },
  }
}
