/*
 * Holds the table of pages and answers what a link leads to. The nested `trees` are flattened into
 * `pages` when the module loads, and the tab list, the index by path and the route code table are
 * all derived from that one array. A link first goes through `resolveRouteCode` or `findByCode`,
 * which give a path with a leading slash; `findPage` then turns that path into the row with its
 * view and options. Only the edition's group is read later, at each lookup, because the edition
 * can still change after loading.
 */
import type { PageOptions } from '@/kit/pages/stack'
import { siblingPages } from './link'
import { config } from '.'

/** Where a view lies: `src/features/<room>/pages/`, the shell's in `src/app/pages/`. */
export type Room =
  | 'shell'
  | 'account'
  | 'home'
  | 'practice'
  | 'answering'
  | 'reports'
  | 'contests'
  | 'records'
  | 'player'
  | 'play'
  | 'learning'
  | 'course'
  | 'product'
  | 'live'
  | 'downloads'
  | 'materials'
  | 'orders'
  | 'my'
  | 'messages'
  | 'reading'
  | 'tutor'
  | 'vocabulary'
  | 'assessment'
  | 'discover'
  | 'rewards'

/**
 * Tells a shared view which services its page belongs to. `orders/PayOrder`, for example, is
 * opened as 'older' from `sub/course` and as 'newer' from `subView/course`. It usually follows
 * from the tree, and pages below `pages/` have none unless their row states it. It can't separate
 * pages of the same tree: the mock, past and chapter papers all open `practice/Papers` as 'newer',
 * so that view has to go by the path.
 */
export type Generation = 'older' | 'newer'

/**
 * One page with the options of the page stack, plus what the app needs to choose a component. The
 * type checks only the room in `view`; whatever follows the slash is any text, so a misspelt
 * component name still compiles. `view` may repeat from row to row, whereas `path` has to be
 * unique, and so has a `code` where there is one. A page without a code can still be opened by its
 * path.
 */
export interface PageRow extends PageOptions {
  /** `'records/ErrorBook'` is `src/features/records/pages/ErrorBook.vue`. */
  view: `${Room}/${string}`
  /** Two pages may share a view, which learns from this or from the path which of them is open. */
  generation?: Generation
  /** The name by which outside links open the page. */
  code?: string
  /** Laid out by the phone itself, in columns, rather than in a web view. */
  native?: boolean
}

/**
 * What a row in `trees` may state. The path is left out because the two keys around the row
 * already give it. The options are spread last when the table is flattened, so a path stated in a
 * row would replace the one built from its keys, and `findPage` would no longer find the page
 * where the table shows it.
 */
type Row = Omit<PageRow, 'path'>

