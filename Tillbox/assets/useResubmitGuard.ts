import type { Attempt } from '#common'

/**
 * Keeps a form from being submitted twice. After an attempt without a reply, the next tap first asks the server whether the
 * data has arrived (`hasArrived`). If it has, the guard calls `leave`, and the data isn't sent again.
 */
export function useResubmitGuard<Order>(hasArrived: (order: Order) => Promise<boolean>, leave: () => Promise<never>) {
  let mayHaveArrived = false
  return {
    unknown: () => void (mayHaveArrived = true),
    /** A guard that lets the action continue only if the data has not arrived yet. */
    isNew: async ({ order, wait }: Attempt<Order>) =>
      !mayHaveArrived || !(await wait(hasArrived(order))) || wait(leave()),
  }
}
