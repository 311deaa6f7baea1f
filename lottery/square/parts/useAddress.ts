import { computed, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import { useRecordById } from '#common'
import { router } from '#shell/navigation'

/** Loads the record whose id is in the address, and loads it again when that id changes. */
export function useQueryRecord<Answer>(field: string, load: (id: string) => Promise<Answer>) {
  const route = useRoute()
  const ownPath = route.path
  const id = computed<string>((before = '') =>
    route.path === ownPath ? ([route.query[field]].flat()[0] ?? '') : before,
  )
  return { id, record: useRecordById(id, load) }
}

/**
 * The selected tab, which is the last part of the path after `base`. Selecting a tab adds no step to the history, so
 * that going back leaves the page. While another page is open, the tab stays selected.
 */
export function useRouteTab<Tab extends string>(base: string, tabs: readonly Tab[]) {
  const route = useRoute()
  const shown = ref(0)
  watch(
    () => tabs.findIndex((tab) => route.path === `${base}/${tab}`),
    (index) => index >= 0 && (shown.value = index),
    { immediate: true },
  )
  return computed({
    get: () => tabs[shown.value],
    set: (tab) => void router.replace({ path: `${base}/${tab}`, query: route.query }),
  })
}