/** Every page of the app, by tree. Their order is fixed: route codes are looked up in it. */
const trees = {
  'pages/main': {
    'main/index/index': { view: 'home/HomeTab', tab: '首页', native: true, pullDown: true },
    'exam/index/index': { view: 'practice/QuestionBankTab', tab: '题库', code: 'exam_index', pullDown: true },
    'course/index/index': { view: 'learning/LearningTab', tab: '学习中心', pullDown: true },
    'find/index/index': { view: 'discover/DiscoverTab', tab: '发现', pullDown: true },
    'my/index/index': { view: 'my/MyTab', tab: '我的', native: true, pullDown: true },
    'comm/webload/webload': { view: 'shell/WebPage', native: true },
    'comm/webload/webload_b': { view: 'shell/PlainWebPage', bar: 'system' },
    'comm/webload/weblive': { view: 'live/LiveWebPage', native: true, bounce: false },
    'comm/text/text': { view: 'shell/TextPage', pullDown: true },
    'comm/ad/ad': { view: 'shell/AdPage' },
    'comm/outlink/outlink': { view: 'shell/OutsideEntry' },
    'comm/sign/sign': { view: 'shell/SignHandover' },
    'main/chooseExam/chooseExam': { view: 'home/ChooseExam', native: true },
    'doc/index/index': { view: 'materials/Materials', generation: 'older', native: true },
  },
  'pages/kev': {
    'main/newGift/newGift': { view: 'home/NewUserGift', native: true },
  },
  'pages/quzo': {
    'main/chooseExam/chooseExam': { view: 'home/ChooseEditionExam', native: true },
  },
  'subView/activity': {
    'main/list/list': { view: 'discover/Activities', code: 'activity_list' },
    'main/detail/detail': { view: 'discover/ActivityDetails' },
    'main/mylist/mylist': { view: 'discover/MyActivities' },
    'main/info/info': { view: 'discover/ActivityProgress', pullDown: true },
    'main/submitRegister/submitRegister': { view: 'discover/TaskRegistration' },
    'main/submitDetail/submitDetail': { view: 'discover/TaskSubmission' },
    'main/rules/rules': { view: 'discover/ActivityRules' },
  },
  'sub/assessScore': {
    'main/home/home': { view: 'assessment/AssessmentHome', bar: 'system', title: '澜岳联考估分' },
    'main/result/result': { view: 'assessment/AssessmentResult', bar: 'system', title: '澜岳联考估分' },
    'main/compare/compare': { view: 'assessment/PassComparison', bar: 'system', title: '澜岳联考估分' },
    'main/continueScore/continueScore': { view: 'assessment/ContinueScoring', bar: 'system' },
    'main/addWx/addWx': { view: 'assessment/AddWechat', bar: 'system', title: '澜岳联考估分' },
    'main/test/test': {
      view: 'assessment/SelfScoring',
      sideWindows: [{ id: 'testPlayer', path: 'subView/exam/sideWindow/player' }],
    },
    'main/searchSchool/searchSchool': { view: 'assessment/SearchSchool' },
    'main/chooseSchool/chooseSchool': { view: 'assessment/ChooseSchool' },
  },
  'sub/course': {
    'main/productInfo/productInfo': {
      view: 'product/OlderProductDetails',
      code: 'sub_course_productInfo',
      native: true,
    },
    'main/productInfoNew/productInfoNew': { view: 'product/OlderProductDetails' },
    'main/play/play': { view: 'play/OlderCoursePlay', native: true },
    'main/play/playtx': { view: 'play/OlderCoursePlay', native: true },
    'main/practice/practice': { view: 'product/PaperStart' },
    'main/planList/planList': { view: 'product/LivePlan' },
    'main/moreCourse/moreCourse': { view: 'product/MoreCourses', code: 'sub_course_moreCourse' },
    'main/textBook/textBook': { view: 'play/CourseHandouts', native: true },
    'main/homeWork/homeWork': { view: 'play/Homework', native: true },
    'main/noteList/noteList': { view: 'play/CourseNotes', native: true },
    'main/myProfile/myProfile': { view: 'materials/MyMaterials', native: true },
    'main/payInfo/payInfo': { view: 'orders/PayOrder', native: true },
    'main/iosPayInfo/iosPayInfo': { view: 'product/CoinPayment' },
    'main/coachAgree/coachAgree': { view: 'messages/SignAgreement' },
    'main/visitList/visitList': { view: 'product/WatchHistory' },
    'main/info/info': { view: 'course/CourseInfo', native: true },
    'kev/tclassIndex/tclassIndex': { view: 'product/SubjectCourses', native: true },
    'kev/tagsList/tagsList': { view: 'product/TaggedCourses', native: true },
    'kev/openClass/openClass': { view: 'live/OlderOpenClasses', native: true },
    'kev/make/make': { view: 'course/SignUpSuccess', native: true },
    'kev/hideClass/hideClass': { view: 'learning/HiddenCourses', native: true, titleColor: '#ffffff' },
  },
  'sub/doc': {
    'main/info/info': { view: 'materials/MaterialDetails', native: true },
    'main/ownList/ownList': { view: 'materials/OlderReceivedMaterials' },
    'tessaro/gold/gold': { view: 'materials/GoldMaterials' },
    'tessaro/dataList/dataList': { view: 'materials/ReceivedDocuments' },
    'tessaro/preview/preview': { view: 'materials/MaterialPreview', native: true },
  },
  'sub/download': {
    'main/myDownload/myDownload': { view: 'downloads/MyDownloads', pullDown: true, bounce: false },
    'main/offlineCourse/offlineCourse': { view: 'downloads/DownloadedCourse', pullDown: true, bounce: false },
    'main/downloadNow/downloadNow': { view: 'downloads/UnfinishedDownloads', pullDown: true, bounce: false },
    'main/downloadCourse/downloadCourse': { view: 'downloads/ChooseChapters', pullDown: true, bounce: false },
    'main/offlineInfo/offlineInfo': {
      view: 'downloads/OlderOfflinePlay',
      native: true,
      bounce: false,
      backSwipe: false,
    },
  },
  'sub/exam': {
    'main/list/list': { view: 'practice/OlderPapers', pullDown: true },
    'main/highKnowList/highKnowList': { view: 'practice/OlderFrequentPoints' },
    'main/highWrongList/highWrongList': { view: 'practice/OlderFrequentErrors', native: true },
    'main/knowList/knowList': { view: 'practice/OlderKnowledgePoints', native: true },
    'main/knowReport/knowReport': { view: 'reports/KnowledgeReport' },
    'main/test/test': { view: 'answering/OlderAnswering', bounce: false },
    'main/testReport/testReport': { view: 'reports/OlderTestReport', bounce: false },
    'main/paperList/paperList': { view: 'practice/OlderEssays', native: true },
    'main/paperInfo/paperInfo': { view: 'practice/OlderModelEssay' },
    'main/chapterList/chapterList': { view: 'practice/ChapterPapers' },
    'main/tclassEdit/tclassEdit': { view: 'practice/SubjectEditor' },
    'main/searchList/searchList': { view: 'practice/OlderQuestionSearch', native: true },
  },
  'sub/my': {
    'main/set/set': { view: 'my/Settings', native: true },
    'main/invite/invite': { view: 'messages/Invitation' },
    'main/askPaper/askPaper': { view: 'messages/Questionnaires' },
    'main/askPaperInfo/askPaperInfo': { view: 'messages/QuestionnaireDetails', native: true },
    'main/pdu/pdu': { view: 'my/Credits', native: true },
    'main/simuTest/simuTest': { view: 'contests/OlderContests', native: true },
    'main/simuTestHis/simuTestHis': { view: 'contests/ContestHistory', native: true },
    'main/simuTestInfo/simuTestInfo': { view: 'contests/ContestInfo', native: true },
    'main/score/score': { view: 'my/Points', native: true },
    'main/certificate/certificate': { view: 'messages/Certificates' },
    'main/coachAgree/coachAgree': { view: 'messages/Agreements' },
    'main/collectArt/collectArt': { view: 'messages/AgreementText' },
    'main/signUp/signUp': { view: 'messages/ExamSignUp' },
    'main/feedback/info': { view: 'messages/FeedbackList' },
    'main/feedback/feedback': { view: 'messages/SendFeedback' },
    'main/askList/askList': { view: 'messages/MyQuestions' },
    'main/read/read': {
      view: 'reading/HandoutReader',
      bounce: false,
      backSwipe: false,
      sideWindows: [{ id: 'readPlayer', path: 'sub/my/sideWindow/player' }],
    },
    'main/readInfo/readInfo': { view: 'reading/HandoutDetails' },
    'main/readList/readList': { view: 'reading/Handouts', native: true },
    'main/readNote/readNote': { view: 'reading/HandoutNotes' },
    'main/orderList/orderList': { view: 'orders/Orders' },
    'main/orderConfirmation/orderConfirmation': { view: 'orders/ConfirmOrder' },
    'main/couponList/couponList': { view: 'orders/Coupons', native: true },
    'main/logisticsInformation/logisticsInformation': { view: 'orders/Logistics' },
    'main/barcode/barcode': { view: 'account/ScanToLogin', native: true },
    'main/balance/balance': { view: 'orders/CoinBalance', native: true },
    'main/noticeList/noticeList': { view: 'messages/Notices', native: true },
    'main/noticeSet/noticeSet': { view: 'messages/NoticeSettings', native: true },
    'main/wechat/wechat': { view: 'my/WechatNotices' },
    'main/lybRecharge/lybRecharge': { view: 'orders/CoinRecharge' },
    'main/benefitsWx/benefitsWx': { view: 'my/Benefits' },
    'kev/volunteer/volunteer': { view: 'my/SchoolTarget' },
    'kev/volunteer/volunteerInfo': { view: 'my/TargetColleges', native: true },
    'kev/volunteer/volunteerSearch': { view: 'my/CollegeSearch', native: true },
    'main/weeklyShare/weeklyShare': { view: 'messages/ShareStudyReport' },
    'main/studentCard/studentCard': { view: 'my/StudentCard' },
    'main/weekly/weekly': { view: 'messages/StudyReport' },
    'main/learningPlay/learningPlay': { view: 'messages/StudyPlans' },
    'main/address/address': { view: 'my/DeliveryAddress' },
    'sideWindow/player': { view: 'player/ReaderVideo', native: true, sideWindow: true },
  },
  'sub/my_exam': {
    'main/askAdd/askAdd': { view: 'records/AskQuestion', native: true, bounce: false },
    'main/askList/askList': { view: 'records/OlderQuestions', pullDown: true },
    'main/collectList/collectList': { view: 'records/OlderCollections', pullDown: true },
    'main/correctInfo/correctInfo': { view: 'records/OlderMarkingDetails', bounce: false },
    'main/correctList/correctList': { view: 'records/OlderMarkings', pullDown: true },
    'main/noteList/noteList': { view: 'records/OlderNotes', pullDown: true },
    'main/testList/testList': { view: 'records/OlderTestHistory', pullDown: true },
    'main/wrongList/wrongList': { view: 'records/OlderErrorBook', pullDown: true },
    'main/ideaList/ideaList': { view: 'records/ErrorReports', pullDown: true },
  },
  'sub/my_zh': {
    'main/bindPhone/bindPhone': { view: 'account/BindPhone', native: true, bar: 'system', title: '' },
    'main/login/login': { view: 'account/PasswordLogin', title: '账号密码登录' },
    'main/loginSms/loginSms': { view: 'account/SmsLogin', title: '短信登录' },
    'main/pwdFind/pwdFind': { view: 'account/FindPassword', native: true, bar: 'system', title: '' },
    'main/pwdSet/pwdSet': { view: 'account/SetPassword', native: true, bar: 'system', title: '' },
    'main/logout/logout': { view: 'account/CancelAccount', native: true },
    'main/info/info': { view: 'account/Profile' },
    'main/info/infoAvatar': { view: 'account/Avatar', native: true },
    'main/info/infoPhone': { view: 'account/ChangePhone', native: true },
    'main/info/infoSocial': { view: 'account/ContactAccounts', native: true },
    'main/info/infoAddr': { view: 'account/ReceivingAddress' },
    'main/helpCenter/helpCenter': { view: 'my/HelpCenter', native: true },
    'main/helpCenter/helpCenterDetails': { view: 'my/HelpArticle', native: true },
    'main/login/login_zept': { view: 'account/OneTapLogin', native: true, title: '登录' },
    'main/authLogin/authLogin': { view: 'account/PhoneNumberLogin', native: true },
  },
  'sub/words': {
    'main/home/home': { view: 'vocabulary/VocabularyHome', bar: 'system', title: '背单词' },
    'main/planSetting/planSetting': { view: 'vocabulary/PlanSettings', bar: 'system', title: '计划设置' },
    'main/ravelin_dagang_cihui/ravelin_dagang_cihui': { view: 'vocabulary/StudyWords' },
    'main/test_record/test_record': { view: 'vocabulary/TestRecord' },
    'main/search_danci/search_danci': { view: 'vocabulary/SearchWords', bar: 'system', title: '单词搜索' },
    'main/danci_detail/danci_detail': { view: 'vocabulary/WordDetails', bar: 'system', title: '单词详情' },
    'main/study_recoder/study_recoder': { view: 'vocabulary/StudyRecords', title: '已学习' },
    'main/danci_collect/danci_collect': { view: 'vocabulary/CollectedWords', bar: 'system', title: '收藏夹' },
    'main/choice_danci/choice_danci': { view: 'vocabulary/ChooseWordBook', bar: 'system', title: '选择词库' },
  },
  'sub/find': {
    'tessaro/lecturer/lecturer': { view: 'discover/OlderTeacher', titleColor: '#ffffff' },
    'quzo/stuStory/stuStory': { view: 'discover/Story', native: true },
    'quzo/analysis/analysis': { view: 'discover/CaseAnalysis' },
  },
  'sub/gold': {
    'tessaro/comm/score/score': { view: 'rewards/GoldCenter' },
    'tessaro/comm/scoreDetail/scoreDetail': { view: 'rewards/GoldDetails' },
  },
  'subView/course': {
    'main/cloudRead/cloudRead': { view: 'reading/Books', pullDown: true },
    'main/cloudRead/cloudDetail': { view: 'reading/BookDetails' },
    'main/productInfo/productInfo': { view: 'product/ProductDetails', native: true },
    'main/payInfo/payInfo': { view: 'orders/PayOrder', pullDown: true },
    'main/allTasks/allTasks': { view: 'learning/AllTasks' },
    'main/cloudBook/cloudBook': { view: 'reading/BookReader' },
    'main/detail/detail': { view: 'course/CourseDetails', pullDown: true },
    'main/photoEditor/photoEditor': { view: 'play/PhotoEditor', native: true, bounce: false, orientation: 'landscape' },
    'main/materialDet/materialDet': { view: 'course/CourseMaterials', pullDown: true },
    'main/materialList/materialList': { view: 'course/Courseware', pullDown: true },
    'main/recentStudy/recentStudy': { view: 'learning/RecentStudy' },
    'main/lecturer/lecturer': { view: 'course/Teacher' },
    'main/goldExchange/goldExchange': { view: 'materials/GoldMaterials' },
    'main/scoreCenter/scoreCenter': { view: 'rewards/GoldCenter' },
    'main/scoreDetail/scoreDetail': { view: 'rewards/GoldDetails' },
    'main/play/play': { view: 'play/CoursePlay', code: 'course_play', native: true },
    'main/playAudition/playAudition': { view: 'play/TrialPlay', native: true },
    'main/offlineInfo/offlineInfo': { view: 'downloads/OfflinePlay', native: true },
    'main/myProfile/myProfile': { view: 'materials/MyMaterials', native: true },
    'main/liveMore/liveMore': { view: 'live/OlderLiveCourses' },
    'main/liveMoreNew/liveMoreNew': { view: 'live/LiveCourses' },
    'main/productList/productList': { view: 'product/Products', code: 'course_productList', native: true },
    'main/stuStory/stuStory': { view: 'discover/Story' },
    'main/practiceList/practiceList': { view: 'play/CoursePractice', native: true },
    'main/dataList/dataList': { view: 'materials/ReceivedDocuments' },
    'main/openClass/openClass': { view: 'live/OpenClasses', pullDown: true },
  },
  'subView/doc': {
    'main/doc/doc': { view: 'materials/Materials', native: true, pullDown: true },
    'main/group/group': { view: 'materials/GroupBuying' },
    'main/info/info': { view: 'materials/MaterialDetails', native: true },
    'main/ownList/ownList': { view: 'materials/ReceivedMaterials' },
  },
  'subView/exam': {
    'main/testList/testList': { view: 'records/TestHistory', code: 'exam_testList', pullDown: true, bounce: false },
    'main/collectList/collectList': {
      view: 'records/Collections',
      code: 'exam_collectList',
      pullDown: true,
      bounce: false,
    },
    'main/correctList/correctList': { view: 'records/Markings', pullDown: true, bounce: false },
    'main/correctInfo/correctInfo': {
      view: 'records/MarkingDetails',
      code: 'exam_correctInfo',
      pullDown: true,
      bounce: false,
    },
    'main/errorList/errorList': { view: 'records/ErrorBook', code: 'exam_errorList', pullDown: true, bounce: false },
    'main/errorList/errDetail': { view: 'records/PointErrors', pullDown: true, bounce: false },
    'main/mockTestPaper/mockTestPaper': {
      view: 'practice/Papers',
      code: 'exam_mockTestPaper',
      pullDown: true,
      bounce: false,
    },
    'main/pastExamPaper/pastExamPaper': {
      view: 'practice/Papers',
      code: 'exam_pastExamPaper',
      pullDown: true,
      bounce: false,
    },
    'main/chapterExercise/chapterExercise': {
      view: 'practice/Papers',
      code: 'exam_chapterExercise',
      pullDown: true,
      bounce: false,
    },
    'main/paperDetails/paperDetails': { view: 'practice/PaperDetails', pullDown: true, bounce: false },
    'main/search/search': { view: 'practice/QuestionSearch', bounce: false },
    'main/signUpSuccess/signUpSuccess': { view: 'contests/SignUpSuccess' },
    'main/mockList/mockList': { view: 'contests/ContestCampaign', code: 'mock_list', pullDown: true, bounce: false },
    'main/testDetails/testDetails': { view: 'contests/ContestDetails', pullDown: true, bounce: false },
    'main/assessmentDetails/assessmentDetails': { view: 'contests/ContestPaper' },
    'main/evaluationDetails/evaluationDetails': { view: 'reports/EvaluationDetails', pullDown: true },
    'main/ranking/ranking': { view: 'contests/Ranking', pullDown: true },
    'main/examinationRecord/examinationRecord': { view: 'contests/MyExams', pullDown: true },
    'main/search/searchDetails': {
      view: 'practice/QuestionDetails',
      code: 'exam_searchDetails',
      bounce: false,
      sideWindows: [{ id: 'testPlayerSearch', path: 'subView/exam/sideWindow/player' }],
    },
    'main/testCalendar/testCalendar': { view: 'contests/UpcomingExams', pullDown: true },
    'main/highFreqError/highFreqError': { view: 'practice/FrequentErrors', code: 'exam_highFreqError', pullDown: true },
    'main/practiceDaily/practiceDaily': { view: 'practice/DailyPapers', code: 'exam_practiceDaily', pullDown: true },
    'main/brushSett/brushSett': { view: 'practice/PracticeCount' },
    'main/brushSettColl/brushSettColl': { view: 'practice/PracticeStart' },
    'main/practice/practice': { view: 'practice/DailyPractice', pullDown: true },
    'main/calendar/calendar': { view: 'practice/CheckInCalendar' },
    'main/test/test': { view: 'answering/Answering', backSwipe: false },
    'main/testReport/testReport': { view: 'reports/TestReport', pullDown: true },
    'main/knowledge/knowledge': { view: 'practice/KnowledgePoints', pullDown: true },
    'main/examIntrod/examIntrod': { view: 'contests/ContestIntroduction' },
    'main/myNotes/myNotes': { view: 'records/MyNotes', code: 'exam_myNotes' },
    'main/myNotes/myNotesDetails': { view: 'records/CourseNoteDetails' },
    'main/myNotes/eBookNoteDetails': { view: 'records/BookNoteDetails', pullDown: true },
    'main/myQuestionsAnswers/myQuestionsAnswers': {
      view: 'records/MyQuestions',
      code: 'exam_myQuestionsAnswers',
      pullDown: true,
    },
    'main/examModel/examModel': { view: 'reports/ExamModel', pullDown: true },
    'main/eModelKnowledge/eModelKnowledge': { view: 'reports/ExamModelKnowledge', pullDown: true },
    'main/eModelReportFree/eModelReportFree': { view: 'reports/FreeWeeklyReport', pullDown: true },
    'main/eModelReport/eModelReport': { view: 'reports/WeeklyReport', pullDown: true },
    'main/paperList/paperList': { view: 'practice/Essays', bounce: false },
    'main/paperInfo/paperInfo': { view: 'practice/ModelEssay', bounce: false },
    'main/highKnowList/highKnowList': { view: 'practice/FrequentPoints', bounce: false },
    'sideWindow/player': { view: 'player/QuestionVideo', native: true, sideWindow: true },
  },
  'subView/land': {
    'main/evaluat/evaluat': { view: 'reports/Evaluations', pullDown: true },
    'main/evaComplete/evaComplete': { view: 'reports/EvaluationComplete' },
    'main/evaReport/evaReport': { view: 'reports/EvaluationReport', pullDown: true },
  },
  'subView/login': {
    'main/login/login': { view: 'account/Login' },
    'main/verification/verification': { view: 'account/BindPhone', native: true },
    'main/resetPwd/resetPwd': { view: 'account/FindPassword', native: true },
  },
  'subView/ai': {
    'main/aiChat/aiChat': { view: 'tutor/Chat', native: true },
    'main/teacher/teacher': { view: 'tutor/AskTeacher', native: true },
    'main/test/test': { view: 'tutor/StreamTest', native: true },
  },
  'subView/promotion': {
    'main/cspm/cspm': { view: 'discover/CertificatePromotion', code: 'promotion_cspm' },
  },
  'subView/my': {
    'main/info/info': { view: 'account/Profile', code: 'my_userInfo' },
    'main/messageCenter/messageCenter': { view: 'messages/MessageCenter' },
    'main/story/story': { view: 'discover/WriteStory' },
    'main/addWx/addWx': { view: 'my/AddWechat' },
    'main/harmonyAddWx/harmonyAddWx': { view: 'my/AddWorkWechat' },
    'main/messageCenter/messageCenterDetails': { view: 'messages/MessageDetails' },
    'main/barcode/barcode': { view: 'account/ScanToLogin', code: 'my_barcode', native: true },
    'main/benefitsWx/benefitsWx': { view: 'my/Benefits' },
    'main/set/set': { view: 'my/Settings', native: true },
    'main/privacyIntro/privacyIntro': { view: 'my/CollectedData' },
    'main/privacyCollectList/privacyCollectList': { view: 'my/CollectedItems' },
    'main/privacySetting/privacySetting': { view: 'my/PrivacySettings' },
    'main/studentCard/studentCard': { view: 'my/StudentCard', code: 'my_studentCard' },
    'main/info/infoAvatar': { view: 'account/Avatar' },
    'main/wechat/wechat': { view: 'my/WechatNotices' },
    'main/info/infoPhone': { view: 'account/ChangePhone' },
    'main/info/infoSocial': { view: 'account/ContactAccounts' },
    'main/pdu/pdu': { view: 'my/Credits', native: true },
    'main/orderList/orderList': { view: 'orders/Orders', code: 'my_orderList' },
    'main/collectArt/collectArt': { view: 'messages/AgreementText' },
    'main/couponList/couponList': { view: 'orders/Coupons', native: true },
    'main/ideaList/ideaList': { view: 'records/ErrorReports', code: 'my_ideaList', pullDown: true },
    'main/certificate/certificate': { view: 'messages/Certificates' },
    'main/feedback/info': { view: 'messages/FeedbackList', code: 'my_feedbackInfo' },
    'main/feedback/feedback': { view: 'messages/SendFeedback' },
    'main/address/address': { view: 'my/DeliveryAddress', code: 'my_address' },
    'main/coachAgree/coachAgree': { view: 'messages/Agreements', code: 'my_coachAgree' },
    'main/tutoringAgreement/tutoringAgreement': { view: 'messages/SignAgreement' },
    'main/lybRecharge/lybRecharge': { view: 'orders/CoinRecharge' },
  },
  'subView/coin': {
    'main/coinCenter/coinCenter': { view: 'rewards/CoinCenter', pullDown: true },
    'main/coinDet/coinDet': { view: 'rewards/CoinProduct' },
    'main/coinLog/coinLog': { view: 'rewards/CoinLog' },
    'main/coinConfirm/coinConfirm': { view: 'rewards/ConfirmExchange', pullDown: true },
    'main/coinRule/coinRule': { view: 'rewards/MemberLevels', pullDown: true },
    'main/coinOrder/coinOrder': { view: 'rewards/CoinOrders', pullDown: true },
  },
} satisfies Record<string, Record<string, Row>>

