import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { UserInfo } from '#common/host/records'
import { onSuccess } from '#common/server/results'
import type { UserTsfInfo } from '#common/server/records'
import { host } from './host'
import { getInviterInfoApi, rechargeTrsBrixInfo } from './requests'

export const userStore = defineStore('user', () => {
  const userInfo = ref<UserInfo>({ address: '', portrait: '', nickname: '', inviteCode: '', authentication: '' })
  const userBalance = ref<UserTsfInfo>({ minAmount: 0, brixBalance: 0, usdtBalance: 0, feeRate: 0 })
  /** The inviter that the user is bound to. */
  const bindUserInfo = ref({
    userId: '' as string | number,
    userAddress: '',
    displayName: '',
    portrait: '',
    createAt: '' as string | number,
    level: 0,
  })

  async function getBindUserInfo() {
    const inviter = (await getInviterInfoApi()).value?.result?.parenetUserInfoVo
    if (!inviter) return
    const [row] = (await host.ask('getUserInfos', [inviter.userId])) ?? []
    if (!row) return
    bindUserInfo.value = {
      ...inviter,
      level: row.levol ?? 0,
      portrait: row.portrait ?? '',
      // the official account
      displayName: row.uid === 'yaro' ? 'Yaro' : (row.nickname ?? ''),
    }
  }

  return {
    userInfo,
    userBalance,
    bindUserInfo,
    getUserBalance: () => onSuccess(rechargeTrsBrixInfo({}), (result) => (userBalance.value = result)),
    getBindUserInfo,
  }
})
