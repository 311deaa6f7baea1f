import { ref, watch, type Ref } from 'vue'
import { coveredBy, decimal, isYes, toast, useAction, usePayment, useShell } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { roundKey } from '../format'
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

  const { busy: pricing, run: review } = useAction({
    take: () => store.joinedOptions.map(({ betValue, betTimes }) => ({ betValue, betTimes })),
    guards: [
      stillOpen,
      () => store.totalBetTimes > 0 || toast(t('总参与次数不能为0')),
      async ({ wait }) => {
        // An outage may have left them unknown, and the confirmation shows them.
        if (!store.userYaroBalance || !store.luckyYaroInfo) void store.getUserBalancees()
        const failure = await wait(store.getBetPrice({ isLeftOver: true }))
        if (failure) throw failure
        // Without joins, the round has ended meanwhile and has said so.
        return store.totalBetTimes > 0 && (Boolean(store.freshPrice) || toast(texts.value.refused))
      },
    ],
    done: () => (isConfirming.value = true),
  })

  const { busy: placing, run: place } = usePayment({
    name: 'lucky3 bet',
    take() {
      const bet = store.betOrder(type.value)
      return bet && { bet, price: store.freshPrice?.payYaroAmount }
    },
    guards: [
      stillOpen,
      coveredBy({
        balance: () => store.userYaroBalance?.residualEnvelope,
        reload: store.getUserYaroBalance,
        cost: ({ price }) => price,
        short: ({ price }) =>
          sellEnvelopes(decimal(price).minus(decimal(store.userYaroBalance?.residualEnvelope)).toFixed()),
      }),
      stillOpen,
    ],
    send: ({ bet }) => store.betRound(bet),
    empty: store.clearAllBetTimes,
    done(_result, { order }) {
      store.betResultData = order.bet.betRoundItemReqs
      isPlaced.value = true
    },
  })

  return { isConfirming, isLockedTipShown, isPlaced, pricing, review, placing, place }
}

/** Has the host offer envelopes; true when some were bought. The balances follow, whatever came of it. */
export async function sellEnvelopes(missing = '1') {
  const bought = await host.ask('showBuyEnvelopes', missing)
  void useLucky3Store().getUserBalancees()
  return isYes(bought)
}
