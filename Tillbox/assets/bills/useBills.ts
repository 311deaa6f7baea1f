import { ref } from 'vue'
import { followPayments, rowsOf, usePagedList } from '#common'
import { brixBillPage, newTokenBillPage, usdtBillPage, type Bill, type BillQuery, type Direction } from './requests'

/** The filters of a list of bills. Their text keys are `bill.<filter>`. */
export const billFilters = ['all', 'income', 'consume'] as const
export type BillFilter = (typeof billFilters)[number]

const directions: Record<BillFilter, Direction | undefined> = { all: undefined, income: 1, consume: 0 }

function billPage(coin: number, query: BillQuery) {
  if (coin === 1) return brixBillPage(query)
  return coin === 2 ? usdtBillPage(query) : newTokenBillPage({ ...query, coin })
}

/** Loads the bills of a coin, filtered by direction. */
export function useBills(coinType: () => number) {
  const filter = ref<BillFilter>('all')
  const bills = usePagedList<Bill>({
    load: (page) => rowsOf(billPage(coinType(), { ...page, operationType: directions[filter.value] })),
  })
  followPayments(bills)
  return { filter, bills }
}
