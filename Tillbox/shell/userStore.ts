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
  const forgetBalance = () => void (balance.record.value = undefined)
  followPaymentsInStore({ restart: forgetBalance, replace: forgetBalance, reload: () => {} })
  const inviter = ref<Inviter['parenetUserInfoVo']>()
  const people = usePeople(host, 'getUserInfos')

  /** The inviter that the user is bound to. Name and picture fill in when the host tells them. */
  const bindUserInfo = computed(() => {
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
    const bound = (await resultOf(getInviterInfoApi()))?.parenetUserInfoVo
    if (!bound) return
    inviter.value = bound
    await people.ask([bound.userId])
  }

  return {
    userInfo,
    /** Empty until the server has told. */
    userBalance: computed<UserTsfInfo>(() => balance.record.value ?? {}),
    bindUserInfo,
    getUserBalance: balance.reload,
    getBindUserInfo,
  }
})
