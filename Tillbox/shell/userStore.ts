/*
 * Keeps the user's details, balance and inviter for the pages. The inviter is found in two steps:
 * the server gives the id and the address, then the host is asked for the person behind that id.
 * `bindUserInfo` joins both and updates as they arrive.
 */
import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { followPaymentsInStore } from '#common/action/payments'
import { useRecord } from '#common/composables/useRecord'
import type { UserInfo } from '#common/host/records'
import { usePeople } from '#common/host/usePeople'
import { resultOf } from '#common/server/results'
import type { UserTsfInfo } from '#common/server/records'
import { host } from './host'
import { getInviterInfoApi, rechargeTrsBrixInfo, type Inviter } from './requests'

export const userStore = defineStore('user', () => {
  const userInfo = ref<UserInfo>({ address: '', portrait: '', nickname: '', inviteCode: '', authentication: '' })
  const balance = useRecord(() => rechargeTrsBrixInfo({}))
  const clearBalance = () => void (balance.record.value = undefined)
  // Both kinds of change empty the balance, and `reload` does nothing, so no request starts here.
  // The balance stays empty until `getUserBalance` is called.
  followPaymentsInStore({ restart: clearBalance, replace: clearBalance, reload: () => {} })
  const inviter = ref<Inviter['parenetUserInfoVo']>()
  const people = usePeople(host, 'getUserInfos')

  /** The user's inviter. The name and the picture are added once the host has sent them. */
  const bindUserInfo = computed(() => {
    // Without an inviter there is no person either, and the fields fall back to empty texts and
    // level 0, so pages can read them unchecked.
    const person = people.of(inviter.value?.userId)
    return {
      userId: inviter.value?.userId ?? '',
      userAddress: inviter.value?.userAddress ?? '',
      createAt: inviter.value?.createAt ?? '',
      displayName: person?.nickname ?? '',
      portrait: person?.portrait ?? '',
      level: person?.level ?? 0,
    }
  })

  async function getBindUserInfo() {
    // If the reply names no inviter, the one already stored stays.
    const bound = (await resultOf(getInviterInfoApi()))?.parenetUserInfoVo
    if (!bound) return
    // Set before the host is asked, so that the address can be shown while the name is still on
    // its way.
    inviter.value = bound
    await people.ask([bound.userId])
  }

  return {
    userInfo,
    /** Empty until it is loaded. */
    userBalance: computed<UserTsfInfo>(() => balance.record.value ?? {}),
    bindUserInfo,
    getUserBalance: balance.reload,
    getBindUserInfo,
  }
})
