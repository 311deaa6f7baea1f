/**
 * English texts for an exchange, from the quantity to the pending order. ZXDH contains the minimum
 * as {data}, while ZXDHL is a bare label.
 */
export default {
  ZXDH: 'Minimum exchange quantity {data}',
  YEBZ: 'Insufficient balance',
  DH: 'Confirm',
  MC: 'From',
  YE: 'Balance:',
  MAX: 'Maximum',
  BUY: 'To',
  CKJZ: 'Reference value',
  DHBL: 'Exchange rate',
  ZXDHL: 'Minimum exchange quantity',
  JYJG: 'Transaction result',
  DDYTJ: 'Order generation in progress',
  ZZDD: 'Waiting for block confirmation',
  NKY: 'You can view the details on the order page',
  QHQB: 'Switch wallet'
}
