import { spawn } from 'node:child_process'
import { rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { buildEditor } from '../editor/build.js'
import { pageSets, root } from './pageSets.js'

/** Set before the template compiler loads: only then does it leave out comments. */
const env = { ...process.env, NODE_ENV: 'production' }

/** Runs a program of its own, so that all go on together. */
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

/** All page sets and the editor page, in `dist/`. */
export async function buildPages() {
  rmSync(`${root}dist`, { recursive: true, force: true })
  await Promise.all([...pageSets.map((name) => buildPageSet(name)), buildEditor(`${root}dist/editor`)])
}

/** A misspelt text key or request field stops the build. */
const checkTypes = () => run('types', `${root}node_modules/vue-tsc/bin/vue-tsc.js`, ['--noEmit'])

export default async function build() {
  await checkTypes()
  await buildPages()
}
