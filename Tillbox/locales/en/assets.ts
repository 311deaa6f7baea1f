/**
 * English texts for the asset valuation and for what the frozen amount includes.
 */
export default {
  ZNZCGZ: 'In-site Asset Valuation',
  ZCFB: 'Asset Distribution',
  ZXDB: 'Token Selection',
  WD: 'My',
  DJBH: 'Frozen Amount Includes',
  CYBRIX: 'Earned from Engagement in BRIX',
  AND: 'and',
  HBJL: 'Earned from Participating in the Lucky box chain',
  ZNZC: 'In-site Asset',
}
