/*
 * Traditional Chinese texts for an exchange. YE brings its own full-width colon, so none is added
 * after it.
 */
import type { Messages } from '../messages'

export default {
  ZXDH: '最小兌換數量{data}',
  YEBZ: '餘額不足',
  DH: '確認',
  MC: '從',
  YE: '餘額：',
  MAX: '最大',
  BUY: '到',
  CKJZ: '參考價值',
  DHBL: '兌換比例',
  ZXDHL: '最小兌換數量',
  JYJG: '交易結果',
  DDYTJ: '訂單生成中',
  ZZDD: '正在等待區塊確認',
  NKY: '您可以到訂單頁面查看詳情',
  QHQB: '切換錢包',
} satisfies Messages['exchangeBrix']
