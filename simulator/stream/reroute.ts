/**
 * Pages open the live channel on the production host, whatever the phone tells them. This script for the head of a
 * page plays the phone's network: it leads that address, and no other, to the server that the page came from.
 */
export const rerouteScript = (productionHost: string) => `{
  const from = ${JSON.stringify(`${productionHost}/stream/`.replace(/^http/, ''))}
  const here = location.origin.replace(/^http/, '') + '/stream/'
  const reroute = (url) => String(url).replace(/^(http|ws)(.*)/, (all, scheme, rest) =>
    rest.startsWith(from) ? scheme + here + rest.slice(from.length) : all)
  const { open } = XMLHttpRequest.prototype
  XMLHttpRequest.prototype.open = function (method, url, ...rest) { open.call(this, method, reroute(url), ...rest) }
  window.WebSocket = class extends WebSocket { constructor(url, ...rest) { super(reroute(url), ...rest) } }
}`

/** The same for the wallet server, whose address is a setting of the pages. */
export const walletRerouteScript = (walletHost: string) => `{
  const from = ${JSON.stringify(`${walletHost}/`)}
  const { fetch } = window
  window.fetch = (url, ...rest) =>
    fetch(String(url).startsWith(from) ? location.origin + '/api/__wallet/' + String(url).slice(from.length) : url, ...rest)
}`
