/** The pause between two loads. Reads lag behind writes, so a load right after a notice may return outdated data. */
const PAUSE_MS = 2000
/** If a load takes longer, the next one no longer waits for it. */
const LOAD_TIMEOUT_MS = 5000

/**
 * Loads the data of a live page. If `hasMissed` is true, notices may have been lost, so anything may have changed.
 *
 * It resolves to true if it has found something new, and must not reject. Make its requests `quietly`: the user hasn't asked
 * for them, so a failure shouldn't show a toast.
 */
export type Load = (hasMissed: boolean) => Promise<unknown>

/**
 * Decides when a live page loads its data. Only one load runs at a time; all notices that arrive meanwhile share the next
 * one. While the page is hidden, loads wait for `resume`.
 */
export function createCatchUp(load: Load) {
  let due = 0
  let hasMissed = false
  let isBusy = false
  let timer: ReturnType<typeof setTimeout> | undefined
  const pause = (time: number) => new Promise<void>((resolve) => (timer = setTimeout(resolve, time)))

  /** Runs the loads that are due, unless it is running already. */
  async function work() {
    if (isBusy) return
    isBusy = true
    while (due && !document.hidden) {
      due--
      const missed = hasMissed
      hasMissed = false
      const isNews = await Promise.race([load(missed), pause(LOAD_TIMEOUT_MS)])
      clearTimeout(timer)
      if (isNews && due < 2) due = 0
      if (due) await pause(PAUSE_MS)
    }
    isBusy = false
  }

  return {
    /** Call when notices may have been lost. Loads once. */
    requestFullLoad() {
      hasMissed = true
      due ||= 1
      void work()
    },
    /** Call when a notice says that something has changed. Loads at once, and once more if that load finds nothing new. */
    requestLoad() {
      due = 2
      void work()
    },
    /** Call when the page is visible again. */
    resume: () => void work(),
    end() {
      due = 0
      clearTimeout(timer)
    },
  }
}
