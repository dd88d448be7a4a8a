/*
 * Gives the shape of the texts on the CSPM page, along with a complete built-in set in that shape.
 * Each part is optional at every level, so code that reads a `CspmConfig` has to cope with a
 * missing section, list or text. Nothing here loads the editors' version or merges it with the
 * built-in one; that is left to whoever imports them.
 */
import { config } from '@/config'

/**
 * A piece of text in one style. Runs follow one another as a single sentence, so punctuation
 * belongs to a run: "项目管理认证" in bold, then "，且有五年经验" plain.
 */
export interface TextRun {
  t: string
  /** Bold. */
  b?: boolean
  /** Colour. */
  c?: string
}

/**
 * A heading in up to three pieces around the stressed `titleEm`.
 */
export interface SectionTitle {
  /**
   * A string, which keeps the leading zero of "01".
   */
  num?: string
  titlePre?: string
  titleEm?: string
  titleSuffix?: string
}

/** `certIdx` is where the preview of the built-in pictures opens. */
interface Certificate {
  certImg?: string
  certIdx?: number
}

/**
 * `Texts<'tag' | 'name'>` is `{ tag?: string; name?: string }`. It can only describe strings, so
 * numbers, flags and lists are added with `&`.
 */
type Texts<Name extends string> = Partial<Record<Name, string>>

/** What the page that promotes the CSPM certificate says. Editors may leave out any part. */
export interface CspmConfig {
  /**
   * `certImg` and `certIdx` have to name the same picture, or a tap would open another one than is
   * shown. The built-in hero uses `cspmPictures[0]` with 0.
   */
  hero?: Certificate & Texts<'badge' | 'titleEm' | 'titleSuffix' | 'subTitle' | 'descLine1' | 'btnApply' | 'btnQuery'>
  sectionLevel?: SectionTitle & { levels?: Texts<'cls' | 'badgeText' | 'badgeNum' | 'name' | 'desc' | 'rank'>[] }
  sectionWhy?: SectionTitle &
    Certificate &
    Texts<'certCls' | 'certCaption'> & { items?: Texts<'icon' | 'color' | 'iconCls' | 'title' | 'desc'>[] }
  sectionMethod?: SectionTitle & {
    methodOne?: Texts<'tag' | 'name' | 'flag'> & {
      rec?: boolean
      /**
       * One line of the exchange: what a learner holds, as styled runs, and the level it leads to.
       * `toCls` goes with `to`, as "to3" does with "CSPM-3".
       */
      maps?: { from?: TextRun[]; to?: string; toCls?: string }[]
      note?: TextRun[]
    }
    methodTwo?: Texts<'tag' | 'name'> & {
      conds?: { tag?: string; tagCls?: string; text?: TextRun[] }[]
      note?: TextRun[]
    }
  }
  sectionFlow?: SectionTitle & { steps?: Texts<'title' | 'desc'>[] }
  float?: Texts<'consultText' | 'consultIcon' | 'applyText'>
  /**
   * Any space between the pieces of the title is part of the text, as at the start of " · 资格查询".
   */
  modal?: Texts<'titleEm' | 'titleSuffix' | 'tip' | 'qrPlaceholder'>
}

/** The content fragment in which editors keep their version. */
export const CSPM_FRAGMENT = 4352

/**
 * Files count from 1 and the array from 0, so `cspmPictures[1]` is `2.png`. The host is read once,
 * when the module loads.
 */
export const cspmPictures = [1, 2].map((number) => `${config.hosts.staticUrl}/files/cspm/${number}.png`)

/**
 * Builds one entry of `levels` and derives the class from the number: "3" gives `lv3`. As a
 * `const` it has to stand above `cspmConfig`, which calls it while the module loads.
 */
const level = (badgeNum: string, name: string, rank: string, desc: string) => ({
  cls: `lv${badgeNum}`,
  badgeText: 'CSPM',
  badgeNum,
  name,
  rank,
  desc,
})

