import emoji from './emoji.json'

/** Whether there is an emoji with this name. */
export const checkEmoji = (name: string) => Object.prototype.hasOwnProperty.call(emoji, name)

/** Replaces the emoji names in rich text, such as "[Smile]", by their pictures. */
export function formatHtmlContent(html: string): string {
  // The closing bracket is optional, so that an unclosed "[" matches the rest of the text. Otherwise, the rest would be
  // searched again from each further "[", which is slow in long texts.
  return html.replace(/\[([^\]]+)(\]?)/g, (token, name: string, end: string) => {
    if (!end || !checkEmoji(name)) return token
    const address = new URL(`emoji/${name}.png`, document.baseURI).href
    return `<img class="emoji-item" style="display: inline;" src="${address}">`
  })
}
