import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { silenceFailure } from '../notices/failures'

/**
 * Looks up what the user types, after a pause. Only the last question counts: every change clears `result` at once,
 * and an empty question ('', null, undefined) asks nothing.
 *
 *     const { result: owner, pending, failed } = useLookUp(() => code.value.trim(), (code) => findOwner(code))
 *
 * A question of several values is a record. `pending` holds from the change to the outcome. `askNow` skips the pause
 * or tries again; `cancel` clears and drops everything until the next change. A request that does more than return
 * its result (a toast) first checks `isCurrent()`.
 */
export function useLookUp<Question, Result>(
  question: () => Question | null | undefined,
  request: (question: Question, isCurrent: () => boolean) => Promise<Result>,
  { pause = 300 } = {},
) {
  const result = shallowRef<Result>()
  const pending = ref(false)
  const failed = ref(false)
  let attempt = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  const isAsked = (value: Question | null | undefined): value is Question => (value ?? '') !== ''

  function cancel() {
    clearTimeout(timer)
    attempt++
    result.value = undefined
    pending.value = failed.value = false
  }

  async function askNow() {
    cancel()
    const asked = question()
    if (!isAsked(asked)) return
    pending.value = true
    const own = attempt
    const isCurrent = () => own === attempt
    const [outcome] = await Promise.allSettled([request(asked, isCurrent)])
    if (!isCurrent()) return void (outcome.status === 'rejected' && silenceFailure(outcome.reason))
    pending.value = false
    if (outcome.status === 'fulfilled') result.value = outcome.value
    else failed.value = true
  }

  watch(
    question,
    (asked) => {
      cancel()
      pending.value = isAsked(asked)
      if (pending.value) timer = setTimeout(() => void askNow(), pause)
    },
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(cancel)

  return { result, pending, failed, askNow, cancel }
}
