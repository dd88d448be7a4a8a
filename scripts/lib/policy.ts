import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

const inlineScripts = /<script(?![^>]* src=)[^>]*>([^]*?)<\/script>/g

const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`

/**
 * Lets a page run no scripts but its own, and compile SQLite. Pictures, films and framed pages lie on hosts that the
 * build doesn't know. It stands in the page, since a header would have to change with each build.
 */
export function withPolicy(page: string) {
  const scripts = [...page.matchAll(inlineScripts)].map(([, script]) => hashOf(script!))
  const rules = [
    "default-src 'self' https: data: blob:",
    `script-src 'self' 'wasm-unsafe-eval' ${scripts.join(' ')}`,
    "style-src 'self' 'unsafe-inline'",
    "worker-src 'self'",
    "object-src 'none'",
    "base-uri 'none'",
  ]
  const policy = `<meta http-equiv="Content-Security-Policy" content="${rules.join('; ')}" />`
  return page.replace('<head>', () => `<head>\n    ${policy}`)
}

/** The local service writes scripts of its own into the page, so only a build for other hosts has the policy. */
export const contentPolicy = (): Plugin => ({
  name: 'content-policy',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const page = bundle['index.html']
      const namesHosts = Object.keys(this.environment.config.env).some((name) => name.startsWith('VITE_HOST_'))
      if (namesHosts && page?.type === 'asset') page.source = withPolicy(String(page.source))
    },
  },
})
