/*
 * Loads the four records behind the invite page and ties its sheets and the claim of all rewards
 * to them. The loaders of `count` and `inviter` pass the server's answer through the changes noted
 * by a claim or a binding. `load` fetches all records side by side, and watchers open or close the
 * sheet for binding as `inviter` changes. Call it in a component's setup, so that its watchers
 * stop with the component.
 */
import { computed, reactive, ref, shallowRef, watch, watchEffect } from 'vue'
import { followPayments, resultOf, toast, usePayment, useRecord, useShell } from '#common'
import { t } from '#shell/i18n'
import { getInviterInfoApi } from '#shell/requests'
import { bindings, claimsOfAll } from './changes'
import type { ReceivedReward } from './records'
import {
  checkBeginnerStatusApi,
  getBeginnerRewardCountApi,
  getInviterDataViewApi,
  receiveAllBeginnerRewardApi,
} from './requests'
import { isNonZero, offersTasks } from './rules'

/** The data, the open sheets and the actions of the invite page. `inviteCode` comes from the page's address. */
export function useInvite(inviteCode: string) {
  const { texts } = useShell()
  const count = useRecord(async () => claimsOfAll.applyTo(await resultOf(getBeginnerRewardCountApi({}))))
  const inviter = useRecord(async () => bindings.applyTo(await resultOf(getInviterInfoApi())))
  const figures = useRecord(() => getInviterDataViewApi({}))
  const beginner = useRecord(() => checkBeginnerStatusApi({}))
  const records = [count, inviter, figures, beginner]

  const load = async () => (await Promise.all(records.map(({ reload }) => reload()))).every(Boolean)
  void load()
  followPayments(count, inviter, figures, beginner)

  const open = reactive({ bind: false, reward: false, invitees: false, tasks: false, receipts: false })
  const isBound = computed(() => Boolean(inviter.record.value?.parentUserCode))
  // Only the step from no record to a loaded one opens the sheet, so a reload over a loaded record
  // doesn't bring back a sheet that the user has closed.
  watch(inviter.record, (now, before) => {
    if (now && !before && inviteCode && !isBound.value) open.bind = true
  })

  function showBound(parentUserCode: string) {
    // Note the binding before loading, since the loader of `inviter` applies the noted bindings to
    // the answer.
    bindings.note(inviter.record.value ?? {}, { parentUserCode })
    return load()
  }

  watch(isBound, (now) => now && (open.bind = false))

  /** Whether the user can open the beginner tasks. Once they were offered, this stays true until the page closes. */
  const hasTasks = ref(false)
  watchEffect(() => {
    if (beginner.record.value && count.record.value && offersTasks(count.record.value)) hasTasks.value = true
  })

  const receipt = shallowRef<ReceivedReward>()

  function showReceipt(received: ReceivedReward | undefined) {
    receipt.value = received
    // If both amounts are zero, this sets `open.reward` to false, so no empty receipt shows.
    open.reward = isNonZero(received?.brixAmount) || isNonZero(received?.vemmAmount)
  }

  const hasRewards = () => isNonZero(count.record.value?.brixWaitReceiveAmount)
  // The order of the guards matters: the first may reload `count`, and the second then reads the
  // new amount. It is the second that tells the user that there is nothing to claim.
  const { busy: isReceiving, run: receiveAll } = usePayment({
    name: 'claim of all rewards',
    isClaim: true,
    guards: [
      // If the page shows no rewards, load their amount again: there may be new ones.
      async ({ wait }) => hasRewards() || (await wait(count.reload())) || toast(texts.value.failed),
      () => hasRewards() || toast(t('暫無可領取')),
    ],
    send: () => receiveAllBeginnerRewardApi({}),
    empty: null,
    // Notes that nothing is left to claim, which the loader of `count` applies to later answers.
    booked: () => claimsOfAll.note(count.record.value ?? {}, { brixWaitReceiveAmount: 0 }),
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
    showBound,
    hasTasks,
    receipt,
    showReceipt,
    isReceiving,
    receiveAll,
  }
}
