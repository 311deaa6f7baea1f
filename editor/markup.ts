/**
 * Builds the HTML strings that the editor inserts. Text and attribute values go through one
 * replacement of four characters, so a quote in a URL can't end its attribute: `a"b` becomes
 * `a&quot;b`.
 */
const entities: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' }

export function escape(text: string): string {
  return text.replace(/[&"<>]/g, (character) => entities[character])
}

/** Returns an `<img>` element with these attributes. */
export function image(attributes: Record<string, string | number>): string {
  const written = Object.keys(attributes).map((name) => ` ${name}="${escape(String(attributes[name]))}"`)
  return `<img${written.join('')}>`
}

export function video(url: string): string {
  return (
    '<div style="border-radius:8px;overflow:hidden">' +
    `<video src="${escape(url)}" controls playsinline webkit-playsinline` +
    ' style="width:100%;height:auto;display:block"></video></div><br>'
  )
}
