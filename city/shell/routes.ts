import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

/** The host always names the page to open: there is no home page. */
export const routes: RouteRecordRaw[] = [
  // Cities
  { path: '/city', component: StandInPage },
  { path: '/city/apply', component: StandInPage },
  { path: '/city/apply/detail', component: StandInPage },
  { path: '/city/detail', component: StandInPage },
  { path: '/city/modify', component: StandInPage },
  { path: '/city/watch', component: StandInPage },
  { path: '/city/square', component: StandInPage },
  { path: '/city/follow', component: StandInPage },
  { path: '/media', component: StandInPage },
  { path: '/equity', component: StandInPage },
  { path: '/order', component: StandInPage },
  { path: '/order/detail', component: StandInPage },

  // group chats
  { path: '/groupChat', component: StandInPage },
  { path: '/groupAssociate', component: StandInPage },
  { path: '/upgrade/tip', component: StandInPage },
  { path: '/upgrade/detail', component: StandInPage },

  // tokens
  { path: '/currency', component: StandInPage },
  { path: '/token/guide', component: StandInPage },
  { path: '/token/apply', component: StandInPage },
  { path: '/token/linked/detail', component: StandInPage },
  { path: '/token/detail/:token', component: StandInPage },
]