/** Stands in while the service gives none. */
export const cspmConfig: CspmConfig = {
  hero: {
    badge: '项目管理专业人员能力评价',
    titleEm: 'CSPM',
    titleSuffix: ' 证书增持',
    subTitle: '一次备考，两本证书',
    descLine1: '已持有项目管理类证书的学员，可以免考申请对应等级。',
    btnApply: '免考通道',
    btnQuery: '查询资格',
    certImg: cspmPictures[0],
    certIdx: 0,
  },
  sectionLevel: {
    num: '01',
    titlePre: '认识',
    titleEm: '三个等级',
    levels: [
      level('2', '项目管理专业人员', '入门', '能独立管理一般复杂程度的项目'),
      level('3', '中级项目管理专业人员', '中级', '能带领多个团队交付复杂项目'),
      level('4', '高级项目管理专业人员', '高级', '能管理项目群，建设组织级体系'),
    ],
  },
  sectionWhy: {
    num: '02',
    titlePre: '为什么',
    titleEm: '值得持有',
    items: [
      { icon: 'contact-filled', iconCls: 'icon-auth', title: '能力凭证', desc: '依据国家标准评价，证书可在线查验' },
      { icon: 'home', iconCls: 'icon-corp', title: '企业认可', desc: '选拔项目负责人时的参考依据' },
      { icon: 'arrow-up', iconCls: 'icon-bonus', title: '职业进阶', desc: '等级清晰，每一步成长都看得见' },
      { icon: 'loop', iconCls: 'icon-globe', title: '证书衔接', desc: '与国际通行的认证体系相互衔接' },
    ],
    certImg: cspmPictures[1],
    certCls: 'is-banner',
    certCaption: '证书样式仅供参考，以实际颁发为准',
    certIdx: 1,
  },
  sectionMethod: {
    num: '03',
    titlePre: '两种',
    titleEm: '取证方式',
    methodOne: {
      tag: '方式一',
      name: '凭已有证书增持',
      flag: '推荐',
      rec: true,
      maps: [
        { from: [{ t: '项目管理认证', b: true }, { t: '，且有五年经验' }], to: 'CSPM-3', toCls: 'to3' },
        { from: [{ t: '项目集管理认证', b: true }], to: 'CSPM-4', toCls: 'to4' },
        { from: [{ t: '项目管理或敏捷管理认证', b: true }], to: 'CSPM-2', toCls: 'to2' },
      ],
      note: [{ t: '原证书须在有效期内，' }, { t: '无需再次考试', b: true }, { t: '。' }],
    },
    methodTwo: {
      tag: '方式二',
      name: '参加培训与考试',
      conds: [
        { tag: 'CSPM-3', tagCls: 't3', text: [{ t: '从事项目管理工作' }, { t: '五年以上', b: true }] },
        { tag: 'CSPM-4', tagCls: 't4', text: [{ t: '从事项目管理工作' }, { t: '八年以上', b: true }] },
      ],
      note: [{ t: '完成规定学时后，参加统一组织的考试。' }],
    },
  },
  sectionFlow: {
    num: '04',
    titlePre: '申请只需',
    titleEm: '四步',
    steps: [
      { title: '资格评估', desc: '顾问根据您的证书和经历确认可申请的等级' },
      { title: '提交材料', desc: '身份证明、已有证书和项目经历表' },
      { title: '等待审核', desc: '评价机构核验材料，进度随时可查' },
      { title: '领取证书', desc: '先发电子证书，纸质证书邮寄到家' },
    ],
  },
  float: { consultText: '其他问题咨询', consultIcon: 'chat', applyText: '申请证书' },
  modal: {
    titleEm: '免考通道',
    titleSuffix: ' · 资格查询',
    tip: '长按识别顾问微信，免费评估增持资格',
    qrPlaceholder: '微信咨询\n二维码',
  },
}