/**
 * Keeps the exact keys, which is why `trees` is checked with `satisfies` and not annotated with
 * the record type: an annotation would widen the keys to `string`, and `PagePath` would then
 * accept nearly any text with two slashes. `PagePath` joins each tree to its own pages only, so
 * `/subView/ai/main/test/test` is a path but `/subView/ai/main/play/play` is not. Renaming a key
 * here therefore breaks the compilation of links that still use the old path. These paths begin
 * with a slash, unlike `path` in `pages`.
 */
type Trees = typeof trees

/** Where a page lies. */
export type PagePath = { [Tree in keyof Trees]: `/${Tree}/${keyof Trees[Tree] & string}` }[keyof Trees]

/**
 * The slash belongs to the prefix, as it keeps 'sub/' from matching a 'subView/' tree. So
 * `subView/exam` gives 'newer', `sub/exam` and `sub/my_exam` give 'older', and `pages/main` gives
 * undefined. A new tree with another beginning would also get undefined, and its rows would have
 * to state a generation themselves if their view depends on it.
 */
const generationOf = (tree: string): Generation | undefined =>
  tree.startsWith('subView/') ? 'newer' : tree.startsWith('sub/') ? 'older' : undefined

/**
 * Flattens tree by tree and row by row, keeping the order in which they are written, on which the
 * tab bar and the search for route codes depend. The tree `sub/exam` and the row `main/test/test`
 * give the path `sub/exam/main/test/test`, without a leading slash. `options` comes after
 * `generation` so that a row can overrule its tree: `doc/index/index` below `pages/main` states
 * 'older', where the tree alone would give undefined. With the two swapped, that page would lose
 * its generation.
 */
