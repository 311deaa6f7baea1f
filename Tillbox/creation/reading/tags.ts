/**
 * A tag or a comment. A ">" within quotes doesn't end its tag, and the "<" of "1 < 2" begins none. What never ends
 * goes up to the end of the text, as browsers take it, so that a long text is gone through only once.
 */
export const TAG = /(<(?:!--[^]*?(?:-->|$)|[a-z/!?](?:=\s*"[^"]*"?|=\s*'[^']*'?|[^>])*>?))/gi

/** These hold nothing, or end by themselves where the next one begins. */
const FLAT =
  /^(?:area|base|br|col|embed|hr|img|input|link|meta|param|source|track|wbr|p|li|dt|dd|t[rdh]|t(?:head|body|foot))$/

/** Where one of these is left open, browsers repeat it in each block that follows. */
const REPEATED = /^(?:a|b|big|code|em|font|i|nobr|s|small|strike|strong|tt|u)$/

/** Far more than an article has. */
const MOST_OPEN = 50
const MOST_REPEATS = 50_000

/** Stands for a tag left out, so that the texts around it don't join to another one. */
const GAP = '<wbr>'

/** A short text whose tags pile up can keep a browser busy for minutes. Here those that are too many lose their effect. */
export function withoutPiles(html: string): string {
  const open = new Map<string, number>()
  let allOpen = 0
  let repeatedOpen = 0
  let repeats = 0
  return html.replace(TAG, (tag) => {
    const [, end, name] = /^<(\/?)([a-z][^\s/>]*)/.exec(tag.toLowerCase()) ?? []
    if (!name) return tag
    const isRepeated = REPEATED.test(name)
    if (!isRepeated && (repeats += repeatedOpen) > MOST_REPEATS) return GAP
    const alike = open.get(name) ?? 0
    if (FLAT.test(name) || (end && !alike)) return tag
    // Drawings have many that close themselves. Elsewhere browsers would leave them open.
    if (!end && /["'\s]\/>$/.test(tag)) return `${tag}</${name}>`
    if (!end && allOpen >= MOST_OPEN) return GAP
    const step = end ? -1 : 1
    open.set(name, alike + step)
    allOpen += step
    if (isRepeated) repeatedOpen += step
    return tag
  })
}
