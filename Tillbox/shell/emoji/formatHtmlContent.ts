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

const TAGS = `p div section article center blockquote pre h1 h2 h3 h4 h5 h6 hr br ul ol li dl dt dd
  table caption colgroup col thead tbody tfoot tr th td figure figcaption img video audio source
  a span font b strong i em u s strike del ins mark big small sub sup code`.split(/\s+/)

/** Attributes that hold no address. Without `id` and `name` no element becomes a global of the page. */
const PLAIN = `alt title class style dir width height align valign colspan rowspan start type color size
  controls playsinline`.split(/\s+/)

/** Rich text ready to be shown as markup: links, pictures and plain formatting stay, and nothing else does. */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(formatHtmlContent(html), {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: ['href', 'src', 'poster', ...PLAIN],
    ADD_URI_SAFE_ATTR: PLAIN,
    ALLOWED_URI_REGEXP: /^https?:/i,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
