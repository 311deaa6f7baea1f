import { inject, type ComputedRef, type InjectionKey } from 'vue'
import type { ControlTexts } from './i18n/controlTexts'
import type { Navigation } from './navigation/createNavigation'

/** What shared controls need of the page set that they stand in. */
export interface Shell {
  navigation: Navigation
  main: { readonly BarHeight: number }
  /** Room that the header leaves for the phone's status bar, as a CSS length. */
  barInset: (barHeight: number) => string
  texts: ComputedRef<ControlTexts>
  /** Puts a text on the clipboard and tells the user. */
  copy: (text: string) => void
}

export const shellKey: InjectionKey<Shell> = Symbol('shell')

export function useShell(): Shell {
  const shell = inject(shellKey)
  if (!shell) throw new Error('This control stands outside a page set')
  return shell
}
