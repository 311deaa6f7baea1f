/*
 * Malay bill texts: the shared ones and the wallet's own.
 */
import common from '#common/locales/ms/bill'
import type { Messages } from '../messages'

/**
 * In MyToken the token comes first, as in "BRIX saya".
 */
export default {
  ...common,
  gameId: 'ID permainan',
  gameDetail: 'Butiran permainan',
  MyToken: '{token} saya',
  'Income and expenditure details': 'Transaksi',
  'Red envelope details': 'Butiran angpau',
  'View details': 'Lihat butiran',
} satisfies Messages['bill']
