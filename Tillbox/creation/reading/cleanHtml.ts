import DOMPurify from 'dompurify'
import { formatHtmlContent } from '#shell/emoji/formatHtmlContent'
import { withoutPiles } from './tags'

const TAGS = `p div section article center blockquote pre h1 h2 h3 h4 h5 h6 hr br ul ol li dl dt dd
  table caption colgroup col thead tbody tfoot tr th td figure figcaption img video audio source
  a span font b strong i em u s strike del ins mark big small sub sup code`.split(/\s+/)

const ADDRESSES = ['href', 'src', 'poster']

/** Attributes that hold no address. Without `id` and `name` no element becomes a global of the page. */
const PLAIN = `alt title class style dir width height align valign colspan rowspan start type color size
  controls playsinline`.split(/\s+/)

/** The address in full, as the page's browser reads it. An empty one, or a place within the text, leads nowhere. */
function inFull(address: string): string | undefined {
  if (!address || address.startsWith('#')) return
  try {
    return new URL(address, document.baseURI).href
  } catch {
    // No address at all.
  }
}

DOMPurify.addHook('uponSanitizeAttribute', (_element, attribute) => {
  if (!ADDRESSES.includes(attribute.attrName)) return
  const address = inFull(attribute.attrValue)
  if (address) attribute.attrValue = address
  else attribute.keepAttr = false
})

/** Rich text ready to be shown as markup: links, pictures and plain formatting stay, and nothing else does. */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(withoutPiles(formatHtmlContent(html)), {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: [...ADDRESSES, ...PLAIN],
    ADD_URI_SAFE_ATTR: PLAIN,
    ALLOWED_URI_REGEXP: /^https?:/i,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