export const pages: PageRow[] = Object.entries<Record<string, Row>>(trees).flatMap(([tree, rows]) =>
  Object.entries(rows).map(([path, options]) => ({
    path: `${tree}/${path}`,
    generation: generationOf(tree),
    ...options,
  })),
)

/** The five pages that the tab bar switches between. */
export const tabs = pages.filter((page) => page.tab)

/**
 * Filled once, so a row added to `pages` later wouldn't be found. Of two rows with the same path
 * the last would win without any error. The keys have no leading slash, hence the trimming in
 * `findPage`: `/subView/exam/main/test/test?paperId=1?2` is looked up as
 * `subView/exam/main/test/test`. The `s` flag lets the cut run across a line break inside the
 * query. What comes back is the row itself and not a copy, so a change to it reaches everyone who
 * reads `pages`.
 */
const byPath = new Map(pages.map((page) => [page.path, page]))

/** Takes a path as links write it, with or without the leading "/" and a query. */
export const findPage = (path: string) => byPath.get(path.replace(/^\//, '').replace(/\?.*$/s, ''))

/** What links may name instead of a path: a code, or a path with "/-/" for "this edition's own page, if it has one". */
export const routeCodeTable = {
  // Has to be a getter. `useEdition` overwrites `appGroup` when the app starts as a sibling
  // edition, which can happen after this module has loaded; a plain property would keep the group
  // from before and send "/-/" links to the wrong edition's pages. For the same reason the table
  // shouldn't be spread or destructured and kept, because that reads the value once and freezes
  // it.
  get code() {
    // Starts as 'quzo' and becomes the sibling's code in lower case. It is used as a path segment,
    // so it finds an edition's own pages only if their tree is spelt the same way, as in
    // `pages/quzo`.
    return config.appInfo.appGroup
  },
  rout: pages.filter((page) => !page.sideWindow).map(({ path, code = '' }) => ({ code, path: `/${path}` })),
}

/**
 * An empty code must be turned away before the search. Pages without a code are listed with an
 * empty string, so the first of them, the home tab, would otherwise answer to it. The comparison
 * is exact, upper and lower case included: 'exam_index' gives `/pages/main/exam/index/index`, and
 * 'Exam_index' gives undefined. The result is an entry with code and path, not the row; pass its
 * path to `findPage` for the view and options. Side windows aren't in the list, so no code can
 * open one.
 */
export const findByCode = (code: string) =>
  code ? routeCodeTable.rout.find((entry) => entry.code === code) : undefined

/**
 * The page behind a path with "/-/", or behind that of a page which only a sibling edition has, query kept; empty when
 * there is none. Other paths come back unchanged.
 */
export function resolveRouteCode(link: string) {
  // Cuts at every "?" but joins the pieces with "?" again below, so a query that holds another one
  // survives: `/a?x=1?2` becomes `/a` with 'x=1' and '2', and comes out as it went in. Without a
  // query the rest is an empty list, and the join adds no stray "?". The default for `path` serves
  // the type checker, since a split always yields at least one piece.
  const [path = '', ...query] = link.split('?')
  // The cast lets any text be looked up, where the type of `siblingPages` allows only its own
  // keys. The whole path has to match, leading slash included, so the query must already be off:
  // `/pages/nuvra/main/chooseExam/chooseExam?isFromMain=true` would find nothing as it stands.
  const standIn = (siblingPages as Record<string, string | undefined>)[path]
  // The query moves over untouched, so the page that stands in has to understand the keys meant
  // for the other one. One step is enough, because the paths on the right of `siblingPages` are
  // real pages, none of which is itself listed on the left. A chain added there would stop after
  // its first step.
  if (standIn) return [standIn, ...query].join('?')
  // Looks at the path alone, and for a hyphen that fills a whole segment. `/pages/a-b/index?x=-`
  // has one inside a name and one in the query, and neither counts. Nothing checks here that an
  // ordinary path exists; that shows only when `findPage` returns undefined for it.
  if (!path.includes('/-/')) return link
  // Only the first hyphen is replaced, so the placeholder must come before any other hyphen in the
  // path. The search accepts a route that merely contains the text, and the first in table order
  // wins. `/pages/-/comm/webload/webload` with 'main' fits both `webload` and `webload_b`, and
  // gives the right page only because `webload` is written first. Matching this way also lets a
  // link without its leading slash succeed.
  const find = (segment: string) => routeCodeTable.rout.find((entry) => entry.path.includes(path.replace('-', segment)))
  // The edition's own page goes first, since both may exist: for 'quzo',
  // `/pages/-/main/chooseExam/chooseExam` leads to the page below `pages/quzo` although
  // `pages/main` has one with the same ending. `/pages/-/main/index/index` has no page of its own
  // there and falls back to `/pages/main/main/index/index`. A page that exists only in another
  // edition's tree isn't considered.
  const found = find(routeCodeTable.code) ?? find('main')
  // Takes the path from the table and not the replaced text, so the result is a complete path with
  // its leading slash even where the link gave only a part. When neither search succeeds, as for
  // `/pages/-/nowhere/index`, the query is dropped too, and callers have to treat the empty string
  // as "no such page" before they try to open it.
  return found ? [found.path, ...query].join('?') : ''
}
