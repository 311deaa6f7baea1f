/*
 * Queues two notices and two questions, leaves the page in between, and checks what appears and
 * how each question is answered.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { announceLeaving } from '../navigation/leaving'
import { askUser, notifyUser, question } from './askUser'

/**
 * A closed question keeps its message but loses `answer`, so without this check the loop below
 * would never end.
 */
const shown = () => question.value?.answer && question.value.message
const close = () => (question.value?.answer?.(true), flushPromises())

it('shows notices one after the other, and then the question of a page that is still open', async () => {
  notifyUser({ message: 'first', button: 'OK' })
  notifyUser({ message: 'second', button: 'OK' })
  // It waits behind both notices and is dropped on leaving, so it resolves to false without ever
  // being shown.
  const left = askUser({ message: 'of a page that is left', yes: 'Yes' })
  announceLeaving()
  const asked = askUser({ message: 'question', yes: 'Yes' })
  const seen = []
  for (; shown(); await close()) seen.push(shown())
  expect(seen).toEqual(['first', 'second', 'question'])
  expect(await Promise.all([left, asked])).toEqual([false, true])
})
