import { reactive } from 'vue'
import type { Attempt, Id } from '#common'
import { host } from '#shell/host'
import type { WithdrawSubmitResult } from './requests'

/** What follows once the server has taken a withdrawal to a chain. `success` is for `TransSuccess`. */
export function useSigning(reload: () => unknown) {
  const success = reactive({ visible: false, orderId: '', type: 0 as 0 | 1 })
  const show = (id: Id | undefined, type: 0 | 1) =>
    Object.assign(success, { visible: true, orderId: String(id ?? ''), type })

  /** The host signs it now, or it waits for review. Nothing is busy meanwhile: a silent host holds nobody up. */
  function handOver({ withDrawSignVo, orderId }: WithdrawSubmitResult, coin: object, { wait }: Attempt): void {
    if (!withDrawSignVo) return void show(orderId, 1)
    void wait(host.ask('withdrawal', { ...withDrawSignVo, ...coin })).then((isSigned) => {
      if (!isSigned) return
      show(withDrawSignVo.nonce, 0)
      reload()
    })
  }

  return { success, handOver }
}
