type Fields = Record<string, unknown>

/**
 * The page with its routes, in both ways in which the client writes them, the scripts of the build, and what Vue calls a
 * component's steps. Any other address may be the user's: a photo, an avatar, somebody's page.
 */
const OWN = [
  `${location.origin}${location.pathname}#`,
  `${location.origin}/#`,
  '/',
  new URL('assets/', location.href).href,
  'https://vuejs.org/error-reference/',
]

/** Fields for what a route's address or a failed promise held. */
const DATA = /^(extra$|query\.|params\.|url\.(path|query|fragment))/

/** What shapes a recorded element. Its other attributes may hold words and figures of the user. */
const LOOK = /^(class|style|type|value|role|disabled|rr_.+|data-v-.+|aria-(checked|current|pressed|selected))$/

const REQUESTS: unknown[] = ['fetch', 'xhr', 'resource.fetch', 'resource.xhr', 'http.client']

/** What a breadcrumb, a recorded event or the attributes of a span tell of. */
const kindOf = ({ category, op, 'sentry.op': spanOp }: Fields) =>
  category ?? op ?? (spanOp as Fields | undefined)?.value

/** Attributes of spans are records themselves, and stay. So does the list of elements whose attributes have changed. */
const lookOf = (attributes: object) =>
  Array.isArray(attributes)
    ? attributes
    : Object.fromEntries(
        Object.entries(attributes).filter(([name, value]) => typeof value === 'object' || LOOK.test(name)),
      )

function shortAddress(address: string, isRequest: boolean) {
  const plain = address.replace(/\?[^#]+/g, '')
  if (OWN.some((own) => `${plain}#`.startsWith(own))) return plain
  // Where a request's path holds an id or a typed code, it ends in it.
  return isRequest ? plain.replace(/[^/]*$/, '…') : plain.replace(/(:\/\/[^/#]*).*/, '$1')
}

/**
 * A part of a report without what belongs to the user: queries, addresses of pictures, and what stands in quotes, which
 * is a piece of a reply in an error's message, and a label in the name of an element.
 */
export function withoutUserData(part: unknown, ofRequest = false): unknown {
  if (typeof part === 'string') {
    return part
      .replace(/"[^]*"\S*/, '…')
      .replace(/(\b[a-z]+:\/|^)\/[^\s"<>]*/gi, (address) => shortAddress(address, ofRequest))
  }
  if (Array.isArray(part)) return part.map((inner) => withoutUserData(inner, ofRequest))
  // Style sheets come with the build, and would lose their quotes.
  if (typeof part !== 'object' || !part || 'isStyle' in part) return part
  const isRequest = ofRequest || REQUESTS.includes(kindOf(part as Fields))
  return Object.fromEntries(
    Object.entries(part)
      .filter(([name]) => !DATA.test(name))
      .map(([name, value]) => [name, withoutUserData(name === 'attributes' ? lookOf(value) : value, isRequest)]),
  )
}
