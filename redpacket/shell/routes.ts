import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

export const routes: RouteRecordRaw[] = [
  // red envelopes
  { path: '/', redirect: '/redEnvelope/handOut' },
  { path: '/redEnvelope/handOut', component: StandInPage },
  { path: '/redEnvelope/detail', component: StandInPage },
  { path: '/redEnvelope/record', component: StandInPage },
  { path: '/redEnvelope/claimDetail', component: StandInPage },
  { path: '/open', component: StandInPage },

  // chain envelopes and their game rooms
  { path: '/redEnvelope/handOut/jieLong', component: StandInPage },
  { path: '/gameRoom', component: StandInPage },
  { path: '/joinRoom', component: StandInPage },
  { path: '/jieLongRecord', component: StandInPage },

  // leaderboards
  { path: '/rankingList', redirect: '/ranking/2' },
  { path: '/ranking/:type', component: StandInPage },

  // lucky boxes
  { path: '/luckyBox/send', component: StandInPage },
  { path: '/luckyBox/detail', component: StandInPage },
  { path: '/luckyBox/userParticipateList', component: StandInPage },
  { path: '/luckyBox/userRewardList', component: StandInPage },
  { path: '/luckyBox/record', component: StandInPage },
  { path: '/luckyBox/myRecord', component: StandInPage },
  { path: '/luckyBox/allRecord', component: StandInPage },
]
