/*
 * Maps the URL paths of this page set to Vue components, which a dynamic import loads when their
 * route is visited. The root leads to /invite, which leads on to /invite/invite, so opening the
 * bare address ends on the first invitation tab. The four tab pages are nested in a shared parent;
 * the other pages stand on their own, even /invite/top, whose path looks like that of a tab.
 */
import type { RouteRecordRaw } from 'vue-router'

/**
 * No path has a parameter, so a page such as /inviteDetail finds nothing in `route.params` and
 * must get its id in another way.
 */
export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/invite' },

  // invitations, rebates, partners
  {
    path: '/invite',
    redirect: '/invite/invite',
    children: [
      { path: '/invite/invite', component: () => import('../invites/invite/invite.vue') },
      { path: '/invite/record', component: () => import('../invites/invitees/record.vue') },
      { path: '/invite/reward', component: () => import('../invites/rebates/reward.vue') },
      { path: '/invite/partner', component: () => import('../invites/partner/partner.vue') },
    ],
    // The four children render inside this component, so it stays mounted while the user switches
    // between them. The redirect applies to the bare /invite alone. The child paths begin with a
    // slash, so the router takes them as absolute and does not put the parent's path in front.
    component: () => import('../invites/invite/inviteTabs.vue'),
  },
  { path: '/invite/top', component: () => import('../invites/ranking/top.vue') },
  { path: '/userSearchPage', component: () => import('../invites/invitees/userSearchPage.vue') },
  { path: '/inviteDetail', component: () => import('../invites/invitees/inviteDetail.vue') },
  { path: '/rebateSearchPage', component: () => import('../invites/rebates/rebateSearchPage.vue') },
  { path: '/rewardDetail', component: () => import('../invites/rebates/rewardDetail.vue') },

  // badges
  { path: '/badge/index', component: () => import('../invites/badges/badge.vue') },
  { path: '/badge/manage', component: () => import('../invites/badges/manage.vue') },
  { path: '/badge/detail', component: () => import('../invites/badges/detail.vue') },
  { path: '/badge/welfare', component: () => import('../invites/badges/welfare.vue') },

  // meeting membership
  { path: '/member/open', component: () => import('../membership/meetings/open.vue') },
  { path: '/member/record', component: () => import('../membership/meetings/record.vue') },
  { path: '/member/order/detail', component: () => import('../membership/meetings/orderDetail.vue') },

  // fixed-term earning
  { path: '/finance/overview', component: () => import('../membership/earning/deposits/overview.vue') },
  { path: '/finance/allRecord', component: () => import('../membership/earning/deposits/allRecord.vue') },
  { path: '/finance/orderDetail', component: () => import('../membership/earning/deposits/orderDetail.vue') },
  {
    path: '/finance/advanceOrderDetail',
    component: () => import('../membership/earning/deposits/advanceOrderDetail.vue'),
  },
  { path: '/finance/join', component: () => import('../membership/earning/join/join.vue') },
  { path: '/finance/joinSuccess', component: () => import('../membership/earning/join/joinSuccess.vue') },
  { path: '/finance/chooseRecord', component: () => import('../membership/earning/redemption/chooseRecord.vue') },
  { path: '/finance/redeemDetail', component: () => import('../membership/earning/redemption/redeemDetail.vue') },
  { path: '/finance/redeemSuccess', component: () => import('../membership/earning/redemption/redeemSuccess.vue') },
]
