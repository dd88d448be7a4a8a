/*
 * At build time, finds the chunk that stands for the home page, follows its static imports, and
 * adds low-priority preload links for those scripts and their styles to the HTML head.
 */
import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

const HOME = '/features/home/pages/HomeTab.vue'

/** The files of the home page travel beside the start script, instead of after it has run. */
export const preloadHome = (): Plugin => ({
  name: 'preload-home',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle = {}, chunk: start }) {
      const chunkOf = (file: string) => bundle[file] as Rolldown.OutputChunk
      const home = Object.keys(bundle).find((file) => chunkOf(file).facadeModuleId?.endsWith(HOME))!
      // The start chunk and its direct imports need no link of their own, so the walk below leaves
      // them out.
      const known = new Set([start!.fileName, ...start!.imports])
      const scripts = new Set([home])
      // A Set also visits members added while it is being looped over, so this reaches imports of
      // imports; a chunk already in it is not visited twice, even in a cycle.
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
