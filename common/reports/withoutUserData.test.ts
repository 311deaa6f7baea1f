/*
 * Feeds parts of reports to `withoutUserData` and compares what is left, by a table of name, input
 * and result. Some rows must come out unchanged, such as the place in a script and the style
 * sheet, so the table also guards against removing too much.
 */
import { expect, it } from 'vitest'
import { withoutUserData } from './withoutUserData'

const page = `${location.origin}/`
/**
 * The category marks the nested `url` as that of a request, so only its last segment is replaced:
 * `friend` becomes `…`. Without it, the address would be cut down to its host.
 */
const request = (url: string) => ({ category: 'fetch', data: { url } })

// In the first row, `?uid=7` is cut up to the `#`, and the second query up to the end. The route
// keeps its final `?` because nothing follows it. Quoted texts go from the first double quote to
// the last, with what touches it, hence the missing `]`.
it.each([
  ['the page', `${page}?uid=7#/withdraw?to=O'Brien&card=62`, `${page}#/withdraw`],
  ['a place in a script', `at a (${page}assets/app.js:2:80)`, `at a (${page}assets/app.js:2:80)`],
  ['a route', '/withdraw/:coinType?', '/withdraw/:coinType?'],
  ['a picture', 'IMG[src=https://files.example/10086421/passport.jpg?k=1].onload', 'IMG[src=https://files.example'],
  ['a picture from the host of the page', `${page}files/passport.jpg`, location.origin],
  ['a request', request('https://api.example/user/query/friend?x=1'), request('https://api.example/user/query/…')],
  [
    'a broken reply',
    `Unexpected token 'L', ..."name":"Lin", "id":7} is not valid JSON`,
    "Unexpected token 'L', ...… is not valid JSON",
  ],
  ['a labelled element', 'li > button[aria-label="Lin Yuehua"]', 'li > button[aria-label=…'],
  [
    'a span',
    { 'query.to': '0x5a', 'params.id': '7', 'url.path': '/follow/0x5a', 'sentry.op': 'navigation' },
    { 'sentry.op': 'navigation' },
  ],
  [
    'a recorded element',
    { attributes: { class: 'avatar', 'data-initial': 'L', href: '/u/7', style: { width: '9px' } } },
    { attributes: { class: 'avatar', style: { width: '9px' } } },
  ],
  [
    'a recorded change of elements',
    { attributes: [{ id: 7, attributes: { class: 'on', 'data-initial': 'L' } }] },
    { attributes: [{ id: 7, attributes: { class: 'on' } }] },
  ],
  [
    'a failed promise',
    { message: 'Object captured', extra: { reply: { card: '62' } } },
    { message: 'Object captured' },
  ],
  [
    'a style sheet',
    { isStyle: true, textContent: 'q { quotes: "«" "»" }' },
    { isStyle: true, textContent: 'q { quotes: "«" "»" }' },
  ],
])("removes the user's data from %s", (_kind, part, left) => {
  expect(withoutUserData(part)).toEqual(left)
})
