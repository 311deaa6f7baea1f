/*
 * English bill texts: the shared ones and the wallet's own.
 */
import common from '#common/locales/en/bill'

/**
 * Keys below the spread win over shared ones.
 */
export default {
  ...common,
  gameId: 'Game ID',
  gameDetail: 'Game details',
  MyToken: 'My {token}',
  'Income and expenditure details': 'Income and expenses',
  'Red envelope details': 'Red envelope details',
  'View details': 'View details',
}
