import { shallowRef } from 'vue'

export interface Question {
  title?: string
  message: string
  no?: string
  yes: string
  /** The yes destroys something. */
  danger?: boolean
}

/** What the page set's dialog shows; it keeps its words while it fades. */
export const question = shallowRef<Question & { answer?: (yes: boolean) => void }>()

/** Has the user choose between two answers. Leaving the page is a no. */
export function askUser(asked: Question): Promise<boolean> {
  question.value?.answer?.(false)
  return new Promise((resolve) => {
    const answer = (yes: boolean) => {
      question.value = asked
      resolve(yes)
    }
    question.value = { ...asked, answer }
  })
}

/** A notice that the user has to close; `button` is the label of the only button. */
export async function tellUser({ title, message, button }: { title?: string; message: string; button: string }) {
  await askUser({ title, message, yes: button })
}
