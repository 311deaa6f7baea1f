/*
 * Builds the request functions for stakes, their levels and the earning totals. The type arguments
 * name the answer and, where a call needs one, the body. Joining, re-investing and upgrading
 * answer with an order's id, which `pledge_detail` and `pledge_issue_record` take to load that
 * order and its payouts.
 */
import { alwaysList, type Id, type PageQuery, type PageResult } from '#common'
import { get, post } from '#shell/server'
import type {
  EarnTotals,
  NewPledge,
  PledgeChange,
  PledgeConfig,
  PledgeCurrent,
  PledgeIssueRecord,
  PledgeLevelConfig,
  PledgeLevelInfo,
  PledgeOrder,
  PledgeRule,
} from './records'

export { brixPledgeRewardCount } from '../../assets/requests'

/**
 * Both filters are optional. `pledgeStatus` can hold several values of `PledgeStatus`, such as
 * `[0, 1]` for running and matured orders.
 */
export interface PledgeQuery extends PageQuery {
  pledgeType?: number
  pledgeStatus?: number[]
}

export const pledge_config = post<PledgeConfig>('/brix/pledge/config')
export const pledge_join = post<Id, NewPledge>('/brix/pledge/')
export const pledge_current = post<PledgeCurrent>('/brix/pledge/current')
export const pledge_rule = post<PledgeRule>('/brix/pledge/rule')
export const pledge_detail = post<PledgeOrder, { id: Id }>('/brix/pledge/detail')
export const pledge_record = post<PageResult<PledgeOrder>, PledgeQuery>('/brix/pledge/record')
/**
 * Pages through the payouts of a single order, so the body needs its `id` next to the page.
 */
export const pledge_issue_record = post<PageResult<PledgeIssueRecord>, PageQuery & { id: Id }>(
  '/brix/pledge/issue/record',
)
export const pledge_redeem = post<unknown, { id: Id }>('/brix/pledge/redeem')
/** Re-invests a matured order. Resolves to the id of the new order. */
export const pledge_rerun = post<Id, PledgeChange>('/brix/pledge/rerun')
/** Upgrades a running order. Resolves to the id of the new order. */
export const pledge_upgrade = post<Id, PledgeChange>('/brix/pledge/upgrade')
export const pledge_brix_level_info = get<PledgeLevelInfo>('/brix/pledge/level/info')
export const pledge_level_config = alwaysList(get<PledgeLevelConfig[]>('/brix/pledge/level/config/list'))
export const financeStatistics = get<EarnTotals>('/finance/statistics')
