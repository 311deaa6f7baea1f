import { shallowRef } from 'vue'
import { onLeaving } from '../navigation/leaving'
import { muteToasts } from './toast'

export interface Question {
  title?: string
  message: string
  no?: string
  yes: string
  /** The yes destroys something. */
  danger?: boolean
  /** It outlasts its page, and other questions wait for it. */
  stays?: boolean
  /** With this it is settled, and goes. */
  until?: Promise<unknown>
}

/** What the page set's dialog shows; it keeps its words while it fades. */
export const question = shallowRef<Question & { answer?: (yes: boolean) => void }>()

let noticeRead: Promise<unknown> = Promise.resolve()

/** Once the notice has been read, unless the page that asks has been left by then. */
async function askLater(asked: Question) {
  let isOver = false
  const stopListening = onLeaving(() => (isOver = !asked.stays))
  await noticeRead
  stopListening()
  return !isOver && askUser(asked)
}

/** Has the user choose between two answers. Leaving the page is a no. */
export function askUser(asked: Question): Promise<boolean> {
  if (question.value?.stays && question.value.answer) return askLater(asked)
  question.value?.answer?.(false)
  return new Promise((resolve) => {
    const answer = (yes: boolean) => {
      question.value = asked
      resolve(yes)
    }
    void asked.until?.then(() => question.value?.answer === answer && answer(false))
    question.value = { ...asked, answer }
  })
}

interface Notice extends Pick<Question, 'title' | 'message' | 'until'> {
  /** The label of the only button. */
  button: string
}

/** A notice that the user has to close. */
export async function tellUser({ button, ...notice }: Notice) {
  await askUser({ ...notice, yes: button })
}

/** The same where it must not get lost: it outlasts its page. */
export function notifyUser({ button, ...notice }: Notice) {
  noticeRead = askUser({ ...notice, yes: button, stays: true })
  void muteToasts(noticeRead)
  return noticeRead
}
