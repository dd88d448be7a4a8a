import type { Area } from '@/features/account/calls'

interface AreaNode extends Area {
  children: AreaNode[]
}

/** The districts of each city by province. Some cities have no districts, and some provinces no cities. */
const names: Record<string, Record<string, string>> = {
  '11 北京市': { '1101 市辖区': '110101 东城区 110102 西城区 110105 朝阳区 110106 丰台区 110108 海淀区' },
  '31 上海市': {
    '3101 市辖区': '310101 黄浦区 310104 徐汇区 310105 长宁区 310106 静安区 310110 杨浦区 310115 浦东新区',
  },
  '32 江苏省': {
    '3201 南京市': '320102 玄武区 320104 秦淮区 320106 鼓楼区 320115 江宁区',
    '3205 苏州市': '320505 虎丘区 320506 吴中区 320508 姑苏区 320583 昆山市',
  },
  '33 浙江省': {
    '3301 杭州市': '330102 上城区 330106 西湖区 330108 滨江区 330110 余杭区',
    '3302 宁波市': '330203 海曙区 330205 江北区 330212 鄞州区',
  },
  '42 湖北省': { '4201 武汉市': '420102 江岸区 420106 武昌区 420111 洪山区' },
  '44 广东省': {
    '4401 广州市': '440104 越秀区 440105 海珠区 440106 天河区 440113 番禺区',
    '4403 深圳市': '440303 罗湖区 440304 福田区 440305 南山区 440306 宝安区',
    '4419 东莞市': '',
  },
  '51 四川省': { '5101 成都市': '510104 锦江区 510105 青羊区 510107 武侯区 510116 双流区' },
  '61 陕西省': { '6101 西安市': '610102 新城区 610103 碑林区 610113 雁塔区' },
  '82 澳门特别行政区': {},
}

function node(text: string, children: AreaNode[] = []): AreaNode {
  const [code = '', name = ''] = text.split(' ')
  return { code, name, children }
}

export const areas: AreaNode[] = Object.entries(names).map(([province, cities]) =>
  node(
    province,
    Object.entries(cities).map(([city, districts]) =>
      node(
        city,
        (districts.match(/\d+ \S+/g) ?? []).map((district) => node(district)),
      ),
    ),
  ),
)

const find = (code: string, among = areas): AreaNode | undefined => {
  const found = among.find((area) => code.startsWith(area.code))
  return found?.code === code ? found : found && find(code, found.children)
}

/** What lies directly below an area; "0" is the whole country. */
export const areasBelow = (code: string) => (code === '0' ? areas : (find(code)?.children ?? []))

export const isArea = (code: string) => Boolean(find(code))
