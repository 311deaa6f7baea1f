type Fields = Record<string, unknown>

/**
 * Addresses that are kept in reports: the page with its routes, in the two forms that the client uses, the scripts, and Vue's
 * error reference. All others may say something about a user: they lead to photos, avatars or profiles.
 */
const KEPT_ADDRESSES = [
  `${location.origin}${location.pathname}#`,
  `${location.origin}/#`,
  '/',
  new URL('assets/', location.href).href,
  'https://vuejs.org/error-reference/',
]

/** Fields that are removed: they have parameters of the route, or the value of a rejected promise. */
const REMOVED_FIELDS = /^(extra$|query\.|params\.|url\.(path|query|fragment))/

/** Attributes of recorded elements that only affect their look. All others are removed: they may have texts of the user. */
const STYLE_ATTRIBUTES =
  /^(class|style|type|value|role|disabled|rr_.+|data-v-.+|aria-(checked|current|pressed|selected))$/

/** The kinds of entries that are about a request. */
const REQUEST_KINDS: unknown[] = ['fetch', 'xhr', 'resource.fetch', 'resource.xhr', 'http.client']

/** The kind of a breadcrumb, a recorded event or a span. */
const kindOf = ({ category, op, 'sentry.op': spanOp }: Fields) =>
  category ?? op ?? (spanOp as Fields | undefined)?.value

/**
 * Removes the attributes of recorded elements that may have texts of the user. Keeps the attributes of spans, which are
 * objects, and lists of changed elements.
 */
const withoutTexts = (attributes: object) =>
  Array.isArray(attributes)
    ? attributes
    : Object.fromEntries(
        Object.entries(attributes).filter(([name, value]) => typeof value === 'object' || STYLE_ATTRIBUTES.test(name)),
      )

function shortAddress(address: string, isRequest: boolean) {
  const plain = address.replace(/\?[^#]+/g, '')
  if (KEPT_ADDRESSES.some((own) => `${plain}#`.startsWith(own))) return plain
  // In request paths, ids and codes are always last, so replace the last segment.
  return isRequest ? plain.replace(/[^/]*$/, '…') : plain.replace(/(:\/\/[^/#]*).*/, '$1')
}

/**
 * Returns a part of a report without the user's data: query strings, addresses of pictures, and texts in double quotes. The
 * quoted texts are pieces of server replies in error messages, or labels in the names of elements.
 */
export function withoutUserData(part: unknown, ofRequest = false): unknown {
  if (typeof part === 'string') {
    return part
      .replace(/"[^]*"\S*/, '…')
      .replace(/(\b[a-z]+:\/|^)\/[^\s"<>]*/gi, (address) => shortAddress(address, ofRequest))
  }
  if (Array.isArray(part)) return part.map((inner) => withoutUserData(inner, ofRequest))
  // Style sheets have no user data, and need their quotes.
  if (typeof part !== 'object' || !part || 'isStyle' in part) return part
  const isRequest = ofRequest || REQUEST_KINDS.includes(kindOf(part as Fields))
  return Object.fromEntries(
    Object.entries(part)
      .filter(([name]) => !REMOVED_FIELDS.test(name))
      .map(([name, value]) => [name, withoutUserData(name === 'attributes' ? withoutTexts(value) : value, isRequest)]),
  )
}
