import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/home' },
  { path: '/home', component: StandInPage },
  { path: '/info', component: StandInPage },
  { path: '/takingOrder', component: StandInPage },
  { path: '/postOrder/:orderType', component: StandInPage },
  { path: '/order/index', component: StandInPage },
  { path: '/tradeInfo', component: StandInPage },
]
