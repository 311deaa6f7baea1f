import type { Host } from '../host/createHost'
import { toast } from '../notices/toast'
import type { Holder } from '../server/createApiClient'
import type { Id } from '../server/records'

export interface GuardOptions {
  host: Host
  /** "0" where the host's wallet has no backup. */
  backupStatus: () => string | null
  banCheck: () => Promise<Holder<{ banStatus?: boolean }>>
  /** Shown when the user doesn't confirm. */
  refusedText: () => string
}

/**
 * The guards of money actions, to be called in the action's own order. Each tells whether the action may go on;
 * where it may not, the user has been told why.
 */
export function createGuards({ host, backupStatus, banCheck, refusedText }: GuardOptions) {
  return {
    async notBanned(): Promise<boolean> {
      const banned = Boolean((await banCheck()).value?.result?.banStatus)
      if (banned) host.tell('openBanView', 4)
      return !banned
    },

    backedUp(): boolean {
      const missing = backupStatus() === '0'
      if (missing) host.tell('backupMpc', '')
      return !missing
    },

    /** Whether the wallet can pay the network's fee; the caller tells the user. */
    async enoughGas(gasLimit: Id, chainId: Id): Promise<boolean> {
      return Boolean(await host.ask('checkGas', { num: gasLimit, chainId }))
    },

    async confirmed(): Promise<boolean> {
      const yes = await host.confirmByHost()
      if (!yes) toast(refusedText())
      return yes
    },
  }
}
