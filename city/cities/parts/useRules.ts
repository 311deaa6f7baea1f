import { nextTick, shallowReactive } from 'vue'
import { t, type Key } from '#shell/i18n'

type Problem = Key | false | undefined

/** What a field holds now, and what is wrong with such a value. */
export type Rule = [value: string, problemOf: (value: string) => Problem | Promise<Problem>]

export const required = (message: Key) => (value: string) => !value.trim() && message

/** The messages of a form, by field name. A message belongs to the value that it was found for, and goes with it. */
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

  /** Checks the fields whose names begin so, and brings the first message into view. */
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
    /** For fields that are removed. */
    forget: (prefix: string) => [...found.keys()].forEach((name) => name.startsWith(prefix) && found.delete(name)),
    /** For `v-bind` on a text field. */
    field: (name: string) => ({ error: errorOf(name), onBlur: () => void check(name) }),
  }
}

export type Rules = ReturnType<typeof useRules>
