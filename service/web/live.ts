/*
 * Shows live classes and replays as web pages, and answers what the live platforms ask about a
 * room and its viewers' watch time. The pages share one path through roomPage: find the plan,
 * admit the learner, then draw the broadcast, or the reason for a refusal. The class page talks to
 * the app by bridge messages and reports its own watch time to nlive/stay, while the site's pages
 * just hold a video. Calls from the platforms name a viewer and carry a proof, which ticketed
 * checks before it picks the class.
 */
import type { Broadcast } from '@/kit/video/liveRooms'
import { handlers, refuse, Reply, type Context, type Handler } from '../protocol/answers'
import type { Content } from '../protocol/content'
import { card, html, page } from '../protocol/document'
import { num } from '../protocol/params'
import { statusOf } from '../world/courses/courses'
import {
  admit,
  broadcastOf,
  countStay,
  onAir,
  outlineOf,
  polyvSecret,
  recorded,
  seatOf,
} from '../world/courses/liveRooms'
import type { LivePlan } from '../world/courses/outline'
import { mayPlay } from '../world/courses/vod'
import { learners } from '../world/people/people'

/** Tells the app that it is there, and what a button with an action wants. */
const frame = html`<style>
    body {
      display: flex;
      flex-direction: column;
      max-width: none;
      padding: 0;
      background: #f5f7fb;
    }
    main {
      display: contents;
    }
    h1 {
      order: 1;
      padding: 20px 20px 8px;
      font-size: 18px;
      line-height: 26px;
    }
    p {
      order: 2;
      margin: 0 20px 12px;
      font-size: 14px;
    }
    b {
      margin-right: 4px;
      padding: 2px 6px;
      border-radius: 4px;
      background: #c8283a;
      color: #fff;
      font-size: 11px;
    }
    main > section {
      order: 2;
      margin: 0 20px;
      box-shadow: none;
    }
    ol {
      margin: 0;
      padding-left: 20px;
    }
    #caption:not(:empty) {
      min-height: 48px; /* two lines, so that the outline keeps its place */
      padding: 16px;
      border-radius: 16px;
      background: #fff;
    }
    #stage {
      position: relative;
      height: 56.25vw;
      max-height: 60vh;
      padding-top: 44px; /* for the button to leave, which would hide the heading of each slide */
      background: #000;
    }
    video {
      width: 100%;
      height: 100%;
      border-radius: 0;
    }
    #stage button {
      position: absolute;
      margin: 0;
      width: auto;
      height: 44px;
      padding: 0 20px;
      border: 6px solid transparent;
      border-radius: 22px;
      background: rgb(0 0 0 / 60%) padding-box;
      color: #fff;
      font-size: 13px;
    }
    #waiting {
      padding: 6px 14px;
      border-radius: 16px;
      background: rgb(0 0 0 / 60%);
    }
    #waiting,
    #retry {
      position: absolute;
      top: 50%;
      left: 50%;
      translate: -50% -50%;
      color: #fff;
      font-size: 13px;
      white-space: nowrap;
    }
    #stage [hidden] {
      display: none;
    }
    #leave {
      top: 0;
      left: 4px;
    }
    #turn {
      right: 4px;
      bottom: 0;
    }
    .full #stage {
      height: 100vh;
      max-height: none;
      padding-top: 0;
    }
    .full :is(h1, p, section, #leave) {
      display: none;
    }
  </style>
  <script>
    const post = (action, more) => window.bridge?.postMessage({ action, ...more })
    document.addEventListener('bridgeready', () => post('load'))
  </script>`

/**
 * Stands on the open and the closed page alike, so a learner who was refused can still get out. It
 * calls post, which the script in frame defines, so it works only on pages that include frame.
 */
const leave = html`<button id="leave" onclick="post('back')">离开</button>`

/**
 * A broadcast with the two things that only the class page prints. The site's pages are handed the
 * same object and leave them unused.
 */
interface LiveClass extends Broadcast {
  hours: string
  outline: string[]
}

/**
 * The position is where the class stands when the page is made. The script adds the time since
 * entering and wraps it at the film's length: from 100, after 30 seconds, it reaches 130, or 10 in
 * a film of 120 seconds. Both the stream told to the app and the jump on coming back use this
 * number, so picture and background sound keep to the same moment. Films and subtitles load from
 * the page's own host, under whatever path precedes nlive. Each report of the stay carries the
 * whole time since entering, not the time since the last report.
 */
