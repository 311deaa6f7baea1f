/*
 * Maps each path to a page whose code loads on demand. `main.ts` passes this list to `preloadPage`
 * together with the deep links, so that the first page can start to load before the app is there.
 * The paths in `deepLinks.ts` must therefore exist here too. `tabbed` expands one page into a
 * redirect and a route per tab, which share their `meta.page`.
 */
import type { RouteComponent, RouteRecordRaw } from 'vue-router'

/** Routes for a page with one path per tab. Changing tabs keeps the page. The path without a tab leads to the first one. */
const tabbed = (path: string, tabs: string[], component: () => Promise<RouteComponent>): RouteRecordRaw[] => [
  { path, redirect: `${path}/${tabs[0]}` },
  ...tabs.map((tab) => ({ path: `${path}/${tab}`, component, meta: { page: path } })),
]

/**
 * The router ranks a fixed segment above a parameter, whatever the order here. So `/lucky3/home`
 * and `/lucky3/pastIssue` are not taken for a `:type` of `/lucky3/:type`, and that route doesn't
 * match longer paths such as `/lucky3/joinDetail/2`.
 */
export const routes: RouteRecordRaw[] = [
  // home page
  { path: '/', redirect: '/home' },
  { path: '/home', component: () => import('../square/hub/home.vue') },

  // ticket lottery
  { path: '/lottery-service', component: () => import('../square/draws/LotteryService.vue') },
  { path: '/lottery-detail', component: () => import('../square/draws/LotteryDetail.vue') },
  { path: '/claim-detail', component: () => import('../square/tickets/ClaimDetail.vue') },
  ...tabbed('/my-lottery', ['participate', 'winning', 'exchange'], () => import('../square/tickets/MyLottery.vue')),
  { path: '/my-donation', component: () => import('../square/boosts/MyDonation.vue') },
  { path: '/donation-detail', component: () => import('../square/boosts/DonationDetail.vue') },

  // gacha and envelope raffle
  { path: '/gacha', component: () => import('../square/gacha/Gacha.vue') },
  ...tabbed('/gacha-record', ['frequency', 'winning'], () => import('../square/gacha/GachaRecord.vue')),
  { path: '/gacha-winning-detail', component: () => import('../square/gacha/GachaWinningDetail.vue') },
  { path: '/envelope', component: () => import('../square/raffle/Raffle.vue') },
  { path: '/envelope/detail', component: () => import('../square/raffle/EnvelopeDetail.vue') },
  { path: '/envelope/record', component: () => import('../square/raffle/EnvelopeRecord.vue') },

  // lucky value and its rankings
  ...tabbed('/lucky', ['get', 'use'], () => import('../square/luck/LuckyValuePage.vue')),
  ...tabbed('/lucky-record', ['get', 'use'], () => import('../square/luck/MyLuckyValuePage.vue')),
  { path: '/rank', component: () => import('../square/ranks/RankPage.vue') },
  { path: '/rank/mine', component: () => import('../square/ranks/RankRecordPage.vue') },

  // lucky envelopes
  { path: '/exchange-lucky-yaro', component: () => import('../square/exchange/ExchangePage.vue') },
  { path: '/exchange-lucky-yaro/record', component: () => import('../square/exchange/BillRecord.vue') },
  { path: '/exchange-lucky-yaro/detail', component: () => import('../square/exchange/BillDetail.vue') },

  // lucky3
  { path: '/lucky3/home', component: () => import('../lucky3/home/Lucky3Home.vue') },
  { path: '/lucky3/:type', component: () => import('../lucky3/bet/Lucky3BetPage.vue'), props: true },
  {
    path: '/lucky3/joinDetail/:type',
    component: () => import('../lucky3/records/joinDetail.vue'),
    // `/lucky3/joinDetail/2?id=5` gives the type "2" and the id "5". Without the fallback, a
    // missing id would reach the page as the text "undefined".
    props: ({ params, query }) => ({ type: params.type, id: String(query.id ?? '') }),
  },
  {
    path: '/lucky3/winDetail',
    component: () => import('../lucky3/records/winDetail.vue'),
    // The deep link passes a period such as `2034#18`. The router encodes the `#` in a query, so
    // it doesn't start the hash of the URL. A missing period becomes an empty string.
    props: ({ query }) => ({ period: String(query.period ?? '') }),
  },
  {
    path: '/lucky3/mine/:type',
    component: () => import('../lucky3/records/Lucky3Record.vue'),
    // Query values arrive as text, so the number 1 in the deep link becomes "1" here. Without a
    // `tabType`, the page gets "0".
    props: ({ params, query }) => ({ type: params.type, tabType: String(query.tabType ?? 0) }),
  },
  { path: '/lucky3/pastIssue', component: () => import('../lucky3/records/pastIssue.vue') },
]
