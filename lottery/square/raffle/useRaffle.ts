/*
 * Joins the price, the envelope balance and the draw animation into one payment. `take` turns a
 * number of draws into an order with a fixed price, the guards judge that order, `send` starts the
 * animation along with the request, and `done` lets it play out before the result appears. The
 * steps report to the page through the returned refs.
 */
import { ref, shallowRef } from 'vue'
import {
  decimal,
  followPayments,
  isKnown,
  isShort,
  recordOf,
  toast,
  useConfirmation,
  usePayment,
  useRecord,
  useShell,
  type Attempt,
} from '#common'
import { t } from '#shell/i18n'
import { useDrawPlay } from '../parts/useDrawPlay'
import { DrawConfigAPI, EnvelopeDrawAPI, UserEnvelopeAPI, type RaffleDraw } from './requests'

export interface RaffleOrder {
  draws: number
  /** `pays` is the price in envelopes. */
  terms: { pays: string }
}

/** Runs a raffle: checks the envelope balance, asks for a confirmation of 10 or 100 draws, and plays the animation. */
export function useRaffle(playMs: number) {
  const { texts } = useShell()
  const balance = useRecord(() => UserEnvelopeAPI({}))
  const config = useRecord(() => DrawConfigAPI({}))
  const reload = () => Promise.all([balance.reload(), config.reload()])
  void reload()
  followPayments(balance, config)

  const orderToConfirm = shallowRef<RaffleOrder>()
  const isCheckingBalance = ref(false)
  const lacksEnvelopes = ref(false)
  const confirmation = useConfirmation()
  const result = shallowRef<RaffleDraw>()
  const isResultShown = ref(false)
  const { playing, during, finish } = useDrawPlay(playMs)

  // The balance is loaded anew and compared with the price in the order, so this check and the
  // confirmation use the same terms.
  async function hasEnvelopes({ order: { terms }, wait }: Attempt<RaffleOrder>) {
    isCheckingBalance.value = true
    // `finally` also clears the flag if loading fails, or the page would go on showing the check.
    const hasCounted = await wait(balance.reload().finally(() => (isCheckingBalance.value = false)))
    if (!hasCounted) return toast(texts.value.failed)
    lacksEnvelopes.value = isShort(balance.record.value?.residualEnvelope, terms.pays)
    return !lacksEnvelopes.value
  }

  function isConfirmed({ order }: Attempt<RaffleOrder>) {
    if (order.draws === 1) return true
    // Set before asking, so that the order is there when the confirmation opens.
    orderToConfirm.value = order
    return confirmation.ask()
  }

  // Undefined as long as the price of one draw is unknown. With a price of 2, ten draws cost '20'.
  const costOf = (draws: number) => {
    const each = config.record.value?.useYaro
    return isKnown(each) ? decimal(each).times(draws).toFixed() : undefined
  }

  const { busy: drawing, run: draw } = usePayment({
    name: 'raffle',
    // Without a known price there is no order, so nothing can be sent at an unknown cost.
    take(draws: number): RaffleOrder | false {
      const pays = costOf(draws)
      return pays !== undefined && { draws, terms: { pays } }
    },
    needs: [config],
    guards: [hasEnvelopes, isConfirmed],
    send: ({ draws }) => during(recordOf(EnvelopeDrawAPI(draws))),
    empty: null,
    // With a `playMs` of 3000 and an answer after 4000 ms, `finish` waits another 2000 ms. Without
    // a draw it ends at once, and the toast points to the records.
    async done(drawn, { wait }) {
      await wait(finish(Boolean(drawn)))
      if (!drawn) return toast(t('请在记录中查看详情'))
      // The result is set before the popup opens, so that the popup doesn't show an earlier draw.
      result.value = drawn
      isResultShown.value = true
    },
  })

  return {
    balance,
    config,
    costOf,
    reload,
    orderToConfirm,
    isCheckingBalance,
    lacksEnvelopes,
    confirmation,
    playing,
    result,
    isResultShown,
    drawing,
    draw,
  }
}
