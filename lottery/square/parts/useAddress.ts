import { computed, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import { useRecordById } from '#common'
import { router } from '#shell/navigation'

/** The record that a field of the query names, also when only that field changes. */
export function useQueryRecord<Answer>(field: string, load: (id: string) => Promise<Answer>) {
  const route = useRoute()
  const ownPath = route.path
  const id = computed<string>((before = '') =>
    route.path === ownPath ? ([route.query[field]].flat()[0] ?? '') : before,
  )
  return { id, record: useRecordById(id, load) }
}

/** The tab that the path names below `base`. Choosing one replaces the route; other pages' routes change nothing. */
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
