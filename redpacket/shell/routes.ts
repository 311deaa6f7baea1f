import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

export const routes: RouteRecordRaw[] = [
  // red envelopes
  { path: '/', redirect: '/redEnvelope/handOut' },
  { path: '/redEnvelope/handOut', component: () => import('../envelopes/send/handOut.vue') },
  { path: '/redEnvelope/detail', component: () => import('../envelopes/claim/detail.vue') },
  { path: '/redEnvelope/record', component: () => import('../envelopes/records/redEnvelope.vue') },
  { path: '/redEnvelope/claimDetail', component: () => import('../envelopes/claim/claimDetail.vue') },
  { path: '/open', component: () => import('../envelopes/claim/open.vue') },

  // chain envelopes and their game rooms
  { path: '/redEnvelope/handOut/jieLong', component: StandInPage },
  { path: '/gameRoom', component: StandInPage },
  { path: '/joinRoom', component: StandInPage },
  { path: '/jieLongRecord', component: StandInPage },

  // leaderboards
  { path: '/rankingList', redirect: '/ranking/2' },
  { path: '/ranking/:type', component: StandInPage },

  // lucky boxes
  { path: '/luckyBox/send', component: () => import('../envelopes/luckyBox/send/index.vue') },
  { path: '/luckyBox/detail', component: () => import('../envelopes/luckyBox/detail/index.vue') },
  {
    path: '/luckyBox/userParticipateList',
    component: () => import('../envelopes/luckyBox/entries/userParticipateList.vue'),
  },
  { path: '/luckyBox/userRewardList', component: () => import('../envelopes/luckyBox/entries/userRewardList.vue') },
  { path: '/luckyBox/record', component: () => import('../envelopes/luckyBox/lists/LuckyBoxRecordPage.vue') },
  { path: '/luckyBox/myRecord', component: () => import('../envelopes/luckyBox/lists/myRecord.vue') },
  { path: '/luckyBox/allRecord', component: () => import('../envelopes/luckyBox/lists/allRecord.vue') },
]
