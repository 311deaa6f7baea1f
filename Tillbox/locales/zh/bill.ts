/*
 * Traditional Chinese bill texts: the shared ones and the wallet's own.
 */
import common from '#common/locales/zh/bill'
import type { Messages } from '../messages'

export default {
  ...common,
  gameId: '遊戲ID',
  gameDetail: '遊戲詳情',
  MyToken: '我的{token}',
  'Income and expenditure details': '收支明細',
  'Red envelope details': '紅包詳情',
  'View details': '查看詳情',
} satisfies Messages['bill']
