/**
 * Runs the project's commands. Installs missing packages first, so that the commands work on a fresh clone.
 * For that reason, this file may only import Node's built-in modules.
 */
import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)

const commands = ['start', 'test', 'build', 'bench', 'format']
const [, , command, ...rest] = process.argv
if (!commands.includes(command)) {
  console.error(`Usage: npm run ${commands.join(' | ')}`)
  process.exit(2)
}

const installed = 'node_modules/.package-lock.json'
if (!existsSync(installed) || statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs) {
  console.log('Installing the packages …')
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund'], { stdio: 'inherit', shell: true })
  if (status !== 0) process.exit(status ?? 1)
}

const { default: run } = await import(`./${command}.js`)
try {
  await run(rest)
} catch (error) {
  console.error(error.message)
  process.exit(1)
}
