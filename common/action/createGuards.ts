import type { Host } from '../host/createHost'
import { toast } from '../notices/toast'
import type { Holder } from '../server/createApiClient'
import { lacksBackup, session } from '../session'
import { withTimeout } from '../timeout'
import type { Attempt } from './attempt'

/** How long a tap waits for the host to say whether its wallet has a backup by now. */
const BACKUP_STATUS_TIMEOUT_MS = 1000

/** Guards that ask the host. An action lists the ones it needs, in its own order. */
export function createGuards(host: Host) {
  return {
    /** Lets the action continue if the host's wallet has a backup; otherwise opens the host's backup screen. */
    async backedUp({ wait }: Attempt): Promise<boolean> {
      if (!lacksBackup()) return true
      // The user may have made a backup since the page was opened, so ask again. An answer after the timeout counts for the
      // next tap.
      const update = host.ask('getPageArgs', '').then((args) => {
        if (args) session.args = { ...session.args, mpcBackupStatus: args.mpcBackupStatus }
      })
      await wait(withTimeout(update, BACKUP_STATUS_TIMEOUT_MS))
      if (lacksBackup()) host.tell('backupMpc', '')
      return !lacksBackup()
    },

    /** Has the user confirm in the host app. If they decline, the action ends silently. */
    confirmed: ({ wait }: Attempt) => wait(host.confirmByHost()),

    /** Like `confirmed`, but shows a text if the user declines. */
    confirmedOr:
      (text: () => string) =>
      async ({ wait }: Attempt) =>
        (await wait(host.confirmByHost())) || toast(text()),

    /**
     * Stops the action if the user is banned, and has the host say so. The action also stops if the request `check`
     * fails or is refused. With `passesRefusal`, a refused `check` lets the action continue. So does a reply without a
     * result.
     */
    notBannedBy:
      (check: () => Promise<Holder<{ banStatus?: boolean }>>, { passesRefusal = false } = {}) =>
      async ({ wait }: Attempt) => {
        const answer = check().then((holder) => (passesRefusal && holder.value ? holder.value.result : holder))
        return !(await wait(answer))?.banStatus || host.tell('openBanView', 4)
      },
  }
}
