import type { Id } from '#common'
import { host } from '#shell/host'
import { t, type Key } from '#shell/i18n'
import { goBack, navTo, router } from '#shell/navigation'
import type { QuotaRecord } from './requests'

/** What changes the fee-free quota, by `billType`: envelopes, a withdrawal, its return, earning, a stake. */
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

/** The cause in the list, which says what a withdrawal went out as. */
export const rowName = ({ billType, toCoinSymbol: coin }: QuotaRecord, coinType: number) =>
  billType === 2 && coin ? t('提现为{coin}使用', { coin }) : nameIn(inList, billType, coinType)

/** The cause on the record's own page. */
export const pageName = ({ billType }: QuotaRecord, coinType: number) => nameIn(onPage, billType, coinType)

function openStake(id: Id) {
  // After an upgrade, the order page shows the new order under the old one's address, to which Back would lead.
  const { path, query } = router.resolve(String(router.options.history.state.back))
  if (path === '/pledge/detail' && query.id === String(id)) goBack()
  else navTo('/pledge/detail', { id })
}

/** The way to the order that caused the change; nothing where there is none. */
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
