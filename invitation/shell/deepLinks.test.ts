/*
 * Checks which page the host's arguments open, including a number sent as text and two flags at
 * once.
 */
import { expect, it } from 'vitest'
import type { PageArgs } from '#common/host/records'
import { findPage } from './deepLinks'

/**
 * A case without a path expects no page, as for a detail without an order id.
 */
const cases: [args: PageArgs, path?: string, query?: Record<string, string>][] = [
  [{ goJoinDetail: 1 }],
  [{ goJoinPage: 1, goOverview: 1 }, '/finance/join'],
  [{ goOverview: '1' }, '/finance/overview'],
  [{ goToBadge: 1 }, '/badge/index'],
  [{ goJoinDetail: 1, goJoinOrderId: 5 }, '/finance/orderDetail', { id: '5' }],
]

it.each(cases)('%j opens %s', async (args, path, query = {}) => {
  expect(await findPage(args)).toEqual(path && { path, query })
})
