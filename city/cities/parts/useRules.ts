import { nextTick, shallowReactive } from 'vue'
import { t, type Key } from '#shell/i18n'

type Problem = Key | false | undefined

/** The current value of a field, and a function that returns the error message for a value, if any. */
export type Rule = [value: string, problemOf: (value: string) => Problem | Promise<Problem>]

export const required = (message: Key) => (value: string) => !value.trim() && message

/** Checks the fields of a form and keeps their error messages. A message disappears as soon as the field's value changes. */
export function useRules(rules: () => Record<string, Rule>) {
  const found = shallowReactive(new Map<string, { value: string; problem: Problem }>())

  async function check(name: string) {
    const rule: Rule | undefined = rules()[name]
    if (!rule) return true
    const [value, problemOf] = rule
    const problem = await problemOf(value)
    if (rules()[name]?.[0] === value) found.set(name, { value, problem })
    return !problem
  }

  function errorOf(name: string) {
    const { value, problem } = found.get(name) ?? {}
    return problem && value === rules()[name]?.[0] ? t(problem) : undefined
  }

  /**
   * Checks the fields whose names start with `prefix`. Without a prefix, checks all fields and scrolls to the first error.
   */
  async function checkAll(prefix = '') {
    const names = Object.keys(rules()).filter((name) => name.startsWith(prefix))
    if ((await Promise.all(names.map(check))).every(Boolean)) return true
    await nextTick()
    if (!prefix) document.querySelector('main [role=alert]')?.scrollIntoView({ block: 'center' })
    return false
  }

  return {
    errorOf,
    checkAll,
    /** Removes the messages of all fields whose names start with `prefix`. */
    forget: (prefix: string) => [...found.keys()].forEach((name) => name.startsWith(prefix) && found.delete(name)),
    /**
     * Returns the props for a text field: its error message, and a check when the user leaves the field. Use it with
     * `v-bind`.
     */
    field: (name: string) => ({ error: errorOf(name), onBlur: () => void check(name) }),
  }
}

export type Rules = ReturnType<typeof useRules>
