/*
 * Traditional Chinese texts for the assets; WD needs no closing space.
 */
import type { Messages } from '../messages'

export default {
  ZNZCGZ: '站內資產估值',
  ZCFB: '資產分佈',
  ZXDB: '選擇代幣',
  WD: '我的',
  DJBH: '凍結金額包含',
  CYBRIX: '參與BRIX賺取的收益',
  AND: '和',
  HBJL: '參與紅包接龍的收益',
  ZNZC: '站內資產',
} satisfies Messages['assets']
