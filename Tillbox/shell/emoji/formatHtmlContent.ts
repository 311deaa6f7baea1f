import emoji from './emoji.json'

/** Whether the platform has an emoji of this name. */
export const checkEmoji = (name: string) => Object.prototype.hasOwnProperty.call(emoji, name)

/** Rich text with every emoji name in square brackets replaced by its picture. */
export function formatHtmlContent(html: string): string {
  // An open bracket takes the rest of the text, so that nothing is searched twice.
  return html.replace(/\[([^\]]+)(\]?)/g, (token, name: string, end: string) => {
    if (!end || !checkEmoji(name)) return token
    const address = new URL(`emoji/${name}.png`, document.baseURI).href
    return `<img class="emoji-item" style="display: inline;" src="${address}">`
  })
}
