import type { Attempt } from '#common'

/**
 * For a form whose contents must not arrive twice: after a try that got no reply, the next tap first asks the server
 * whether it has them already, and then ends the page as `leave` does.
 */
export function useOnlyOnce<Order>(hasArrived: (order: Order) => Promise<boolean>, leave: () => Promise<never>) {
  let mayHaveArrived = false
  return {
    unknown: () => void (mayHaveArrived = true),
    /** The guard. */
    isNew: async ({ order, wait }: Attempt<Order>) =>
      !mayHaveArrived || !(await wait(hasArrived(order))) || wait(leave()),
  }
}
