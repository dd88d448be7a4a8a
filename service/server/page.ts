import { config, ownHosts } from '@/config'
import { sims, wechat } from '../world/people/phones'

/** The two names that every machine has for itself. */
const twins: Record<string, string> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' }

const data = (id: string, value: unknown) =>
  `<script type="application/json" id="${id}">${JSON.stringify(value).replace(/</g, '\\u003c')}</script>`

/**
 * Tells the page where its services are and who could hold the phone. The services get the machine's other name, so
 * that a web page shown in a frame comes from another origin and can't reach into the app. The policy of a build for
 * hosts elsewhere would keep the page from these.
 */
export function withWire(html: string, host = 'localhost') {
  const [, name = '', port = ''] = /^(.*?)(:\d+)?$/.exec(host) ?? []
  const base = `http://${twins[name] ?? name}${port}/@w`
  const addresses = [...ownHosts, ...Object.values(config.vendorHosts)]
  const hosts = [...addresses.map((address) => new URL(address).host), '127.0.0.1']
  const wire = `${data('kit-wire', { base, hosts })}${data('kit-owners', { sims, wechat })}</head>`
  return html.replace(/<meta http-equiv="Content-Security-Policy"[^>]*>/, '').replace('</head>', () => wire)
}
