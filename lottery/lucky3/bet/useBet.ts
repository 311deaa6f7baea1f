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
 * Places a bet: checks it, asks for a confirmation, lets the host sell the missing envelopes, and sends the bet.
 * `isLocked` says whether the round is closed for bets. It must be a getter, not a `computed`: it is also read while a
 * screen of the host hides the page, when the countdowns don't tick.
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

  // The confirmation is for a bet on one round, so it closes when the next round arrives.
  watch(
    () => store.currentBetInfo && roundKey(store.currentBetInfo),
    () => (isConfirming.value = false),
    { flush: 'sync' },
  )

  const currentJoins = () => store.joinedOptions.map(({ betValue, betTimes }) => ({ betValue, betTimes }))

  const { busy: pricing, run: review } = useAction({
    take: currentJoins,
    guards: [
      stillOpen,
      () => store.totalBetTimes > 0 || toast(t('总参与次数不能为0')),
      async ({ wait }) => {
        // The confirmation shows the balances, so load them now if their first load has failed.
        if (!store.userYaroBalance || !store.luckyYaroInfo) void store.getUserBalancees()
        return (await wait(store.getBetPrice())) || toast(texts.value.failed)
      },
    ],
    done: () => (isConfirming.value = true),
  })

  /**
   * Checks that the user has enough envelopes. If not, the host offers to sell the missing ones. After a purchase, the
   * price is loaded again, since it may have changed in the meantime.
   */
  const hasEnvelopes: Guard<{ terms: { pays: AmountLike } }> = (attempt) =>
    coveredBy<typeof attempt.order>({
      balance: () => store.userYaroBalance?.residualEnvelope,
      reload: store.getUserYaroBalance,
      cost: ({ terms }) => terms.pays,
      async short({ terms }) {
        const missing = decimal(terms.pays).minus(decimal(store.userYaroBalance?.residualEnvelope)).toFixed()
        const isBought = isYes(await attempt.wait(openEnvelopeSale(missing)))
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
          joins: currentJoins(),
          deduction: store.deductLuckyYaroAmount,
          terms: { pays: store.betPriceRule?.payYaroAmount, gets: rewardOf(...bet.betRoundItemReqs), bet },
        }
      )
    },
    needs: [store.price],
    guards: [stillOpen, hasEnvelopes, stillOpen],
    send: ({ terms }) => BetRoundAPI(terms.bet),
    empty: store.clearBet,
    done(_result, { order }) {
      store.betResultData = order.terms.bet.betRoundItemReqs
      isPlaced.value = true
    },
  })

  return { isConfirming, isLockedTipShown, isPlaced, pricing, review, placing, place }
}

/**
 * Opens the host's sale of envelopes. When the sale closes, the balances of envelopes and lucky envelopes are loaded
 * again, even if nothing was bought.
 */
export function openEnvelopeSale(missing = '1') {
  const answer = host.ask('showBuyEnvelopes', missing)
  void answer.then(useLucky3Store().getUserBalancees)
  return answer
}
