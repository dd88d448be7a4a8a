const style = `
* { margin: 0; box-sizing: border-box }
body { width: 960px; height: 540px; padding: 84px 96px 0; background: #0e1b42; color: #fff;
  font: 24px/36px 'Noto Sans SC', 'Noto Sans CJK SC', 'PingFang SC', sans-serif }
small { color: #8db0ff; font-size: 22px }
h1 { margin-bottom: 28px; font-size: 42px; line-height: 60px }
.row { display: flex; gap: 16px; align-items: center }
.card { flex: 1; padding: 40px 0; border-radius: 16px; background: #1b2f69; color: #c9d8ff; text-align: center; white-space: nowrap }
.card b { display: block; margin-bottom: 8px; color: #fff; font-size: 32px; line-height: 44px }
.steps { gap: 6px; color: #8db0ff }
.steps .card:last-child, .root { background: #2560e0; color: #fff }
.root { width: 240px; margin: auto; padding: 8px; border-radius: 12px; font-weight: 700; text-align: center }
.fork { width: 524px; height: 20px; margin: 16px auto 0; border: solid #8db0ff; border-width: 2px 2px 0 }
.fork::before { content: ''; display: block; width: 2px; height: 36px; margin: -18px auto; background: #8db0ff }
.fork + .row .card { padding: 12px 0 }
.bar { margin-bottom: 22px } .bar span { width: 170px }
.bar i { height: 40px; border-radius: 8px; background: #34509f } .bar:first-of-type i { background: #3977ff }
.cover { padding-top: 70px } .cover h1 { margin: 8px 0; font-size: 56px; line-height: 80px } .cover p { color: #c9d8ff }
svg { position: absolute; right: 60px; top: 170px; stroke-linecap: round; stroke-width: 4 }`

const card = ([name, note]) => `<div class="card"><b>${name}</b>${note}</div>`

const figures = {
  cards: (items) => `<div class="row">${items.map(card).join('')}</div>`,
  steps: (items) => `<div class="row steps">${items.map(card).join('→')}</div>`,
  tree: ([root, ...items]) => `<div class="root">${root}</div><div class="fork"></div>${figures.cards(items)}`,
  bars(items) {
    const unit = 460 / Math.max(...items.map(([, length]) => length))
    const bar = ([name, length, note]) =>
      `<div class="row bar"><span>${name}</span><i style="width:${length * unit}px"></i>${note}</div>`
    return items.map(bar).join('')
  },
}

function dial() {
  const tick = (_, index) =>
    `<path d="M130 6v${index === 17 ? 44 : 18}" stroke="${index > 17 ? '#34509f' : '#5c92ff'}" transform="rotate(${index * 7.5 - 90} 130 130)"/>`
  return `<svg width="260" height="140">${Array.from({ length: 25 }, tick).join('')}</svg>`
}

const page = (body) => `<!doctype html><meta charset="utf-8"><style>${style}</style>${body}`

export const coverOf = ({ title, subject }) =>
  page(`<div class="cover"><small>${subject}</small><h1>${title}</h1><p>项目管理 · 考点精讲</p></div>${dial()}`)

export function slideOf({ title }, slide) {
  const kind = Object.keys(figures).find((each) => each in slide)
  return page(`<small>${title}</small><h1>${slide.heading}</h1>${figures[kind](slide[kind])}`)
}