const classPage = ({ title, teacher, url, subtitles, position, secondsLeft, hours, outline }: LiveClass) =>
  page(
    title,
    html`${frame}
      <div id="stage">
        <video loop playsinline data-film="${url}" data-subtitles="${subtitles}" data-position="${position}">
          <track kind="metadata" />
        </video>
        <span id="waiting" role="status">正在连接直播…</span>
        <button id="retry" hidden>视频加载失败，点击重试</button>
        ${leave}
        <button id="turn">全屏</button>
      </div>
      <p><b>直播中</b> 今天 ${hours} · 主讲：${teacher}</p>
      <p id="caption"></p>
      ${card(
        '本节内容',
        html`<ol>
          ${outline.map((heading) => html`<li>${heading}</li>`)}
        </ol>`,
      )}
      <script>
        const video = document.querySelector('video')
        const { film, subtitles, position } = video.dataset
        const nearby = (address) => location.pathname.replace(/[/]nlive[/].*/, new URL(address).pathname)
        const track = video.querySelector('track')
        track.src = nearby(subtitles)
        track.track.mode = 'hidden'
        track.oncuechange = () => (caption.textContent = track.track.activeCues[0]?.text ?? caption.textContent)
        video.crossOrigin = 'anonymous'
        video.src = nearby(film) + '#t=' + position
        // A browser that wants a tap before it plays sound gets a silent class until then.
        video.play().catch(() => ((video.muted = true), video.play().catch(() => {})))
        addEventListener('click', () => ((video.muted = false), video.play().catch(() => {})))

        // The class goes on while nobody looks: the app plays its sound then, from the second that it has reached.
        const enteredAt = performance.now()
        const reached = () => (Number(position) + (performance.now() - enteredAt) / 1000) % (video.duration || Infinity)
        const tellStream = () => post('changeStreamUrl', { streamUrl: film + '#t=' + Math.floor(reached()) })
        document.addEventListener('bridgeready', () => (tellStream(), setInterval(tellStream, 1000)))
        document.addEventListener('visibilitychange', () => {
          if (document.hidden) return video.pause()
          video.currentTime = reached()
          video.play().catch(() => {})
        })

        // Loaded anew, the page says that the class is over.
        function end() {
          post('changeStreamUrl', { streamUrl: '' })
          post('changeToPortrait')
          location.reload()
        }
        setTimeout(end, ${secondsLeft} * 1000)

        // Without a frame the stage is black: it says why.
        const show = (sign) => [waiting, retry].forEach((each) => (each.hidden = each !== sign))
        video.onwaiting = () => show(waiting)
        video.oncanplay = video.onplaying = () => show()
        video.onerror = () => show(retry)
        retry.onclick = () => {
          show(waiting)
          video.load()
        }

        // The app logs no watch time for a class on a web page, so the page does.
        const visit = Date.now()
        function tellStay() {
          const seconds = Math.ceil((performance.now() - enteredAt + 1) / 1000)
          const address = location.pathname.replace(/class[/]?$/, 'stay') + location.search
          navigator.sendBeacon(address, new URLSearchParams({ visit, seconds }))
        }
        tellStay()
        setInterval(tellStay, 10000)
        addEventListener('pagehide', tellStay)

        turn.onclick = () => {
          const isFull = document.body.classList.toggle('full')
          turn.textContent = isFull ? '退出全屏' : '全屏'
          post(isFull ? 'changeToLand' : 'changeToPortrait')
        }
        // The phone's back button ends the full screen without a word to the page.
        matchMedia('(orientation: portrait)').onchange = ({ matches }) =>
          matches && document.body.classList.contains('full') && turn.click()
      </script>`,
  )

/**
 * Includes frame as well, so the app gets its load message even when the class is closed and
 * doesn't go on waiting for it.
 */
const closedPage = (reason: string) =>
  page(
    reason,
    html`${frame}
      <div id="stage">${leave}</div>`,
  )

/** The mobile site's page of a class or its replay. The app frames it as any web page, so the browser plays it. */
const sitePage = ({ title, teacher, url, position, isLive }: Broadcast) =>
  page(
    title,
    html`<video
        controls
        autoplay
        playsinline
        ${isLive ? 'loop' : ''}
        src="../../..${new URL(url).pathname}#t=${position}"
        style="width: 100%; aspect-ratio: 16 / 9; border-radius: 12px; background: #000"
      ></video>
      <p>${isLive ? '直播中' : '直播回放'} · 主讲：${teacher}</p>`,
  )

