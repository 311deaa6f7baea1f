import { inject, type ComputedRef, type InjectionKey } from 'vue'
import type { ControlTexts } from './i18n/controlTexts'
import type { Navigation } from './navigation/createNavigation'

/** What a page set provides to the shared controls in it. */
export interface Shell {
  navigation: Navigation
  /** `BarHeight` is the height of the phone's status bar. Only `barInset` knows its unit, which differs between page sets. */
  main: { readonly BarHeight: number }
  /** Converts `BarHeight` to a CSS length: the room that the page header leaves for the status bar. */
  barInset: (barHeight: number) => string
  texts: ComputedRef<ControlTexts>
  /** Copies a text to the clipboard and shows a toast about it. */
  copy: (text: string) => void
}

export const shellKey: InjectionKey<Shell> = Symbol('shell')

export function useShell(): Shell {
  const shell = inject(shellKey)
  if (!shell) throw new Error('This control stands outside a page set')
  return shell
}
