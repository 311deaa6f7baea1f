/**
 * Returns a script for the head of a page. Pages always open the live channel on the production host. The script
 * redirects these connections, and no others, to the server that the page was loaded from.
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

/** Returns a script that redirects requests to the wallet server in the same way. Its address is set in `.env`. */
export const walletRerouteScript = (walletHost: string) => `{
  const from = ${JSON.stringify(`${walletHost}/`)}
  const { fetch } = window
  window.fetch = (url, ...rest) =>
    fetch(String(url).startsWith(from) ? location.origin + '/api/__wallet/' + String(url).slice(from.length) : url, ...rest)
}`
