/**
 * Matches a tag or a comment. A ">" in quotes doesn't end the tag, and the "<" in "1 < 2" doesn't start one. Like in
 * browsers, an unclosed tag extends to the end of the text. This also keeps the search fast in long texts.
 */
export const TAG = /(<(?:!--[^]*?(?:-->|$)|[a-z/!?](?:=\s*"[^"]*"?|=\s*'[^']*'?|[^>])*>?))/gi

/** Elements that don't count as nested: they are empty, or end where the next one starts. */
const FLAT =
  /^(?:area|base|br|col|embed|hr|img|input|link|meta|param|source|track|wbr|p|li|dt|dd|t[rdh]|t(?:head|body|foot))$/

/** Formatting elements. If one of them isn't closed, browsers repeat it in each block that follows. */
const REPEATED = /^(?:a|b|big|code|em|font|i|nobr|s|small|strike|strong|tt|u)$/

/**
 * How many elements may be open at once, and how often browsers may have to repeat unclosed formatting elements. Real
 * articles stay far below both limits.
 */
const MAX_OPEN = 50
const MAX_REPEATS = 50_000

/** Replaces a removed tag, so that the texts around it can't form a new one. */
const GAP = '<wbr>'

/** Removes tags that are nested too deeply. With many of them, even a short text can block a browser for minutes. */
export function limitNesting(html: string): string {
  const open = new Map<string, number>()
  let allOpen = 0
  let repeatedOpen = 0
  let repeats = 0
  return html.replace(TAG, (tag) => {
    const [, end, name] = /^<(\/?)([a-z][^\s/>]*)/.exec(tag.toLowerCase()) ?? []
    if (!name) return tag
    const isRepeated = REPEATED.test(name)
    if (!isRepeated && (repeats += repeatedOpen) > MAX_REPEATS) return GAP
    const openAlike = open.get(name) ?? 0
    if (FLAT.test(name) || (end && !openAlike)) return tag
    // Self-closing tags are common in drawings (SVG). In other places, browsers would leave them open, so add an end tag.
    if (!end && /["'\s]\/>$/.test(tag)) return `${tag}</${name}>`
    if (!end && allOpen >= MAX_OPEN) return GAP
    const step = end ? -1 : 1
    open.set(name, openAlike + step)
    allOpen += step
    if (isRepeated) repeatedOpen += step
    return tag
  })
}
