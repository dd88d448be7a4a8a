const style = `
* { margin: 0; box-sizing: border-box }
body { width: 960px; height: 540px; padding: 44px 56px 0; background: #0e1b42; color: #fff;
  font: 27px/38px 'Noto Sans SC', 'Noto Sans CJK SC', 'PingFang SC', sans-serif }
small { color: #8db0ff; font-size: 25px }
h1 { font-size: 44px; line-height: 62px }
.figure { display: flex; flex-direction: column; justify-content: center; height: 300px }
.row { display: flex; gap: 16px; align-items: stretch }
.card { flex: 1; display: flex; flex-direction: column; justify-content: center; min-width: 0; padding: 26px 10px;
  border-radius: 16px; background: #1b2f69; color: #c9d8ff; text-align: center }
.card b { margin-bottom: 6px; color: #fff; font-size: 34px; line-height: 46px }
.four { display: grid; grid-template-columns: 1fr 1fr } .four .card { padding: 14px 10px }
.steps { gap: 4px; align-items: center; color: #8db0ff } .steps .card { padding: 26px 6px }
.many b { font-size: 29px } .many { font-size: 23px }
.root { width: 300px; margin: 0 auto; padding: 8px; border-radius: 12px; background: #2560e0; font-weight: 700; text-align: center }
.fork { height: 18px; margin: 16px auto 0; border: solid #8db0ff; border-width: 2px 2px 0 }
.fork::before { content: ''; display: block; width: 2px; height: 34px; margin: -18px auto; background: #8db0ff }
.fork + .row .card { padding: 14px 8px }
.bar { align-items: center; white-space: nowrap; margin-bottom: 20px } .bar span { width: 220px }
.bar i { height: 44px; border-radius: 8px; background: #34509f }
.line { padding: 7px 20px; border-radius: 12px; font-size: 31px; line-height: 46px }
.line:only-child { font-size: 36px; text-align: center }
.now { background: #2560e0; color: #fff } .now i { background: #3977ff } .bar.now { background: none }
.later { visibility: hidden }
.rule { position: absolute; right: 56px; top: 46px; height: 28px }
.cover { padding-top: 106px } .cover h1 { width: 600px; word-break: keep-all; overflow-wrap: anywhere; margin: 8px 0; font-size: 50px; line-height: 70px }
.cover p { color: #c9d8ff }
.dial { position: absolute; right: 44px; top: 180px; stroke-linecap: round; stroke-width: 4 }`

const card = ([name, note], mark) => `<div class="card ${mark}"><b>${name}</b>${note}</div>`

/** Each draws its items, with the mark that an item has at the moment. */
const figures = {
  cards: (items, markOf) =>
    `<div class="row ${items.length === 4 ? 'four' : ''}">${items.map((item, at) => card(item, markOf(at))).join('')}</div>`,
  steps: (items, markOf) =>
    `<div class="row steps ${items.length > 3 ? 'many' : ''}">${items.map((item, at) => card(item, markOf(at))).join('→')}</div>`,
  tree([root, ...items], markOf) {
    const width = 848 * (1 - 1 / items.length)
    return `<div class="root">${root}</div><div class="fork" style="width:${width}px"></div>
      <div class="row ${items.length > 3 ? 'many' : ''}">${items.map((item, at) => card(item, markOf(at))).join('')}</div>`
  },
  bars(items, markOf) {
    const unit = 350 / Math.max(...items.map(([, length]) => length))
    const bar = ([name, length, note], at) =>
      `<div class="row bar ${markOf(at)}"><span>${name}</span><i style="width:${length * unit}px"></i>${note}</div>`
    return items.map(bar).join('')
  },
  // As on a blackboard, a line is there once it has been spoken of.
  lines: (items, markOf, now) =>
    items.map((line, at) => `<p class="line ${at > now ? 'later' : markOf(at)}">${line}</p>`).join(''),
}

const tick = (x, isPast, isNow) =>
  `<path d="M${x} ${isNow ? 1 : 9}V27" stroke="${isPast ? '#5c92ff' : '#34509f'}" stroke-width="${isNow ? 4 : 3}"/>`

/** One tick for each sentence; the needle says where the film is. */
function rule(said, all) {
  const ticks = Array.from({ length: all }, (_, at) => tick(2 + at * 10, at <= said, at === said))
  return `<svg class="rule" width="${all * 10 - 6}">${ticks.join('')}</svg>`
}

function dial() {
  const ray = (_, index) =>
    `<path d="M130 6v${index === 17 ? 44 : 18}" stroke="${index > 17 ? '#34509f' : '#5c92ff'}" transform="rotate(${index * 7.5 - 90} 130 130)"/>`
  return `<svg class="dial" width="260" height="140">${Array.from({ length: 25 }, ray).join('')}</svg>`
}

const page = (body) => `<!doctype html><meta charset="utf-8"><style>${style}</style>${body}`

export function coverOf({ title, areas }, subjects) {
  const [area, subject] = areas.length
    ? [areas, subjects].map((names) => names.join('、'))
    : [subjects[0] ?? '每科都用得上', '备考方法']
  return page(`<div class="cover"><small>${area}</small><h1>${title}</h1><p>${subject} · 考点精讲</p></div>${dial()}`)
}

/** A scene while its sentence number `now` is spoken, which is number `said` of all in the film. */
export function slideOf({ title }, scene, now, said, all) {
  const kind = Object.keys(figures).find((each) => each in scene)
  const items = kind === 'tree' ? scene.tree.slice(1) : scene[kind]
  const isInStep = items.length === scene.says.length
  const markOf = (at) => (isInStep && at === now ? 'now' : '')
  const figure = figures[kind](scene[kind], markOf, isInStep ? now : items.length)
  return page(`<small>${title}</small>${rule(said, all)}<h1>${scene.heading}</h1><div class="figure">${figure}</div>`)
}
