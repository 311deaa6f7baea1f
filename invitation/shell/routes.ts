import type { RouteRecordRaw } from 'vue-router'

const StandInPage = () => import('#common/pages/StandInPage.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/invite' },

  // invitations, rebates, partners
  {
    path: '/invite',
    redirect: '/invite/invite',
    component: () => import('../invites/inviteTabs.vue'),
    children: [
      { path: '/invite/invite', component: StandInPage },
      { path: '/invite/record', component: StandInPage },
      { path: '/invite/reward', component: StandInPage },
      { path: '/invite/partner', component: StandInPage },
    ],
  },
  { path: '/invite/top', component: StandInPage },
  { path: '/userSearchPage', component: StandInPage },
  { path: '/inviteDetail', component: StandInPage },
  { path: '/rebateSearchPage', component: StandInPage },
  { path: '/rewardDetail', component: StandInPage },

  // badges
  { path: '/badge/index', component: StandInPage },
  { path: '/badge/manage', component: StandInPage },
  { path: '/badge/detail', component: StandInPage },
  { path: '/badge/welfare', component: StandInPage },

  // meeting membership
  { path: '/member/open', component: StandInPage },
  { path: '/member/record', component: StandInPage },
  { path: '/member/order/detail', component: StandInPage },

  // fixed-term earning
  { path: '/finance/overview', component: StandInPage },
  { path: '/finance/join', component: StandInPage },
  { path: '/finance/joinSuccess', component: StandInPage },
  { path: '/finance/chooseRecord', component: StandInPage },
  { path: '/finance/orderDetail', component: StandInPage },
  { path: '/finance/advanceOrderDetail', component: StandInPage },
  { path: '/finance/redeemDetail', component: StandInPage },
  { path: '/finance/redeemSuccess', component: StandInPage },
  { path: '/finance/allRecord', component: StandInPage },
]
