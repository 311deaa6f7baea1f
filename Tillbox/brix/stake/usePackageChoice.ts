import { computed, ref, watch } from 'vue'
import type { Id } from '#common'
import type { PledgePackage } from './records'
import { baseOf, DEFAULT_BASE } from './rules'

/**
 * One of the packages on offer, and the days of a term of the user's own. The first is chosen until the user takes another;
 * where the chosen one is offered no more, none is.
 */
export function usePackageChoice(packages: () => PledgePackage[], shortest = baseOf) {
  const chosenId = ref<Id>()
  const chosen = computed(() => packages().find(({ id }) => id === chosenId.value))
  watch(packages, ([first]) => (chosenId.value ??= first?.id), { immediate: true, flush: 'sync' })

  /** A term of the user's own is longer. */
  const base = computed(() => (chosen.value?.customPackage ? shortest(chosen.value) : DEFAULT_BASE))
  const customDay = ref(0)
  const least = () => (chosen.value?.customPackage ? base.value + 1 : 0)
  watch(least, (days) => (customDay.value = Math.max(customDay.value, days)), { immediate: true, flush: 'sync' })

  return { chosenId, chosen, base, customDay }
}
