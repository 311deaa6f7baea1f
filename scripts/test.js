import { spawn } from 'node:child_process'
import { findChromium } from './chromium.js'
import { freePort } from './freePort.js'

/** Runs a tool and prints its output when it has ended, so that the outputs of tools that run in parallel don't mix. */
function tool(title, args, env = {}) {
  return new Promise((resolve) => {
    const child = spawn('npx', args, { env: { ...process.env, ...env }, shell: process.platform === 'win32' })
    const output = []
    child.stdout.on('data', (chunk) => output.push(chunk))
    child.stderr.on('data', (chunk) => output.push(chunk))
    child.on('close', (status) => {
      console.log(`\n── ${title}: ${status === 0 ? 'passed' : 'FAILED'}\n${Buffer.concat(output).toString().trim()}`)
      resolve(status === 0)
    })
  })
}

/** Checks types, lint, format and unit tests in parallel, then builds the pages and runs the browser tests on them. */
export default async function run(args) {
  const checks = await Promise.all([
    tool('types of the pages', ['vue-tsc', '--noEmit']),
    tool('types of tools and tests', ['vue-tsc', '--noEmit', '-p', 'tsconfig.tools.json']),
    tool('lint', ['eslint', '.', '--max-warnings=0']),
    tool('format', ['prettier', '--check', '--log-level=warn', '.']),
    tool('unit tests', ['vitest', 'run']),
  ])
  if (checks.includes(false)) process.exit(1)

  const { buildPages } = await import('./build.js')
  await buildPages()

  const env = { CHROMIUM: await findChromium(), PORT: String(await freePort()) }
  if (!(await tool('browser tests', ['playwright', 'test', ...args], env))) process.exit(1)
}
