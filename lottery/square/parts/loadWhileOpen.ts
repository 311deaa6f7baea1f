import { watch, type Ref } from 'vue'
import { followPayments, type LoadedRecord } from '#common'

/** The figures of a popup: each opening asks for them anew, and as long as it is open they follow payments and absences. */
export function loadWhileOpen(show: Ref<boolean>, ...figures: LoadedRecord<unknown>[]) {
  const load = (way: 'restart' | 'replace') => () => {
    if (show.value) for (const figure of figures) void figure[way]()
  }
  followPayments({ restart: load('restart'), replace: load('replace') })
  watch(show, load('restart'), { immediate: true })
}
