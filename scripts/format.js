import { spawnSync } from 'node:child_process'

/** Formats the given files, or all files if none are given, in the style that `npm test` checks. */
export default function format(files) {
  const args = ['prettier', '--write', '--log-level=warn', ...(files.length ? files : ['.'])]
  process.exitCode = spawnSync('npx', args, { stdio: 'inherit', shell: process.platform === 'win32' }).status ?? 1
}
