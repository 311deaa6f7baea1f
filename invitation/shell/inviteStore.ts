/*
 * Shares the user's reward totals between components, zero until set.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'

export const useInviteStore = defineStore('invite', () => ({
  rewardSelfOverview: ref({ ngRewardAmount: 0, ngActiveRewardAmount: 0, tecRewardAmount: 0 }),
}))
