import { createServer } from 'vite'
import { root } from './pageSets.js'

/** Serves the simulated phone, with the page sets for development. */
export default async function run() {
  const server = await createServer({ configFile: `${root}vite.config.ts`, root })
  await server.listen()
  server.printUrls()
}
