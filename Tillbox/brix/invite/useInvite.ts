import { computed, reactive, ref, shallowRef, watch, watchEffect } from 'vue'
import { followPayments, resultOf, toast, usePayment, useRecord, useShell, type Amount } from '#common'
import { t } from '#shell/i18n'
import { getInviterInfoApi } from '#shell/requests'
import type { ReceivedReward } from './records'
import {
  checkBeginnerStatusApi,
  getBeginnerRewardCountApi,
  getInviterDataViewApi,
  receiveAllBeginnerRewardApi,
} from './requests'
import { isPresent, offersTasks } from './rules'

/** So long after a claim, in milliseconds, the server may still call waiting what it has paid. */
const READ_LAG = 10_000

/** What the invite page knows and which of its sheets is open. `inviteCode` is one that was handed in from outside. */
export function useInvite(inviteCode: string) {
  const { texts } = useShell()
  let claimed: Amount | undefined
  const count = useRecord(async () => {
    const found = await resultOf(getBeginnerRewardCountApi({}))
    const isClaimed = claimed !== undefined && found?.brixWaitReceiveAmount === claimed
    return isClaimed ? { ...found, brixWaitReceiveAmount: 0 } : found
  })
  const inviter = useRecord(() => getInviterInfoApi())
  const figures = useRecord(() => getInviterDataViewApi({}))
  const beginner = useRecord(() => checkBeginnerStatusApi({}))
  const records = [count, inviter, figures, beginner]

  const load = async () => (await Promise.all(records.map(({ reload }) => reload()))).every(Boolean)
  void load()
  followPayments(count, inviter, figures, beginner)

  const open = reactive({ bind: false, reward: false, invitees: false, tasks: false, receipts: false })
  const isBound = computed(() => Boolean(inviter.record.value?.parentUserCode))
  watch(inviter.record, (now, before) => {
    if (now && !before && inviteCode && !isBound.value) open.bind = true
  })

  watch(isBound, (now) => now && (open.bind = false))

  /** Once offered, the tasks stay within reach. */
  const hasTasks = ref(false)
  watchEffect(() => {
    if (beginner.record.value && count.record.value && offersTasks(count.record.value)) hasTasks.value = true
  })

  const receipt = shallowRef<ReceivedReward>()

  function showReceipt(received: ReceivedReward | undefined) {
    receipt.value = received
    open.reward = isPresent(received?.brixAmount) || isPresent(received?.vemmAmount)
  }

  const hasRewards = () => isPresent(count.record.value?.brixWaitReceiveAmount)
  const { busy: isReceiving, run: receiveAll } = usePayment({
    name: 'claim of all rewards',
    isClaim: true,
    guards: [
      // There may be some by now.
      async ({ wait }) => hasRewards() || (await wait(count.reload())) || toast(texts.value.failed),
      () => hasRewards() || toast(t('暫無可領取')),
    ],
    send: () => receiveAllBeginnerRewardApi({}),
    empty: null,
    booked() {
      claimed = count.record.value?.brixWaitReceiveAmount
      setTimeout(() => (claimed = undefined), READ_LAG)
    },
    done: showReceipt,
  })

  return {
    count,
    inviter,
    figures,
    loading: computed(() => records.some(({ loading }) => loading.value)),
    failed: computed(() => inviter.failed.value && !inviter.record.value),
    load,
    open,
    isBound,
    hasTasks,
    receipt,
    showReceipt,
    isReceiving,
    receiveAll,
  }
}
