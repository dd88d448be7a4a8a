import { ownHosts } from '@/config'

/** The two names that every machine has for itself. */
const twins: Record<string, string> = { localhost: '127.0.0.1', '127.0.0.1': 'localhost' }

/**
 * Tells the page where its services are. They get the machine's other name, so that a web page shown in a frame comes
 * from another origin and can't reach into the app.
 */
export function withWire(html: string, host = 'localhost') {
  const [, name = '', port = ''] = /^(.*?)(:\d+)?$/.exec(host) ?? []
  const base = `http://${twins[name] ?? name}${port}/@w`
  const hosts = [...ownHosts.map((address) => new URL(address).host), '127.0.0.1']
  const table = JSON.stringify({ base, hosts }).replace(/</g, '\\u003c')
  return html.replace('</head>', () => `<script type="application/json" id="kit-wire">${table}</script></head>`)
}
