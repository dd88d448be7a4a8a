import { defineStore } from 'pinia'

const defaultSettings = () => ({
  play: { isAllowNonWifi: false, isAutoPlayNext: true, isBackgroundPlay: true, isLiveBackgroundPlay: false },
  down: { isAllowNonWifi: false },
  notify: { isPersonalization: false, isAllowRecive: false },
  network: { isOptimizeOn: false, isSwitchOn: true, isStandbyHost: false, isPhoneLogin: true },
  examFontSize: 16,
  examBackground: '#FFFFFF',
  actConfIds: [] as (number | string)[],
  /** Until when the learning tab keeps its banner on another subject closed. */
  courseAuthPopTs: '' as number | '',
  examCurrMenu: 0,
  playChatTip: false,
  studentCardPrivacyKnown: false,
})

export type UserSetData = ReturnType<typeof defaultSettings>

/** The learner's settings, and the text file that the text page shows next. */
export const useCommStore = defineStore('comm', {
  persist: true,
  state: () => ({
    fileData: {} as { title?: string; content?: string },
    userSetData: defaultSettings(),
  }),
  getters: {
    examFontSize: (state) => state.userSetData.examFontSize,
    examBackground: (state) => state.userSetData.examBackground,
    examCurrMenu: (state) => state.userSetData.examCurrMenu,
    playChatTip: (state) => state.userSetData.playChatTip,
  },
  actions: {
    setExamFontSize(size: number) {
      this.userSetData.examFontSize = size
    },
    setExamBackground(colour: string) {
      this.userSetData.examBackground = colour
    },
    setExamCurrMenu(index: number) {
      this.userSetData.examCurrMenu = index
    },
    setPlayChatTip(seen: boolean) {
      this.userSetData.playChatTip = seen
    },
    setStudentCardPrivacyKnown(known: boolean) {
      this.userSetData.studentCardPrivacyKnown = known
    },
    addActConfIds(id: number | string) {
      if (!this.userSetData.actConfIds.includes(id)) this.userSetData.actConfIds.push(id)
    },
    setFileData(file: { title: string; content: string }) {
      this.fileData = file
    },
    /** The live record: changing it changes the settings. */
    getUserData(): UserSetData {
      return this.userSetData
    },
    setUserData(settings: UserSetData) {
      this.userSetData = settings
    },
  },
})
