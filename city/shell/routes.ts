import type { RouteRecordRaw } from 'vue-router'

/** There is no home page: the host always names the page to open. */
export const routes: RouteRecordRaw[] = [
  // Cities
  { path: '/city', name: 'city', component: () => import('../cities/center/index.vue') },
  { path: '/city/apply', component: () => import('../cities/application/apply.vue') },
  { path: '/city/apply/detail', component: () => import('../cities/application/applyDetail.vue') },
  { path: '/city/detail', component: () => import('../cities/intro/detail.vue') },
  { path: '/city/modify', component: () => import('../cities/application/modify.vue') },
  { path: '/city/watch', component: () => import('../cities/followers/watchList.vue') },
  { path: '/city/square', component: () => import('../cities/square/index.vue') },
  { path: '/city/follow', component: () => import('../cities/center/followCity.vue') },
  { path: '/media', component: () => import('../cities/media/index.vue') },
  { path: '/equity', component: () => import('../cities/intro/equity.vue') },
  { path: '/order', component: () => import('../cities/orders/order.vue') },
  { path: '/order/detail', component: () => import('../cities/orders/detail.vue') },

  // group chats
  { path: '/groupChat', component: () => import('../cities/groups/groupChat.vue') },
  { path: '/groupAssociate', component: () => import('../cities/groups/groupAssociate.vue') },
  { path: '/upgrade/tip', component: () => import('../cities/announcement/tipView.vue') },
  { path: '/upgrade/detail', component: () => import('../cities/upgrade/detail.vue') },

  // tokens
  { path: '/currency', component: () => import('../cities/token/records/currency.vue') },
  { path: '/token/guide', component: () => import('../cities/token/wizard/guide.vue') },
  { path: '/token/apply', component: () => import('../cities/token/wizard/applyToken.vue') },
  { path: '/token/linked/detail', component: () => import('../cities/token/records/tokenDetail.vue') },
  { path: '/token/detail/:token', component: () => import('../cities/token/records/applyDetail.vue') },
]
