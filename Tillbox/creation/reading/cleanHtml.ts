import DOMPurify from 'dompurify'
import { formatHtmlContent } from '#shell/emoji/formatHtmlContent'
import { limitNesting } from './tags'

const TAGS = `p div section article center blockquote pre h1 h2 h3 h4 h5 h6 hr br ul ol li dl dt dd
  table caption colgroup col thead tbody tfoot tr th td figure figcaption img video audio source
  a span font b strong i em u s strike del ins mark big small sub sup code`.split(/\s+/)

const ADDRESSES = ['href', 'src', 'poster']

/** Allowed attributes that hold no URL. `id` and `name` are not allowed, since they would create global variables. */
const PLAIN = `alt title class style dir width height align valign colspan rowspan start type color size
  controls playsinline`.split(/\s+/)

/**
 * Turns a relative URL into a full one, like the browser does. Undefined if the URL is invalid or empty, or if it links
 * to a place within the text ("#top").
 */
function absoluteAddress(address: string): string | undefined {
  if (!address || address.startsWith('#')) return
  try {
    return new URL(address, document.baseURI).href
  } catch {
    // The address is invalid.
  }
}

DOMPurify.addHook('uponSanitizeAttribute', (_element, attribute) => {
  if (!ADDRESSES.includes(attribute.attrName)) return
  const address = absoluteAddress(attribute.attrValue)
  if (address) attribute.attrValue = address
  else attribute.keepAttr = false
})

/** Makes rich text safe to show. Keeps links, pictures and simple formatting, and removes everything else. */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(limitNesting(formatHtmlContent(html)), {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: [...ADDRESSES, ...PLAIN],
    ADD_URI_SAFE_ATTR: PLAIN,
    ALLOWED_URI_REGEXP: /^https?:/i,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
