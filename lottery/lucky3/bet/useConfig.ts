import { inject } from 'vue'
import { Lucky3ConfigInjectionKey } from '../types'

/** The bet type of the surrounding betting page, and its theme. */
export function useConfig() {
  const config = inject(Lucky3ConfigInjectionKey)
  if (!config) throw new Error('This part belongs on the betting page')
  return config
}
