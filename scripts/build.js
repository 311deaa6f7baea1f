import { spawn } from 'node:child_process'
import { rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { buildEditor } from '../editor/build.js'
import { pageSets, root } from './pageSets.js'

/** `NODE_ENV` must be set before the template compiler loads. Only then does the compiler leave out comments. */
const env = { ...process.env, NODE_ENV: 'production' }

/** Runs a script in its own process, so that several can run in parallel. */
function run(title, script, args) {
  return new Promise((resolve, reject) => {
    spawn(process.execPath, [script, ...args], { cwd: root, stdio: 'inherit', env }).on('close', (status) => {
      if (status !== 0) return reject(new Error(`${title}: failed`))
      console.log(`${title}: done`)
      resolve()
    })
  })
}

export const buildPageSet = (name, ...flags) =>
  run(name, fileURLToPath(new URL('buildPageSet.js', import.meta.url)), [name, ...flags])

/** Builds all page sets and the editor page into `dist/`. */
export async function buildPages() {
  rmSync(`${root}dist`, { recursive: true, force: true })
  await Promise.all([...pageSets.map((name) => buildPageSet(name)), buildEditor(`${root}dist/editor`)])
}

/** Checks the types. The build fails if, for example, a text key or a request field is misspelt. */
const checkTypes = () => run('types', `${root}node_modules/vue-tsc/bin/vue-tsc.js`, ['--noEmit'])

export default async function build() {
  await checkTypes()
  await buildPages()
}
