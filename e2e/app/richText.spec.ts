import { fileURLToPath } from 'node:url'
import { expect, test, type Page } from '@playwright/test'
import { build, type Rolldown } from 'vite'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** What cleans HTML must hold in a real browser: each parses broken markup in its own way. */
const bundle = build({
  configFile: false,
  logLevel: 'silent',
  resolve: { alias: { '@': at('../../src') } },
  build: {
    write: false,
    lib: { entry: at('../../src/components/content/cleanHtml.ts'), formats: ['iife'], name: 'cleaner' },
  },
})

const wire = { base: 'http://127.0.0.1:1/@w', hosts: ['img.quzo.example'] }

async function show(page: Page, html: string) {
  await page.setContent(`<script type="application/json" id="kit-wire">${JSON.stringify(wire)}</script><main></main>`)
  const [output] = (await bundle) as Rolldown.RolldownOutput[]
  await page.addScriptTag({ content: output!.output[0].code })
  return page.evaluate(async (text) => {
    const box = document.querySelector('main')!
    box.innerHTML = cleaner.cleanHtml(text)
    for (const each of box.querySelectorAll<HTMLElement>('*')) each.click()
    await new Promise((resolve) => setTimeout(resolve, 50))
    return { html: box.innerHTML, stolen: 'stolen' in globalThis }
  }, html)
}
declare const cleaner: typeof import('../../src/components/content/cleanHtml')

test('nothing in a text acts', async ({ page }) => {
  const attacks = [
    '<img src=x onerror=stolen=1>',
    '<img src="data:image/gif;base64,R0lGODlhAQABAAAAACw=" onload=stolen=1 onerror=stolen=1>',
    '<svg/onload=stolen=1><script>stolen=1</script></svg>',
    '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=stolen=1&gt;">',
    '<a href="javascript:stolen=1">a</a><a href=" &#106;ava&#10;script:stolen=1">b</a>',
    '<iframe srcdoc="<script>parent.stolen=1</script>"></iframe><object data="javascript:stolen=1"></object>',
    '<form><button formaction="javascript:stolen=1">a</button></form><details open ontoggle=stolen=1>a</details>',
    '<noscript><p title="</noscript><img src=x onerror=stolen=1>">',
  ]
  for (const attack of attacks) expect.soft(await show(page, attack), attack).toMatchObject({ stolen: false })
})

test('no text calls a stranger', async ({ page }) => {
  const strangers: string[] = []
  page.on('request', (request) => request.url().includes('evil.example') && strangers.push(request.url()))
  await show(
    page,
    `<img src="https://evil.example/1"><img srcset="https://evil.example/2 2x"><style>p{background:url(https://evil.example/3)}</style>
     <video poster="https://evil.example/4" src="https://evil.example/5"></video><table background="https://evil.example/6"><tr><td>
     <p style="background:url(https://evil.example/7)">a</p><link rel="stylesheet" href="https://evil.example/8">`,
  )
  expect(strangers).toEqual([])
})

test('a text keeps its place, the size and the paper of the reader', async ({ page }) => {
  const style = 'position: fixed; inset: 0; z-index: 99999; font-size: 9px; color: #000; font-weight: 700'
  const { html } = await show(
    page,
    `<p class="van-overlay" id="app" style="${style}">a</p><b style="color: #0c5ad3">b</b><a d-id="7">c</a>
     <img src="https://img.quzo.example/a.png">`,
  )
  expect(html).toContain('<p style="font-weight: 700;">a</p>')
  expect(html).toContain('<b style="color: #0c5ad3">b</b>')
  expect(html).toContain('<a d-id="7">c</a>')
  expect(html).toContain('src="http://127.0.0.1:1/@w/main/img.quzo.example/a.png"')
})
