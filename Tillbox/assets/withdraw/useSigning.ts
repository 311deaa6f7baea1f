import { reactive, shallowReactive } from 'vue'
import { askUser, isYes, tellUser, usePayment, withWalletTimeout, type Id } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { navTo } from '#shell/navigation'
import type { WithdrawSignData, WithdrawSubmitResult } from './requests'

/**
 * The name of all payments in which the host may sign a withdrawal. Payments with the same name never run at the same
 * time. This is necessary because Android hosts don't say which of two requests they answer.
 */
export const WITHDRAWAL = 'withdrawal'

/** The ids of the orders that the host has signed. The server learns of a signature from the chain, some time later. */
const signed = shallowReactive(new Set<string>())
export const isSigned = (orderId: Id) => signed.has(String(orderId))

/** Asks the host to sign a withdrawal and send it to its chain. Resolves to whether the host has done so. */
export async function signByHost(orderId: Id, data: WithdrawSignData): Promise<boolean> {
  const hasSigned = isYes(await host.ask('withdrawal', data))
  // Even a very late answer counts: the order must not be signed again.
  if (hasSigned) signed.add(String(orderId))
  return hasSigned
}

/** What the host needs to know about the coin, in addition to the signing data. */
interface SignedCoin {
  coinType: Id
  coinSymbol?: string
  coinSymbolUrl?: string
}

/** Tells the user that the order still has to be signed, and offers to open its page. */
async function offerToSign(orderId: Id, coinType: Id) {
  const message = t('withdraw.toSign')
  const wantsTo = await askUser({ message, no: t('Recharge.know'), yes: t('Recharge.seeOrder') })
  if (wantsTo) navTo(`/withdraw/detail/${coinType}`, { id: orderId })
}

const tellSubmitted = () => tellUser({ message: t('withdraw.SQCG'), button: t('Recharge.know') })

const orderOf = ({ withDrawSignVo, orderId }: WithdrawSubmitResult) => withDrawSignVo?.nonce ?? orderId ?? ''

/** Has the host sign a withdrawal that the server has accepted. `success` holds the result for `TransSuccess`. */
export function useSigning() {
  const success = reactive({ visible: false, orderId: '', type: 0 as 0 | 1, amount: '' })
  const show = (orderId: Id, type: 0 | 1, amount: string) =>
    Object.assign(success, { visible: true, orderId: String(orderId), type, amount })

  const { run: sign } = usePayment({
    name: WITHDRAWAL,
    take: (filed: { orderId: Id; amount: string; toSign: WithdrawSignData & SignedCoin }) => filed,
    // If the host declines, the payment doesn't count as refused: the order exists, and can still be signed.
    send: ({ orderId, toSign }) => withWalletTimeout(signByHost(orderId, toSign)),
    empty: null,
    tellLate: (hasSigned, { orderId, toSign }) => (hasSigned ? tellSubmitted() : offerToSign(orderId, toSign.coinType)),
    done: (hasSigned, { order: { orderId, amount, toSign } }) =>
      hasSigned ? show(orderId, 0, amount) : void offerToSign(orderId, toSign.coinType),
  })

  return {
    success,
    /** Has the host sign the withdrawal, unless it must be reviewed first. `amount` is what will arrive, with its unit. */
    handOver(result: WithdrawSubmitResult, amount: string, coin: SignedCoin) {
      const orderId = orderOf(result)
      if (!result.withDrawSignVo) return show(orderId, 1, amount)
      return sign({ orderId, amount, toSign: { ...result.withDrawSignVo, ...coin } })
    },
  }
}

/** Tells users who have already left the page that the server has accepted their withdrawal. */
export function tellLate(result: WithdrawSubmitResult = {}, coinType: Id) {
  if (result.withDrawSignVo) return offerToSign(orderOf(result), coinType)
  return tellSubmitted()
}
