import type { Id } from '#common'
import { host } from '#shell/host'
import { t, type Key } from '#shell/i18n'
import { goBack, navTo, router } from '#shell/navigation'
import type { QuotaRecord } from './requests'

/**
 * The texts for the causes of a change in the fee-free quota, by `billType`:
 * 1 = exchanged envelopes, 2 = withdrawal, 3 = failed withdrawal, 4 = earning, 5 = stake.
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

/** Returns the name of the cause for the list of changes. For a withdrawal, it includes the coin that was paid out. */
export const rowName = ({ billType, toCoinSymbol: coin }: QuotaRecord, coinType: number) =>
  billType === 2 && coin ? t('提现为{coin}使用', { coin }) : nameIn(inList, billType, coinType)

/** Returns the name of the cause for the page of a single change. */
export const pageName = ({ billType }: QuotaRecord, coinType: number) => nameIn(onPage, billType, coinType)

function openStake(id: Id) {
  // Go back if the URL of the previous page has this stake's id. Only the URL counts, since going back loads the stake
  // in the URL. After an upgrade, this is the old stake, although the page has shown the new one.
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
