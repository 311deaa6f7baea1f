import { shallowRef } from 'vue'
import { onLeaving } from '../navigation/leaving'
import { muteToasts } from './toast'

export interface Question {
  title?: string
  message: string
  /** The labels of the buttons. Without `no`, there is only one. */
  no?: string
  yes: string
  /** Shows the yes button in red, because it deletes something. */
  danger?: boolean
  /** Stays open when the user leaves the page. Other questions wait for it. */
  stays?: boolean
  /** Closes the question when this resolves, since it is settled then. */
  until?: Promise<unknown>
}

/** The current question. While the dialog fades out, it still shows the text, but `answer` is missing. */
export const question = shallowRef<Question & { answer?: (yes: boolean) => void }>()

let noticeRead: Promise<unknown> = Promise.resolve()

/** Asks after the current notice has been closed, unless the user has left the page by then. */
async function askLater(asked: Question) {
  let isOver = false
  const stopListening = onLeaving(() => (isOver = !asked.stays))
  await noticeRead
  stopListening()
  return !isOver && askUser(asked)
}

/**
 * Asks the user a question and resolves to whether they tapped yes. Leaving the page is a no.
 *
 *     if (await askUser({ message: t('deleteOrder'), no: t('cancel'), yes: t('delete'), danger: true })) …
 */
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

/** Shows a notice that the user has to close, and resolves when it is closed. It closes when the user leaves the page. */
export async function tellUser({ button, ...notice }: Notice) {
  await askUser({ ...notice, yes: button })
}

/** Like `tellUser`, but the notice stays open when the user leaves the page. For what they must not miss. */
export function notifyUser({ button, ...notice }: Notice) {
  noticeRead = askUser({ ...notice, yes: button, stays: true })
  void muteToasts(noticeRead)
  return noticeRead
}
