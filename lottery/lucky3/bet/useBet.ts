import { ref, watch, type Ref } from 'vue'
import { coveredBy, decimal, isYes, toast, useAction, usePayment, useShell, type AmountLike, type Guard } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { roundKey } from '../format'
import { rewardOf } from '../joins'
import { BetRoundAPI } from '../requests'
import { useLucky3Store } from '../store'
import type { Lucky3BetType } from '../types'

/**
 * From the bet button over the confirmation and the host's sale of envelopes to the placed bet. `isLocked` is asked
 * while the sale hides the page, too, so it is worked out at each look.
 */
export function useBet(type: Readonly<Ref<Lucky3BetType>>, isLocked: Readonly<Ref<boolean>>) {
  const store = useLucky3Store()
  const { texts } = useShell()

  const isConfirming = ref(false)
  const isLockedTipShown = ref(false)
  const isPlaced = ref(false)

  function stillOpen() {
    if (!isLocked.value) return true
    isConfirming.value = false
    isLockedTipShown.value = true
    return false
  }
  watch(isLocked, (locked) => locked || (isLockedTipShown.value = false))

  // What was confirmed for one round is never bet on another.
  watch(
    () => store.currentBetInfo && roundKey(store.currentBetInfo),
    () => (isConfirming.value = false),
    { flush: 'sync' },
  )

  const joinsInHand = () => store.joinedOptions.map(({ betValue, betTimes }) => ({ betValue, betTimes }))

  const { busy: pricing, run: review } = useAction({
    take: joinsInHand,
    guards: [
      stillOpen,
      () => store.totalBetTimes > 0 || toast(t('总参与次数不能为0')),
      async ({ wait }) => {
        // An outage may have left them unknown, and the confirmation shows them.
        if (!store.userYaroBalance || !store.luckyYaroInfo) void store.getUserBalancees()
        return (await wait(store.getBetPrice())) || toast(texts.value.failed)
      },
    ],
    done: () => (isConfirming.value = true),
  })

  /** The host sells what is missing, at its leisure: meanwhile the price may have changed. */
  const funded: Guard<{ terms: { pays: AmountLike } }> = (attempt) =>
    coveredBy<typeof attempt.order>({
      balance: () => store.userYaroBalance?.residualEnvelope,
      reload: store.getUserYaroBalance,
      cost: ({ terms }) => terms.pays,
      async short({ terms }) {
        const missing = decimal(terms.pays).minus(decimal(store.userYaroBalance?.residualEnvelope)).toFixed()
        const isBought = isYes(await attempt.wait(sellEnvelopes(missing)))
        if (isBought) void store.price.reload()
        return isBought
      },
    })(attempt)

  const { busy: placing, run: place } = usePayment({
    name: 'lucky3 bet',
    take() {
      const bet = store.betOrder(type.value)
      return (
        bet && {
          type: type.value,
          round: roundKey(bet),
          joins: joinsInHand(),
          deduction: store.deductLuckyYaroAmount,
          terms: { pays: store.betPriceRule?.payYaroAmount, gets: rewardOf(...bet.betRoundItemReqs), bet },
        }
      )
    },
    needs: [store.price],
    guards: [stillOpen, funded, stillOpen],
    send: ({ terms }) => BetRoundAPI(terms.bet),
    empty: store.clearBet,
    done(_result, { order }) {
      store.betResultData = order.terms.bet.betRoundItemReqs
      isPlaced.value = true
    },
  })

  return { isConfirming, isLockedTipShown, isPlaced, pricing, review, placing, place }
}

/** Has the host offer envelopes. The balances follow, whatever comes of it. */
export function sellEnvelopes(missing = '1') {
  const answer = host.ask('showBuyEnvelopes', missing)
  void answer.then(useLucky3Store().getUserBalancees)
  return answer
}
