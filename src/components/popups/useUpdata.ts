import { computed, onMounted, reactive, ref } from 'vue'
import { emit } from '@/kit/base/bus'
import type { KitError } from '@/kit/base/error'
import type { DownloadProgress } from '@/kit/network/http'
import { getCurrentPages } from '@/kit/pages/stack'
import { getAppProperties } from '@/kit/phone/app'
import { install } from '@/kit/phone/install'
import { appConfigService, type NewestVersion } from '@/core/edition/appConfigService'
import { fetchPackage, installPatch } from '@/core/edition/appPackage'
import { isNewerVersion } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'

interface Options {
  /** Asks for the agreement and the newest version as soon as it is there. */
  isLoad: boolean
  /** On the settings pages, where the learner asks for the newest version. */
  isUser: boolean
}

type Status = 'offered' | 'downloading' | 'downloaded'

const lineBreak = /\r\n|<\/?br ?\/?>/i

const megabytes = (bytes: number) => `${(bytes / 1024 / 1024).toFixed(2)}MB`

function progressText({ state, received, total }: DownloadProgress) {
  if (state === 3) return `${megabytes(received)}/${megabytes(total)}`
  return { 1: '开始下载...', 2: '连接到服务器...', 4: '下载完成!' }[state]
}

/** The first-start agreement and, once it is accepted, the newest version of the app. */
export function useUpdata({ isLoad, isUser }: Options) {
  const { isIos } = userCache.getSystemInfo(false)
  const isAsking = ref(false)
  /** The agreement lies over whatever page is open, except over its own terms. */
  const pagesBelow = ref(Infinity)
  const isAgreementOpen = computed(() => isAsking.value && getCurrentPages().length <= pagesBelow.value)
  const update = reactive({
    isOpen: false,
    isForced: false,
    version: {} as Partial<NewestVersion>,
    details: [] as string[],
    status: 'offered' as Status,
    percent: 0,
    text: '',
    file: '',
  })

  onMounted(() => {
    if (isUser || !isLoad) return
    if (userCache.isPrivacyPassed()) void checkUpdata()
    else isAsking.value = true
  })

  function readTerms(code: 'USER' | 'PRIVACY') {
    pagesBelow.value = getCurrentPages().length
    route.toUrl(code)
  }

  function agree() {
    userCache.agreePrivacy()
    isAsking.value = false
    void checkUpdata()
    emit('privacyChanged')
  }

  const refuse = () =>
    layer.showModal({
      title: '温馨提示',
      content: '请同意并接受《服务协议》及《隐私政策》全部条款后在开始接受我们的服务。',
      showCancel: false,
      confirmText: '确定',
    })

  const checkUpdata = () => (isIos ? checkIosUpdate() : checkAndroid())

  /** Apple's phones get whole versions from their shop alone. */
  async function checkIosUpdate() {
    const { patch } = await appConfigService.getNewestVersion(false)
    if (patch) await installPatch(patch)
  }

  async function checkAndroid() {
    const running = await getAppProperties()
    const { version, patch, failure } = await appConfigService.getNewestVersion(isUser)
    if (!version && patch) return installPatch(patch)
    if (version && isNewerVersion(version.versionNum, running.version)) offer(version)
    else if (isUser) layer.info(failure || '已是最新版本')
  }

  function offer(version: NewestVersion) {
    const details = version.descripe ? version.descripe.split(lineBreak) : ['修复了若干BUG']
    Object.assign(update, { version, details, isForced: version.forcedUpdate === 'Y', isOpen: true })
  }

  /** What the main button does, whatever it says. */
  function goOn() {
    if (update.status === 'offered') void startDownload()
    if (update.status === 'downloaded') void openInstaller()
  }

  async function startDownload() {
    const { url = '', digest } = update.version
    update.status = 'downloading'
    try {
      update.file = await fetchPackage(url, digest, showProgress)
      update.status = 'downloaded'
      setTimeout(openInstaller, 300)
    } catch (error) {
      console.warn('The new version could not be had', error)
      update.status = 'offered'
      layer.info('下载失败，请重试')
    }
  }

  function showProgress(progress: DownloadProgress) {
    update.text = progressText(progress)
    update.percent = progress.progress
  }

  /** A learner who changes their mind there finds the button again. A package that is gone has to come anew. */
  async function openInstaller() {
    try {
      await install(update.file)
    } catch (error) {
      console.warn('Not installed', error)
      if ((error as KitError).code === 'cancel') return
      update.status = 'offered'
      layer.info('安装失败，请重新升级')
    }
  }

  return { isAgreementOpen, readTerms, agree, refuse, update, goOn, checkAndroid }
}
