/*
 * Maps addresses to pages, each imported only when it is needed.
 */
import type { RouteRecordRaw } from 'vue-router'

/**
 * `useOrder` compares the route's name with `takingOrder` before it reads the id, so that name
 * must stay the same in both places.
 */
export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/home' },
  { path: '/home', name: 'home', component: () => import('../orders/market/home.vue') },
  { path: '/info', name: 'info', component: () => import('../orders/info/info.vue') },
  { path: '/takingOrder', name: 'takingOrder', component: () => import('../orders/taking/index.vue') },
  { path: '/postOrder/:orderType', name: 'postOrder', component: () => import('../orders/post/index.vue') },
  { path: '/order/index', name: 'order', component: () => import('../orders/centre/order.vue') },
  { path: '/tradeInfo', name: 'tradeInfo', component: () => import('../orders/centre/tradeInfo.vue') },
]
