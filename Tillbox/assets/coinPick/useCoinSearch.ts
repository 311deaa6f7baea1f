import { computed, ref } from 'vue'
import { useRecord } from '#common'
import { coin_list_config } from '#shell/requests'
import { groupCoins, searchCoins } from './coinGroups'

/** The coins offered for a function, or all for the empty text, in groups or as the user searches for them. */
export function useCoinSearch(functionName: string) {
  const { record: coins, loading, reload } = useRecord(() => coin_list_config({ functionName }))
  void reload()

  const text = ref('')
  const groups = computed(() => {
    const wanted = text.value.trim()
    return wanted ? searchCoins(coins.value ?? [], wanted) : groupCoins(coins.value ?? [])
  })
  const failed = computed(() => !coins.value && !loading.value)

  return { text, groups, loading, failed, reload }
}
