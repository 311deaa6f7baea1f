/*
 * Keeps the user's details, which are empty strings until something fills them in.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { UserInfo } from '#common/host/records'

export const userStore = defineStore('user', () => ({
  userInfo: ref<UserInfo>({ address: '', portrait: '', nickname: '', inviteCode: '' }),
}))
