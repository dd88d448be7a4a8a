/*
 * Serves the page of the mock exam contest. Its buttons do no work themselves: each carries a
 * message that a click hands to the app over the bridge, so the table of buttons is all that the
 * page can ask for. Poster and addresses are made once, when the module loads.
 */
import { config } from '@/config'
import { banner, inlineBanner } from '../pictures/pictures'
import { openHandlers } from '../protocol/answers'
import { card, html, page, row } from '../protocol/document'
import { handoutAddress } from '../world/reading/handouts'

/**
 * Has to match the route below, since shared links lead here.
 */
const address = `${config.hosts.wxH5Url}/mokao/index.html`

/**
 * Serves twice: as the picture of the shared link and as the image to save.
 */
const poster = banner({
  over: '第八版考纲',
  title: '全国模考大赛',
  note: '每周日 9:00 开考，看看自己排第几',
  width: 640,
  height: 960,
})

/** What the page asks the app to do, by what its buttons say. */
const buttons = {
  分享给好友: { action: 'share', title: '全国模考大赛，一起来测一测', img: poster, path: address },
  保存海报: { action: 'saveImage', shareUrl: poster },
  查看参赛手册: { action: 'shareDoc', file: handoutAddress('模考大赛参赛手册', 'txt') },
  保存参赛手册: { action: 'saveImage', shareUrl: handoutAddress('模考大赛参赛手册', 'pdf') },
  咨询老师: { action: 'goweixin', link: 'pages/consult/consult?from=mokao' },
  填写收货地址: { action: 'goaddress' },
  去学习: { action: 'gostudy' },
}

/**
 * The message travels as JSON in a data attribute and is parsed on the click, so one inline script
 * fits all buttons.
 */
const button = ([name, message]: [string, object]) =>
  html`<button data-message="${JSON.stringify(message)}" onclick="bridge.postMessage(JSON.parse(dataset.message))">
    ${name}
  </button>`

export default openHandlers({
  'mokao/index.html': () =>
    page(
      '全国模考大赛',
      html`<style>
          nav {
            display: grid;
            grid-template-columns: 1fr 1fr;
            gap: 12px;
            margin-top: 24px;
          }
          nav :first-child {
            grid-column: span 2;
          }
          nav button {
            margin: 0;
          }
        </style>
        <img
          src="${inlineBanner({ over: '第八版考纲', title: '看看自己排第几', motif: 'cup', width: 350, height: 150 })}"
          alt=""
        />
        ${card('怎么比', [row('开考', '每周日 9:00'), row('时长', '30 分钟'), row('前 100 名', '澜岳豆奖励')])}
        <nav>${Object.entries(buttons).map(button)}</nav>`,
    ),
})
