import { ref, shallowRef } from 'vue'
import {
  decimal,
  followPayments,
  isTold,
  recordOf,
  useConfirmation,
  usePayment,
  useRecord,
  type Attempt,
} from '#common'
import { useDrawPlay } from '../parts/useDrawPlay'
import { DrawConfigAPI, EnvelopeDrawAPI, UserEnvelopeAPI, type RaffleDraw } from './requests'

export interface RaffleOrder {
  draws: number
  /** The envelopes that they take. */
  cost: string
}

/** From the tap to the result: the envelopes are counted anew, many draws are confirmed, and the box plays. */
export function useRaffle(playLength: number) {
  const balance = useRecord(() => UserEnvelopeAPI({}))
  const config = useRecord(() => DrawConfigAPI({}))
  const reload = () => Promise.all([balance.reload(), config.reload()])
  void reload()
  followPayments(balance)

  const order = shallowRef<RaffleOrder>()
  const counting = ref(false)
  const lacksEnvelopes = ref(false)
  const confirmation = useConfirmation()
  const result = shallowRef<RaffleDraw>()
  const showsResult = ref(false)
  const { playing, during, finish } = useDrawPlay(playLength)

  async function hasEnvelopes({ order: { cost }, wait }: Attempt<RaffleOrder>) {
    counting.value = true
    if (!(await wait(balance.reload().finally(() => (counting.value = false))))) return false
    lacksEnvelopes.value = decimal(balance.record.value?.residualEnvelope).lt(cost)
    return !lacksEnvelopes.value
  }

  const isPriced = () => isTold(config.record.value?.useYaro)

  const { busy: drawing, run: draw } = usePayment({
    name: 'raffle',
    take: (draws: number) =>
      isPriced() && (order.value = { draws, cost: decimal(config.record.value?.useYaro).times(draws).toFixed() }),
    guards: [hasEnvelopes, ({ order: { draws } }) => draws === 1 || confirmation.ask()],
    send: ({ draws }) => during(recordOf(EnvelopeDrawAPI(draws))),
    empty: null,
    async done(drawn, { wait }) {
      await wait(finish(Boolean(drawn)))
      result.value = drawn
      showsResult.value = Boolean(drawn)
    },
  })

  return {
    balance,
    config,
    isPriced,
    reload,
    order,
    counting,
    lacksEnvelopes,
    confirmation,
    playing,
    result,
    showsResult,
    drawing,
    draw,
  }
}
