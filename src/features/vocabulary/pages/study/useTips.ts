import { shallowRef, watch } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { useLater } from '@/core/loading/useLater'

export interface Tip {
  /** The `data-tip` of the control that it points at. */
  target: string
  title: string
  texts: [before: string, stressed: string, after: string]
}

const onCard: Tip[] = [
  { target: 'marks', title: '这个单词认识吗', texts: ['我会根据你的选择,按', '记忆曲线', '安排后续学习哦！'] },
  { target: 'easy', title: '这个单词太简单？', texts: ['标记为', '太简单', '，就可以不用学它啦！'] },
  { target: 'collect', title: '这个单词太重要？', texts: ['单词', '收藏', '，方便后续重点关注！'] },
  { target: 'hint', title: '这个单词有点模糊？', texts: ['尝试点击', '空白处', '查看提示！'] },
]
const onSheet: Tip = {
  target: 'mistaken',
  title: '发现记错了？',
  texts: ['可以点击', '“记错了”', '，后续会继续安排复习哦！'],
}

/** Explains the card at the first visit, and "记错了" when it is first offered. After that, never again. */
export function useTips(hasCard: () => boolean, offersMistaken: () => boolean) {
  const tip = shallowRef<Tip>()
  let waiting: Tip[] = []
  const dismiss = () => (tip.value = waiting.shift())
  const showAfter = useLater(dismiss)

  function plan(tips: Tip[], milliseconds: number) {
    if (getStorageSync('wordIsFirst')) return
    waiting = [...tips]
    showAfter(milliseconds)
  }

  watch(hasCard, () => plan(onCard, 1000), { once: true })
  watch(offersMistaken, (isOffered) => {
    if (!isOffered) return
    plan([onSheet], 400)
    setStorageSync('wordIsFirst', 'yes')
  })

  return { tip, dismiss }
}
