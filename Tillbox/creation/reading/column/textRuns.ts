import { TAG } from '../tags'

/** Markup as texts and tags in turn: the texts stand at the even places, and may be empty. */
const cut = (html: string) => html.split(TAG)

const isRun = (piece: string, index: number) => index % 2 === 0 && piece !== ''

/** What stands between the tags, in order. */
export const runsOf = (html: string) => cut(html).filter(isRun)

/** A translator may hand back "&lt;" as it got it or as "<": neither becomes a tag. */
const asText = (run: string) => run.replace(/</g, '&lt;').replace(/>/g, '&gt;')

/** The markup with other runs in place of its own. A missing or empty one leaves the run that was there. */
export function withRuns(html: string, runs: (string | undefined)[]): string {
  let next = 0
  return cut(html)
    .map((piece, index) => (isRun(piece, index) && asText(String(runs[next++] ?? ''))) || piece)
    .join('')
}
