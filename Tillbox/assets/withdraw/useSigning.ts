import { reactive, shallowReactive } from 'vue'
import { askUser, isYes, tellUser, usePayment, withWalletTimeout, type Id } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { navTo } from '#shell/navigation'
import type { WithdrawSignData, WithdrawSubmitResult } from './requests'

/**
 * Whatever may end with the host signing a withdrawal bears this name, on every page: so there is only ever one. Android
 * hosts couldn't tell which of two they answer.
 */
export const WITHDRAWAL = 'withdrawal'

/** The orders that the host has signed. The server learns of it from the chain, some time later. */
const signed = shallowReactive(new Set<string>())
export const isSigned = (orderId: Id) => signed.has(String(orderId))

/** Has the host sign a withdrawal and send it to its chain, and tells whether it did. */
export async function signByHost(orderId: Id, data: WithdrawSignData): Promise<boolean> {
  const hasSigned = isYes(await host.ask('withdrawal', data))
  // However late it comes, a yes keeps the order from being signed again.
  if (hasSigned) signed.add(String(orderId))
  return hasSigned
}

/** The coin as the host wants to know it beside the signing data. */
interface SignedCoin {
  coinType: Id
  coinSymbol?: string
  coinSymbolUrl?: string
}

/** Until the user signs the order, nothing arrives. */
async function leadToSigning(orderId: Id, coinType: Id) {
  const message = t('withdraw.toSign')
  const wantsTo = await askUser({ message, no: t('Recharge.know'), yes: t('Recharge.seeOrder') })
  if (wantsTo) navTo(`/withdraw/detail/${coinType}`, { id: orderId })
}

const tellFiled = () => tellUser({ message: t('withdraw.SQCG'), button: t('Recharge.know') })

const orderOf = ({ withDrawSignVo, orderId }: WithdrawSubmitResult) => withDrawSignVo?.nonce ?? orderId ?? ''

/** What follows once the server has taken a withdrawal to a chain. `success` is for `TransSuccess`. */
export function useSigning() {
  const success = reactive({ visible: false, orderId: '', type: 0 as 0 | 1, amount: '' })
  const show = (orderId: Id, type: 0 | 1, amount: string) =>
    Object.assign(success, { visible: true, orderId: String(orderId), type, amount })

  const { run: sign } = usePayment({
    name: WITHDRAWAL,
    take: (filed: { orderId: Id; amount: string; toSign: WithdrawSignData & SignedCoin }) => filed,
    // A no is no refusal of the withdrawal: the order stands, and can still be signed.
    send: ({ orderId, toSign }) => withWalletTimeout(signByHost(orderId, toSign)),
    empty: null,
    tellLate: (hasSigned, { orderId, toSign }) => (hasSigned ? tellFiled() : leadToSigning(orderId, toSign.coinType)),
    done: (hasSigned, { order: { orderId, amount, toSign } }) =>
      hasSigned ? show(orderId, 0, amount) : void leadToSigning(orderId, toSign.coinType),
  })

  return {
    success,
    /** The host signs it now, or it waits for review. `amount` is what will arrive, with its unit. */
    handOver(result: WithdrawSubmitResult, amount: string, coin: SignedCoin) {
      const orderId = orderOf(result)
      if (!result.withDrawSignVo) return show(orderId, 1, amount)
      return sign({ orderId, amount, toSign: { ...result.withDrawSignVo, ...coin } })
    },
  }
}

/** For one who has left the page by the time that the server has taken the withdrawal. */
export function tellLate(result: WithdrawSubmitResult = {}, coinType: Id) {
  if (result.withDrawSignVo) return leadToSigning(orderOf(result), coinType)
  return tellFiled()
}
