import type { Id } from '#common'
import { host } from '#shell/host'
import { t, type Key } from '#shell/i18n'
import { goBack, navTo, router } from '#shell/navigation'
import type { QuotaRecord } from './requests'

/**
 * Texts for what has changed the fee-free quota, by `billType`: 1 envelopes, 2 a withdrawal, 3 a failed withdrawal, 4
 * earning, 5 a stake.
 */
type Names = Partial<Record<number, Key>>

const inList: Names = {
  1: '兑换幸运信封获得',
  2: '提现',
  3: '提现失败退回',
  4: '理财赎回',
  5: '参与赚取BRIX',
}
const onPage: Names = { ...inList, 4: '参与赚取获得', 5: '额度记录' }

const nameIn = (names: Names, billType = 0, coinType: number) =>
  t((coinType === 1 && billType === 4 ? '参与赚取BRIX' : names[billType]) ?? '额度记录')

/** Returns the text for the cause in the list. For a withdrawal, it names the coin that was paid out. */
export const rowName = ({ billType, toCoinSymbol: coin }: QuotaRecord, coinType: number) =>
  billType === 2 && coin ? t('提现为{coin}使用', { coin }) : nameIn(inList, billType, coinType)

/** Returns the text for the cause on the record's own page. */
export const pageName = ({ billType }: QuotaRecord, coinType: number) => nameIn(onPage, billType, coinType)

function openStake(id: Id) {
  // If the previous page is the page of this stake, go back to it. Compare the id in its URL: after an upgrade, that page
  // shows the new stake, but going back would load the old one, whose id is still in the URL.
  const { path, query } = router.resolve(String(router.options.history.state.back))
  if (path === '/pledge/detail' && query.id === String(id)) goBack()
  else navTo('/pledge/detail', { id })
}

/** Returns a function that opens the order behind the change, or undefined if there is none. */
export function sourceOf({ billType, associationId: id }: QuotaRecord, coinType: number): (() => void) | undefined {
  if (!id) return undefined
  switch (billType) {
    case 2:
    case 3:
      return () => navTo(`/withdraw/detail/${coinType}`, { id })
    case 4:
      return () => host.tell('goUSDTFinanceOrder', String(id))
    case 5:
      return () => openStake(id)
  }
}

export const unitOf = (coinType: number) => (coinType === 1 ? 'Brix' : 'USDT')
