/*
 * Shares the user's info through Pinia, with empty texts until it is replaced.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { UserInfo } from '#common/host/records'

export const userStore = defineStore('user', () => {
  const userInfo = ref<UserInfo>({ nickname: '', portrait: '' })
  return { userInfo }
})
