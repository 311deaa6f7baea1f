import { computed, ref, watch } from 'vue'
import type { Id } from '#common'
import type { PledgePackage } from './records'
import { baseOf, DEFAULT_BASE } from './rules'

/**
 * The package that the user has chosen, and the days of a custom term. At first, the first package is chosen. If the chosen
 * package is no longer offered, none is chosen.
 */
export function usePackageChoice(packages: () => PledgePackage[], shortest = baseOf) {
  const chosenId = ref<Id>()
  const chosen = computed(() => packages().find(({ id }) => id === chosenId.value))
  watch(packages, ([first]) => (chosenId.value ??= first?.id), { immediate: true, flush: 'sync' })

  /** A custom term must be longer than this, in days. */
  const base = computed(() => (chosen.value?.customPackage ? shortest(chosen.value) : DEFAULT_BASE))
  const customDay = ref(0)
  const minimumDays = () => (chosen.value?.customPackage ? base.value + 1 : 0)
  watch(minimumDays, (days) => (customDay.value = Math.max(customDay.value, days)), { immediate: true, flush: 'sync' })

  return { chosenId, chosen, base, customDay }
}
