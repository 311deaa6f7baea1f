/*
 * Maps the paths of the wallet to their pages. The page components are given as functions that
 * import them, so a page's code is fetched when the function is called and not together with this
 * table. The start code passes the same table to `preloadPage`, which lets the first page load
 * before the app has asked for it. The records have no names, so links to them are made by path,
 * and changing a path breaks the links that use it.
 */
import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

/**
 * The router ranks records by how specific they are, not by their order here. `/withdraw/quota`
 * fits both `/withdraw/quota/:coinType?` and `/withdraw/:coinType`, and the fixed word wins over
 * the parameter. A new fixed path under `/withdraw/` therefore takes that word away from
 * `:coinType`. Parameters arrive as text: `/bill/detail/2` gives the string "2", which a page must
 * convert before it compares it with a numeric coin type. There is no catch-all record, so an
 * unknown path matches nothing in this table.
 */
export const routes: RouteRecordRaw[] = [
  // assets and money movement
  { path: '/', component: () => import('../assets/home/assetPage.vue') },
  { path: '/pageCheckotCoin', component: () => import('../assets/coinPick/index.vue') },
  {
    path: '/asset/detail',
    // The import path has to be written out as a literal, because the bundler reads it to split
    // the page into its own chunk. If the chunk can't be loaded, the navigation fails. Once it is
    // loaded, the router keeps the component and doesn't call the function again.
    component: () => import('../assets/coin/assetDetail.vue'),
    // The coin type comes from the query, not from the path. `?coinType=2` gives the number 2. A
    // missing or non-numeric value gives NaN, and a repeated one becomes a list, which gives NaN
    // as well; `||` turns these into undefined. A coin type of 0 also becomes undefined, so this
    // page can't be opened for it by number.
    props: ({ query }) => ({ coinType: Number(query.coinType) || undefined }),
  },
  { path: '/asset/release', component: () => import('../assets/release/ReleaseList.vue') },
  { path: '/asset/release/detail', component: () => import('../assets/release/WDRecord.vue') },
  { path: '/token/:tokenSymbol', component: () => import('../assets/coin/TokenDetail.vue'), props: true },
  { path: '/brixDetails', component: () => import('../assets/coin/BrixDetails.vue') },
  { path: '/bill/detail/:coinType', component: () => import('../assets/bills/detail.vue') },
  { path: '/bill/active/:coinType', component: () => import('../assets/bills/activeRedemption.vue') },
  { path: '/Recharge/:coinType', component: () => import('../assets/recharge/index.vue') },
  { path: '/rechargeQR', component: () => import('../assets/recharge/rechargeWitnQR.vue') },
  { path: '/withdraw/quota/:coinType?', component: () => import('../assets/quota/WDRecord.vue') },
  { path: '/withdraw/quotaDetail/:coinType', component: () => import('../assets/quota/quotaDetail.vue') },
  { path: '/withdraw/detail/:coinType', component: () => import('../assets/withdraw/detail.vue') },
  { path: '/withdraw/record/:coinType', component: () => import('../assets/withdraw/WDRecord.vue') },
  { path: '/withdraw/:coinType', component: () => import('../assets/withdraw/index.vue') },
  { path: '/frozen/detail', component: () => import('../assets/frozen/frozenDetail.vue') },
  { path: '/frozen/record', component: () => import('../assets/frozen/frozenBillList.vue') },
  { path: '/exchange/detail', component: () => import('../assets/coin/detail.vue') },

  // identity and remittance
  { path: '/IdentityEntry/Input', component: () => import('../assets/identity/Input.vue') },
  { path: '/IdentityEntry/info', component: () => import('../assets/identity/info.vue') },
  { path: '/IdentityEntry/addWitFun', component: () => import('../assets/identity/addWitFun.vue') },
  { path: '/remittance', component: () => import('../assets/remittance/index.vue') },
  { path: '/remittance/detail', component: () => import('../assets/remittance/detail.vue') },
  { path: '/remittance/record', component: () => import('../assets/remittance/record.vue') },
  { path: '/remittance/appeal', component: () => import('../assets/appeal/index.vue') },
  { path: '/appeal/detail', component: () => import('../assets/appeal/detail.vue') },

  // Brix: exchange, engagement, dividends
  { path: '/exchange', component: () => import('../brix/exchange/exchange.vue') },
  { path: '/exchange/record', component: () => import('../brix/exchange/record.vue') },
  { path: '/engagement/join', component: () => import('../brix/join/index.vue') },
  { path: '/engagement/overview', component: () => import('../brix/overview/index.vue') },
  { path: '/engagement/level/:level', component: () => import('../brix/overview/level.vue') },
  { path: '/pledge/detail', component: () => import('../brix/order/detail.vue') },
  { path: '/pledge/record', component: () => import('../brix/records/pledgeRecords.vue') },
  { path: '/finance', component: () => import('../brix/finance/finance.vue') },
  { path: '/record', component: () => import('../brix/dividends/record.vue') },
  { path: '/record/detail', component: () => import('../brix/dividends/recordDetail.vue') },
  { path: '/redemption/records/detail', component: () => import('../brix/dividends/redemptionRecordsDetail.vue') },
  { path: '/invite', component: () => import('../brix/invite/index.vue') },
  { path: '/invite/award', component: () => import('../brix/invite/awardRecord.vue') },

  // creators and anchors
  { path: '/creationCenter', component: () => import('../creation/home/creationCenter.vue') },
  { path: '/creationCenter/top', component: () => import('../creation/top/top.vue') },
  { path: '/creationCenter/rule', component: () => import('../creation/levels/rule.vue') },
  { path: '/creationCenter/income', component: () => import('../creation/income/income.vue') },
  { path: '/creationCenter/incomeDetail', component: () => import('../creation/income/incomeDetail.vue') },
  {
    path: '/creationCenter/connectionIncomeDetail',
    // The path has no parameter, so it doesn't say which entry is meant. A link has to pass that
    // another way, such as in the query.
    component: () => import('../creation/income/connectionIncomeDetail.vue'),
  },
  { path: '/creationCenter/exchange', component: () => import('../creation/exchange/creationCenterExchange.vue') },
  { path: '/creationCenter/exchangeRecord', component: () => import('../creation/exchange/exchangeRecord.vue') },
  {
    path: '/creationCenter/exchangeRecordDetail',
    // A record must match the whole path, so `/creationCenter/exchangeRecord` doesn't catch this
    // longer path that begins with the same text.
    component: () => import('../creation/exchange/exchangeRecordDetail.vue'),
  },
  { path: '/creationCenter/giftRecord', component: () => import('../creation/gifts/giftRecord.vue') },
  { path: '/creationCenter/giftRecordDetail', component: () => import('../creation/gifts/giftRecordDetail.vue') },
  { path: '/creationCenter/anchor', component: () => import('../creation/anchor/anchor.vue') },
  { path: '/creationCenter/anchorDetail', component: () => import('../creation/anchor/anchorDetail.vue') },
  { path: '/creationCenter/anchorHistory', component: () => import('../creation/anchor/anchorHistory.vue') },
  { path: '/mcn/contractCenter', component: () => import('../creation/contracts/contractCenter.vue') },
  { path: '/mcn/contractDetail', component: () => import('../creation/contracts/contractDetail.vue') },
  { path: '/announcement/detail', component: () => import('../creation/reading/announcement/detail.vue') },
  { path: '/column/detail', component: () => import('../creation/reading/column/detail.vue') },
]
