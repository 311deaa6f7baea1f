import type { Host } from '../host/createHost'
import { toast } from '../notices/toast'
import type { Holder } from '../server/createApiClient'
import { lacksBackup } from '../session'
import type { Attempt } from './attempt'

/** The guards that need the host. An action names them in its own order. */
export function createGuards(host: Host) {
  return {
    /** Hands over to the host's backup where its wallet has none. */
    backedUp(): boolean {
      if (lacksBackup()) host.tell('backupMpc', '')
      return !lacksBackup()
    },

    /** The user confirms at the host; a no ends the action without a word. */
    confirmed: ({ wait }: Attempt) => wait(host.confirmByHost()),

    /** The same, with a text for a no. */
    confirmedOr:
      (text: () => string) =>
      async ({ wait }: Attempt) =>
        (await wait(host.confirmByHost())) || toast(text()),

    /**
     * Hands over to the host's ban notice. A check that fails ends the action; one without a result lets it go on,
     * and with `passesRefusal` so does one that the server refuses.
     */
    notBannedBy:
      (check: () => Promise<Holder<{ banStatus?: boolean }>>, { passesRefusal = false } = {}) =>
      async ({ wait }: Attempt) => {
        const answer = check().then((holder) => (passesRefusal && holder.value ? holder.value.result : holder))
        return !(await wait(answer))?.banStatus || host.tell('openBanView', 4)
      },
  }
}
