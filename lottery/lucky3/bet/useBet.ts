import { ref, watch, type Ref } from 'vue'
import {
  coveredBy,
  decimal,
  isYes,
  toast,
  upToDate,
  useAction,
  usePayment,
  useShell,
  type Amount,
  type Guard,
} from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { roundKey } from '../format'
import type { BetOrder } from '../replies'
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

  interface Bet {
    bet: BetOrder
    price: Amount | undefined
  }

  /** The host sells what is missing, at its leisure: meanwhile the price may have changed. */
  const funded: Guard<Bet> = (attempt) =>
    coveredBy<Bet>({
      balance: () => store.userYaroBalance?.residualEnvelope,
      reload: store.getUserYaroBalance,
      cost: ({ price }) => price,
      async short({ price }) {
        const missing = decimal(price).minus(decimal(store.userYaroBalance?.residualEnvelope)).toFixed()
        const isBought = isYes(await attempt.wait(sellEnvelopes(missing)))
        if (isBought) void store.getBetPrice()
        return isBought
      },
    })(attempt)

  const { busy: placing, run: place } = usePayment({
    name: 'lucky3 bet',
    take(): Bet | undefined {
      const bet = store.betOrder(type.value)
      return bet && { bet, price: store.freshPrice?.payYaroAmount }
    },
    guards: [stillOpen, upToDate(store.price), funded, stillOpen],
    send: ({ bet }) => store.betRound(bet),
    empty: store.clearAllBetTimes,
    done(_result, { order }) {
      store.betResultData = order.bet.betRoundItemReqs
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
