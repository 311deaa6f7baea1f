import { createServer } from 'vite'
import { root } from './pageSets.js'

/** Starts the development server, with the simulated phone and the page sets. */
export default async function run() {
  const server = await createServer({ configFile: `${root}vite.config.ts`, root })
  await server.listen()
  server.printUrls()
}
