import { TAG } from '../tags'

/** Splits markup into texts and tags in turn. The texts have even indexes and may be empty. */
const split = (html: string) => html.split(TAG)

const isText = (piece: string, index: number) => index % 2 === 0 && piece !== ''

/** The texts between the tags, in order. */
export const textsOf = (html: string) => split(html).filter(isText)

/** Escapes a translated text, so that it contains no tags. The translator may return the "&lt;" of the original as "<". */
const asText = (text: string) => text.replace(/</g, '&lt;').replace(/>/g, '&gt;')

/** Replaces the texts in markup, in order. Where the new text is missing or empty, the old one stays. */
export function replaceTexts(html: string, texts: (string | undefined)[]): string {
  let next = 0
  return split(html)
    .map((piece, index) => (isText(piece, index) && asText(String(texts[next++] ?? ''))) || piece)
    .join('')
}
