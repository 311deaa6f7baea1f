import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  // red envelopes
  { path: '/', redirect: '/redEnvelope/handOut' },
  { path: '/redEnvelope/handOut', component: () => import('../envelopes/send/handOut.vue') },
  { path: '/redEnvelope/detail', component: () => import('../envelopes/claim/detail.vue') },
  { path: '/redEnvelope/record', component: () => import('../envelopes/records/redEnvelope.vue') },
  { path: '/redEnvelope/claimDetail', component: () => import('../envelopes/claim/claimDetail.vue') },
  { path: '/open', component: () => import('../envelopes/claim/open.vue') },

  // chain envelopes and their game rooms
  { path: '/redEnvelope/handOut/jieLong', component: () => import('../gamerooms/create/handOutJieLong.vue') },
  { path: '/gameRoom', component: () => import('../gamerooms/room/index.vue') },
  { path: '/joinRoom', component: () => import('../gamerooms/join/joinRoom.vue') },
  { path: '/jieLongRecord', component: () => import('../gamerooms/records/redEnvelope.vue') },

  // leaderboards
  { path: '/rankingList', name: 'rankingList', redirect: '/ranking/2' },
  { path: '/ranking/:type', name: 'ranking', component: () => import('../gamerooms/ranking/Ranking.vue') },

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
