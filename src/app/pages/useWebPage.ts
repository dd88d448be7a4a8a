import { ref } from 'vue'
import { download } from '@/kit/network/http'
import { onLoad, usePage } from '@/kit/pages/page'
import { tools } from '@/kit/phone/tools'
import { config } from '@/config'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { withLoading } from '@/core/loading/withLoading'
import { shareWx } from '@/core/messages/sharing'
import { withoutToken } from '@/core/navigation/address'
import { goBack } from '@/core/navigation/goBack'
import { route, routeModes } from '@/core/navigation/route'
import { openWebPage } from '@/core/navigation/webPage'
import { typeOfFile } from '@/components/content/useFileOpener'

/** What a web page asks of the app that shows it. Whatever it sent is read as text. */
type WebMessage = Record<string, string>

const readMessage = (sent: unknown): WebMessage =>
  Object.fromEntries(Object.entries(Object(sent)).map(([name, value]) => [name, String(value)]))

const signing = 'ucenter2/agree2/signAgree.html'
const signingParams = { txsign: 'Y', dzqMidPage: link('/pages/main/comm/sign/sign') }

/** The page on which agreements are signed leads on to the app's own page for the signature. */
const completeAddress = (address: string) =>
  address.includes(signing) ? route.setUrlParam(address, signingParams) : address

/** A web page inside the app, which answers its messages. */
export function useWebPage(saveFile: (address: string) => void) {
  const { alive } = usePage()
  const path = ref('')
  const title = ref('')

  onLoad((query) => {
    const opened = openWebPage(query, completeAddress)
    path.value = opened.path
    title.value = opened.title || config.appInfo.appName
  })

  const actions: Record<string, (message: WebMessage) => void> = {
    share,
    saveImage: ({ shareUrl = '' }) => saveFile(shareUrl),
    shareDoc: appShareFile,
    goweixin,
    back: goBack,
    gostudy: () => route.openAuto(link('/pages/main/course/index/index'), { gtype: routeModes.inPlace }),
    goaddress() {
      const page = isServedByNewer() ? link('/subView/my/main/address/address') : link('/sub/my/main/address/address')
      route.openAuto(page, { gtype: routeModes.inPlace })
    },
  }

  function webPostMessage([first]: unknown[]) {
    const { action = '', ...message } = readMessage(first)
    if (Object.hasOwn(actions, action)) actions[action]!(message)
  }

  function share({ title, img: imageUrl, path: href }: WebMessage) {
    shareWx({ provider: 'weixin', scene: 'WXSceneSession', type: 0, title, imageUrl, href })
  }

  async function appShareFile({ file = '' }: WebMessage) {
    const answer = await withLoading('文件下载中', download({ url: file })).catch(() => null)
    if (answer?.statusCode !== 200 || !alive.value) return
    await tools.openFile({ path: answer.tempFilePath, fileType: typeOfFile(file) })
  }

  /** Whatever the web page writes, it stays a path within our own mini program. */
  function goweixin({ link = '' }: WebMessage) {
    const [page = ''] = link.split('|')
    const { mainMiniProgram, appInfo } = config
    route.openAuto(`wxxcx://id:${mainMiniProgram.id}|path:/${withoutToken(page)}|wxappId:${appInfo.mainWxAppId}`)
  }

  return { path, title, webPostMessage }
}
