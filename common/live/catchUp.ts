/** What the channel tells may not be readable before. */
const READ_LAG = 2000
/** A load that gets no answer holds up the next one no longer than this. */
const LONGEST_TURN = 5000

/**
 * Loads what a page shows of a game. `hasMissed` says that notices may have been lost, so anything may have changed.
 * It never fails, and answers true where it has found something new. Nobody asked for it, so it makes its requests `quietly`.
 */
export type Load = (hasMissed: boolean) => Promise<unknown>

/**
 * Has one load run at a time, and one after it for all that is told meanwhile.
 * What is told out of sight waits for `resume`.
 */
export function createCatchUp(load: Load) {
  let due = 0
  let hasMissed = false
  let isBusy = false
  let timer: ReturnType<typeof setTimeout> | undefined
  const pause = (time: number) => new Promise<void>((resolve) => (timer = setTimeout(resolve, time)))

  async function work() {
    if (isBusy) return
    isBusy = true
    while (due && !document.hidden) {
      due--
      const missed = hasMissed
      hasMissed = false
      const isNews = await Promise.race([load(missed), pause(LONGEST_TURN)])
      clearTimeout(timer)
      if (isNews && due < 2) due = 0
      if (due) await pause(READ_LAG)
    }
    isBusy = false
  }

  return {
    /** Notices may have been lost. */
    missed() {
      hasMissed = true
      due ||= 1
      void work()
    },
    /** A notice has hinted at something that only a load can tell: at once, or a little later. */
    told() {
      due = 2
      void work()
    },
    /** The page is in sight again. */
    resume: () => void work(),
    end() {
      due = 0
      clearTimeout(timer)
    },
  }
}