/**
 * Only a heading: without frame there is no post for a leave button to call.
 */
const closedSitePage = (reason: string) => page(reason, html``)

/** Shows the class to a learner who may enter it, and to all others why they may not. */
const roomPage =
  (
    find: (call: Context) => LivePlan,
    open: (shown: LiveClass) => Content,
    closed: (reason: string) => Content,
  ): Handler =>
  (call) => {
    // Finding the plan, admitting the learner and describing the broadcast all stand inside the
    // try, so a Reply thrown by any of them becomes a closed page. Other errors go on up.
    try {
      const { world, me } = call
      const plan = find(call)
      // Has to come before broadcastOf, whose result holds the address of the film: a learner who
      // is refused here never gets that far.
      admit(world, me, plan)
      // The broadcast counts as live only while the plan's status is Living. Its last argument is
      // the number that ends the path, which is undefined for nlive/class, as that path has no
      // .html.
      return open({
        ...broadcastOf(world, plan, statusOf(world, plan) === 'Living', lastNumberOf(call.path)),
        hours: `${plan.from}-${plan.to}`,
        outline: outlineOf(world, plan),
      })
    } catch (refusal) {
      if (refusal instanceof Reply) return closed(refusal.envelope.resultMsg ?? '')
      throw refusal
    }
  }

/**
 * From zb12-p34.html it takes "34", from zb12.html "12"; without digits right before .html it
 * gives undefined. roomPage may use it although it is defined later, because handlers run only
 * after the module has loaded.
 */
const lastNumberOf = (path: string) => /(\d+)\.html$/.exec(path)?.[1]

/**
 * The app's page names its class by a parameter, the site's pages by the number in their path.
 */
const liveClass = roomPage(({ world, params }) => onAir(world, params['chapterId']), classPage, closedPage)
const siteClass = roomPage(({ world, path }) => onAir(world, lastNumberOf(path)), sitePage, closedSitePage)
/**
 * The recording is found by the number after -p, not by the one after zb.
 */
const siteReplay = roomPage(({ world, path }) => recorded(world, lastNumberOf(path)), sitePage, closedSitePage)

/** The class or replay that a viewer's ticket opens. */
function ticketed({ world, params: { room, playback, code, secret, viewer } }: Context) {
  // One of two proofs is enough: the secret that belongs to this viewer, or a code that may play
  // the viewer's seat. The seat is in the room if one is named, and otherwise in the playback.
  const isKnown =
    secret === polyvSecret(world, viewer) || mayPlay(world, seatOf(room ?? playback, viewer), String(code))
  // Thrown, not returned, because callers use the result as a plan straight away.
  if (!isKnown) throw refuse('NO_AUTH', '直播间口令无效')
  // The room goes first here as it does for the seat above, so the class that opens is the one
  // whose seat was checked.
  return room ? onAir(world, room) : recorded(world, playback)
}

/**
 * The class page finds nlive/stay by replacing the end of its own path, with or without the slash,
 * so these three routes have to keep the same beginning.
 */
export default handlers({
  'nlive/class': liveClass,
  'nlive/class/': liveClass,
  'nlive/stay': ({ world, me, params: { chapterId, visit, seconds } }) =>
    countStay(world, me, onAir(world, chapterId), String(visit), num(seconds)),
  'wangxiao2/stu/c*/zb*.html': siteClass,
  'wangxiao2/stu/c*/zb*-p*.html': siteReplay,

  // What the rooms of the live platforms ask.
  'live/room.json': (call) => broadcastOf(call.world, ticketed(call), !!call.params['room'], call.params['playback']),
  'live/stay.json': (call) => {
    const { viewer, visit, seconds } = call.params
    // The platform's call names its viewer in a parameter, whereas nlive/stay counts for the
    // learner who makes the call.
    const learner = learners(call.world).byId(viewer)
    // A wrong proof makes ticketed throw before any time is counted. For an unknown viewer nothing
    // is counted, and the answer is the same null.
    if (learner) countStay(call.world, learner, ticketed(call), String(visit), num(seconds))
    return null
  },
})
