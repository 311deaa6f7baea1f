import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { silenceFailure } from '../notices/failures'

/**
 * Looks up what the user types, after a short pause. Every change clears `result` at once, and outdated answers are ignored.
 * Nothing is requested for an empty question ('', null, undefined).
 *
 *     const { result: owner, pending, failed } = useLookUp(() => code.value.trim(), (code) => findOwner(code))
 *
 * - `pending` is true from the change until the answer or the failure.
 * - `askNow` skips the pause, or retries after a failure.
 * - `cancel` clears the result and ignores the request in flight, until the next change.
 *
 * To look up several values at once, return an object from `question`. If `request` does more than return an answer, such as
 * show a toast, it should first check `isCurrent()`, which it gets as its second argument.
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
