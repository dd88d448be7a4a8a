import { ref } from 'vue'
import { config } from '@/config'
import { api } from '@/config/api'
import type { Generation } from '@/config/pages'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'

export interface AgreementRow {
  id: number
  name: string
  selected: boolean
}

interface Options {
  generation: Generation
  /** Nothing is left to sign, so the page's next reminder may come. */
  onNot: () => void
  onStatus: (status: 'open' | 'close' | 'no') => void
}

/** Agreements that the learner must sign before what was bought can be used. */
export function useAgree({ generation, onNot, onStatus }: Options) {
  const isOpen = ref(false)
  const list = ref<AgreementRow[]>([])
  let asked = 0

  function open() {
    isOpen.value = true
    onStatus('open')
  }

  /** An answer that comes after it no longer opens the pop-up. */
  function close() {
    asked++
    isOpen.value = false
    onStatus('close')
  }

  /** Only an answer without agreements lets the next reminder come: a failure ends the chain for this time. */
  async function init() {
    const mine = ++asked
    const isSameLearner = markLearner()
    const { resultCode, resultMsg, model } = await request.post(api.NewUser.UNSIGNED_AGREE_LIST, {})
    const isKnown = resultCode === 'SUCCESS'
    if (mine !== asked || (isKnown && !isSameLearner())) return
    list.value = ((isKnown && model) || []).map((row) => ({ ...row, selected: true }))
    if (list.value.length) return open()
    close()
    if (isKnown) onNot()
    else layer.info(resultMsg)
  }

  function select(row: AgreementRow) {
    if (generation === 'older') row.selected = !row.selected
    else for (const each of list.value) each.selected = each === row
  }

  function sign() {
    if (!list.value.some(({ selected }) => selected)) return layer.info('请选择需要签到协议的课程')
    route.toUrl(`${config.hosts.host}/ucenter2/agree2/signAgree.html`, { title: ' ', gtype: routeModes.web })
    close()
  }

  async function reload() {
    await init()
    if (list.value.length) layer.info('您还有协议未签订，请前往继续签订协议')
    else onStatus('no')
  }

  return { isOpen, list, init, open, close, select, sign, reload }
}
