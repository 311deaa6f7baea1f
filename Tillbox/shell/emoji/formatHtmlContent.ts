import DOMPurify from 'dompurify'
import emoji from './emoji.json'

/** Whether the platform has an emoji of this name. */
export const checkEmoji = (name: string) => Object.prototype.hasOwnProperty.call(emoji, name)

/** Rich text with every emoji name in square brackets replaced by its picture. */
export function formatHtmlContent(html: string): string {
  return html.replace(/\[([^\]]+)\]/g, (token, name: string) => {
    if (!checkEmoji(name)) return token
    const address = new URL(`emoji/${name}.png`, document.baseURI).href
    return `<img class="emoji-item" style="display: inline;" src="${address}">`
  })
}

/** Rich text ready to be shown as markup: links, pictures and plain formatting stay, whatever could run goes. */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(formatHtmlContent(html), {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'textarea', 'select'],
    // An element's id or name would become a global of the page.
    FORBID_ATTR: ['id', 'name'],
    // Every other attribute has to pass as an address.
    ADD_URI_SAFE_ATTR: ['width', 'height', 'colspan', 'rowspan', 'align', 'start', 'color', 'size', 'dir'],
    ALLOWED_URI_REGEXP: /^https?:/i,
  })
