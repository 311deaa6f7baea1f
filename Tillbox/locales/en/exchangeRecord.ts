/**
 * English texts for the exchange history and an order's status, times, address, hash and fee.
 */
export default {
  DH: 'Bridge',
  DHLS: 'Exchange History',
  DDZT: 'Order Status',
  JXZ: 'In Progress',
  YWC: 'Completed',
  SB: 'Failed',
  MC: 'From',
  MR: 'To',
  JYSJ: 'Transaction Time',
  DDLX: 'Order Type',
  CJSJ: 'Creation Time',
  FKDZ: 'Payment Address',
  JYHX: 'Transaction Hash',
  COPY: 'Copy',
  WL: 'Network',
  KGF: 'Miner Fee'
}
