import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

export const routes: RouteRecordRaw[] = [
  // lucky square
  { path: '/', redirect: '/home' },
  { path: '/home', component: StandInPage },

  // ticket lottery
  { path: '/lottery-service', component: StandInPage },
  { path: '/lottery-detail', component: StandInPage },
  { path: '/claim-detail', component: StandInPage },
  {
    path: '/my-lottery',
    component: StandInPage,
    redirect: '/my-lottery/participate',
    children: [
      { path: 'participate', component: StandInPage },
      { path: 'winning', component: StandInPage },
      { path: 'exchange', component: StandInPage },
    ],
  },
  { path: '/my-donation', component: StandInPage },
  { path: '/donation-detail', component: StandInPage },

  // gacha and envelope raffle
  { path: '/gacha', component: StandInPage },
  {
    path: '/gacha-record',
    component: StandInPage,
    redirect: '/gacha-record/frequency',
    children: [
      { path: 'frequency', component: StandInPage },
      { path: 'winning', component: StandInPage },
    ],
  },
  { path: '/gacha-winning-detail', component: StandInPage },
  { path: '/envelope', component: StandInPage },
  { path: '/envelope/detail', component: StandInPage },
  { path: '/envelope/record', component: StandInPage },

  // lucky value and its rankings
  {
    path: '/lucky',
    component: StandInPage,
    redirect: '/lucky/get',
    children: [
      { path: 'get', component: StandInPage },
      { path: 'use', component: StandInPage },
    ],
  },
  {
    path: '/lucky-record',
    component: StandInPage,
    redirect: '/lucky-record/get',
    children: [
      { path: 'get', component: StandInPage },
      { path: 'use', component: StandInPage },
    ],
  },
  { path: '/rank', component: StandInPage },
  { path: '/rank/mine', component: StandInPage },

  // lucky envelopes
  { path: '/exchange-lucky-yaro', component: StandInPage },
  { path: '/exchange-lucky-yaro/record', component: StandInPage },
  { path: '/exchange-lucky-yaro/detail', component: StandInPage },

  // lucky3
  { path: '/lucky3/home', component: () => import('../lucky3/home/Lucky3Home.vue') },
  { path: '/lucky3/:type', component: () => import('../lucky3/bet/Lucky3BetPage.vue'), props: true },
  {
    path: '/lucky3/joinDetail/:type',
    component: () => import('../lucky3/records/joinDetail.vue'),
    props: ({ params, query }) => ({ type: params.type, id: String(query.id ?? '') }),
  },
  {
    path: '/lucky3/winDetail',
    component: () => import('../lucky3/records/winDetail.vue'),
    props: ({ query }) => ({ period: String(query.period ?? '') }),
  },
  {
    path: '/lucky3/mine/:type',
    component: () => import('../lucky3/records/Lucky3Record.vue'),
    props: ({ params, query }) => ({ type: params.type, tabType: String(query.tabType ?? 0) }),
  },
  { path: '/lucky3/pastIssue', component: () => import('../lucky3/records/pastIssue.vue') },
]
