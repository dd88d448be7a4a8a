/*
 * Checks that the objects exported by this folder's index still have the members listed for them.
 * The type of the record asks for an entry for each export and refuses one for a name that is not
 * exported, so a change among the objects shows up in type checking. The member lists are plain
 * text to the compiler, so a lost member shows up only when the test runs. The check goes one way:
 * a member that exists without being listed passes.
 */
import { expect, it } from 'vitest'
import * as published from '.'

/** What others call. A room that no longer needs a member may drop it from its object, but it must not go from here. */
const promised: Record<keyof typeof published, string> = {
  act: `
    add click etObj getAnoymousParmes getCm login order pageClick pageLeave pageView pay register start tap visit`,
  adHelper: `
    btnClick click code consumeArrive consumeArriveEn go markArrive onAdResponse onContentLoaded popupShow track`,
  appConfigService: 'getConfig getNewestVersion getSingleConfig getSysParam toProtocol',
  applePayHelper: 'lygetChannel lylanyueBuy',
  cacheHelper: 'ensureNewSubConfig getAllSubjects getFilings getRouteSub getSeatConfig isNewSubFetched',
  classHelper: 'cacheClass getAllSubjects updateUserCache',
  courseHelper: `
    dataTree findIndexList findNextTxVideo findNextVideo findVideoItem flattenVideoNodes getCourseExpire
    getLookVideos logResourcesRefresh offlineVideoSave setLastExpand`,
  downDelete: 'deleteDown end start',
  downHelper: `
    deleteCourseDownVideos deleteDownVideo deleteDownVideos existSameDownVideo getAllDownVideos getDownCourse
    getDownCourses getDownVideo getDownVideoByType getDownVideos getDownVideosByCourseId getDownVideosByCourseIds
    getDownVideosByStatus getDowningVideos saveDownCourse saveDownVideo saveDownVideos updateDownVideo`,
  downProgress: 'downVideoList end loadDownVideoList move start txListen update updateDownStatus',
  downSchedule: 'end start startDown stopDown',
  examHelper: `
    doExamKeep doSectionExamKeep getAllQuestionList getDetailWithPaperId getMyQuestionList getNewLink getOldLink
    getTestLogId getUserClassify getVideoInfo isQuestPow loadZuoTiLog useCheckVideo`,
  layer: 'info showModal',
  liveHelper: 'blwLive goAppointment goLivingPage goOpenLivePlay openLiveBtnClick startLive toPlayback zshdLive',
  loginHelper: `
    appOneTapLogin appPreLogin appWxLogin appWxLoginAuth cancleAccount codeLogin findEdit getAuditStatus getHasBind
    getThreeClassify getUserInfo getWxCode hasEditTikuResClassify initiatePageLogin isNuvraNewSubject loginCallback
    loginScan loginScanEnter psdLogin quitLoginModule resetPsd saveUserInfo setExamCache syncNuvraSubjects
    wxGetPhoneNumber wxGetPhoneNumberNew`,
  mockHelper: 'examEnd signup startExam toWeb viewLive viewPlayback',
  popPlayHelper: 'registerListen',
  pub: `
    addQiwei addStyle addUnit confirmOpenThird cut2 deepClone deepMerge getEleH getEw getIsNet getNetWorkType
    getPageRemH getPx getSeatCofig goBack isAPP isLargeScreen isNewApp isNewSystem isSelectGroupName
    isSelectPackName isUseTencentVod isVesion loadNextTick maskUserName needApplePay objectToArray openWxUrl
    parseSceneParams setClipboard setImgUrl setImgUrlNew shareWx shareXhs sleep trim`,
  pubHelper: 'clearAllCache clearCache setAnonymousUser showApp startApp',
  pushHelper: 'addMessListener getClinetId initPush',
  request: `
    get getData getHeader getJson getParam getRandomString getUseFitHost model post postJson uChooseFile uChooseImage
    uUploadFile uUploadImg`,
  route: `
    back getCurrentPages getHistoryPage getHost getPageRoute getUrlCommParam isTabBar launchWx setUrlCommParam
    setUrlParam toLaunchMiniProgramWx toRoute toUrl toUrlNew`,
  sqlHelper: `
    checkAndAddColumn closeComDB columnExists createDownCourseTable createDownVideoTable createLookRecordTable
    createTable deleteCourseDownVideos deleteDownVideo deleteDownVideos deleteDownVideosByCourseId deleteLookRecord
    executeSQL getAllDownVideos getDbName getDbPath getDownCourse getDownCourses getDownVideo getDownVideoByType
    getDownVideos getDownVideosByCourseId getDownVideosByCourseIds getDownVideosByStatus getLookRecordById
    getSameDownVideo initDB insertDownCourse insertDownVideo insertLookRecord insertLookRecord2 isOpen openComDB
    openDB removeDuplicatesWithComma saveDownCourse saveDownVideo selectSQL task updateDownCourse updateDownVideo
    updateDownVideoSubtitle updateLookRecord`,
  subjectHelper: `
    changeExam chooseExam findByName getAllClassList getThreeClassify getUserClassify saveExamBasic setExamCache`,
  subtitleDownHelper: 'deleteSubtitle downloadForVideo downloadSubtitle existsFile getSubtitleUrl saveSubtitleFile',
  test: `
    contains isAccount isArray isEmail isEmpty isFunction isIdentityCard isMobile isNumber isPassword isPsd isQQ
    isSmsCode isWeixin`,
  time: `
    dateConvert formatDateTime formatTime formatTimeComm generateCalendar getCurrentTime getDays getMonthDay
    getToday getWeek getWeekCalendar getWeekDays getYearMonthDay getYearMonthDayStr padZero secondsFormatTime
    secondsFormatTime2`,
  userCache: `
    agreePrivacy getAppInfo getCache getDeviceId getExamClass getPageData getStorage getStorageSync getSystemInfo
    getUserInfo getUserSet initCache isAgreePrivacy isGuestMode isLoginSync isPrivacyPassed loginOut setCache
    setExamClass setExamFlg setHotCache setPageData setStorage setStorageSync setUserInfo setUserSet`,
  view: `
    adapterHtml color date getCache getEleH getEw getPageRemH goBack hightLightText isAPP isLargeScreen
    isPadAndLandscape isSelectGroupName isSelectPackName needApplePay openWxUrl parseSceneParams previewImage rpx2px
    secondsFormatTime setImgUrl setImgUrlNew setPrice setPriceUnit throttle toUrl toUrlNew trim`,
}

/**
 * Spreads the module into an ordinary record that can be indexed by any string, because
 * `Object.entries` gives the names below as plain strings, not as the exact keys of the module.
 * Only the outer level is new: the values are the very objects that callers import, so members
 * merged in by spreading or by `Object.assign` are seen as callers see them.
 */
const objects: Record<string, object> = { ...published }

// Each entry becomes a test of its own, with the object's name in place of `%s`. A failure
// therefore points to one object, and the rest are still checked. The pair from `Object.entries`
// arrives as two arguments, the name and the text with its members.
it.each(Object.entries(promised))('%s has all that was promised of it', (name, members) => {
  // Picks out the words, so the lists may be wrapped and indented freely. What remains after the
  // filter are the missing names, and comparing them with an empty list makes a failure print
  // them: if "end start" is promised and only `start` exists, the result is ["end"]. `in` asks
  // whether the member is there, not what it holds, so one set to undefined still passes. Each
  // text needs at least one name, since `match` returns null when it finds none.
  expect(members.match(/\w+/g)!.filter((member) => !(member in objects[name]!))).toEqual([])
})
