import { defineStore } from 'pinia'
import type { UserAuth, UserInfo, VipInfo } from '@/core/storage/learner'

/** The learner, for pages that bind to the record. The user cache decides who is logged in, and writes `userInfo`. */
export const useUserStore = defineStore('user', {
  persist: true,
  state: () => ({
    userInfo: { token: '' } as Partial<UserInfo>,
    userAuth: {} as Partial<UserAuth>,
    userMatchingSchool: { AllScore: '', englishScore: '', areaCode: '', zxCode: '' },
    vipInfo: {} as Partial<VipInfo>,
  }),
  actions: {
    setUserInfo(info: Partial<UserInfo>) {
      this.userInfo = info
    },
    setUserAuth(auth: UserAuth) {
      this.userAuth = auth
    },
    clearUserAuth() {
      this.userAuth = {}
    },
    setUserMatch(record: { AllScore: string; englishScore: string; areaCode: string; zxCode: string }) {
      this.userMatchingSchool = record
    },
    setVipInfo(info: Partial<VipInfo>) {
      this.vipInfo = info
    },
    getVipInfo(): Partial<VipInfo> {
      return this.vipInfo
    },
    /** The level stays until the next level call replaces it. */
    logOut() {
      this.userInfo = {}
      this.vipInfo = {}
    },
  },
})
