import { listed, recordOf, resultOf, rowsOf, type Id, type PageQuery, type PageResult } from '#common'
import { get, post } from '#shell/server'
import { PledgeStatus } from './records'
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

export interface PledgeQuery extends PageQuery {
  pledgeType?: number
  pledgeStatus?: number[]
}

/** So long after it has ended an order, in milliseconds, the server may still tell what was before. */
const READ_LAG = 10_000

/** What orders have lately become, by their id. */
const endings = new Map<string, Partial<PledgeOrder>>()

function noteEnding(id: Id, ending: Partial<PledgeOrder>) {
  endings.set(String(id), ending)
  setTimeout(() => endings.delete(String(id)), READ_LAG)
}

/** An older read doesn't offer once more what has been redeemed, re-invested or upgraded. */
const asEnded = (order: PledgeOrder): PledgeOrder =>
  Number(order.pledgeStatus) <= PledgeStatus.matured ? { ...order, ...endings.get(String(order.id)) } : order

/** For a request that moves an order into a new one, and answers with the id of that. */
function moving(path: string, endingOf: (newId: Id | undefined) => Partial<PledgeOrder>) {
  const move = post<Id, PledgeChange>(path)
  return async (change: PledgeChange) => {
    const newId = await resultOf(move(change))
    noteEnding(change.recordId, { ...endingOf(newId), updateAt: undefined })
    return newId
  }
}

const readOrder = post<PledgeOrder, { id: Id }>('/brix/pledge/detail')
const readOrders = post<PageResult<PledgeOrder>, PledgeQuery>('/brix/pledge/record')
const redeem = post<unknown, { id: Id }>('/brix/pledge/redeem')

export const pledge_config = post<PledgeConfig>('/brix/pledge/config')
export const pledge_join = post<Id, NewPledge>('/brix/pledge/')
export const pledge_current = post<PledgeCurrent>('/brix/pledge/current')
export const pledge_rule = post<PledgeRule>('/brix/pledge/rule')
export const pledge_detail = (body: { id: Id }) => recordOf(readOrder(body)).then((order) => order && asEnded(order))
export const pledge_record = async (query: PledgeQuery) => ({ list: (await rowsOf(readOrders(query))).map(asEnded) })
export const pledge_issue_record = post<PageResult<PledgeIssueRecord>, PageQuery & { id: Id }>(
  '/brix/pledge/issue/record',
)
export async function pledge_redeem({ id }: { id: Id }) {
  await resultOf(redeem({ id }))
  noteEnding(id, { pledgeStatus: PledgeStatus.redeeming })
}
export const pledge_rerun = moving('/brix/pledge/rerun', (rerunId) => ({
  pledgeStatus: PledgeStatus.reinvested,
  rerunId,
}))
export const pledge_upgrade = moving('/brix/pledge/upgrade', (upgradeId) => ({
  pledgeStatus: PledgeStatus.upgraded,
  upgradeId,
}))
export const pledge_brix_level_info = get<PledgeLevelInfo>('/brix/pledge/level/info')
export const pledge_level_config = listed(get<PledgeLevelConfig[]>('/brix/pledge/level/config/list'))
export const financeStatistics = get<EarnTotals>('/finance/statistics')
