import { spawn } from 'node:child_process'
import { rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { buildEditor } from '../editor/build.js'
import { pageSets, root } from './pageSets.js'

/** Builds a page set in a process of its own, so that all come out together. */
function buildPageSet(name) {
  const script = fileURLToPath(new URL('buildPageSet.js', import.meta.url))
  return new Promise((resolve, reject) => {
    spawn(process.execPath, [script, name], { stdio: 'inherit' }).on('close', (status) => {
      if (status !== 0) return reject(new Error(`${name} could not be built`))
      console.log(`built ${name}`)
      resolve()
    })
  })
}

export default async function run() {
  rmSync(`${root}dist`, { recursive: true, force: true })
  await Promise.all(pageSets.map(buildPageSet))
  await buildEditor(`${root}dist/editor`)
  console.log('built editor')
}
