import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'

/** The commands to look for. The first one is a Chromium without a window, which opens pages in half the time. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']

const works = (file) => spawnSync(file, ['--version'], { stdio: 'ignore' }).status === 0

function findOnPath() {
  for (const name of NAMES) {
    const found = spawnSync('which', [name], { encoding: 'utf8' })
    if (found.status === 0) return found.stdout.trim()
  }
}

/** Returns Playwright's own Chromium, and downloads it if necessary and possible. */
async function downloadChromium() {
  const { chromium } = await import('@playwright/test')
  const file = chromium.executablePath()
  if (!existsSync(file)) spawnSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'inherit', shell: true })
  return existsSync(file) ? file : undefined
}

/** Installs Chromium from the system's packages, if this user may do so. */
function installPackage() {
  if (process.platform !== 'linux' || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return
  console.log('Installing Chromium …')
  const options = { stdio: ['ignore', 'ignore', 'inherit'] }
  execFileSync('apt-get', ['update', '-qq'], options)
  for (const name of ['chromium-headless-shell', 'chromium']) {
    if (spawnSync('apt-get', ['install', '-y', '-qq', name], options).status === 0) return findOnPath()
  }
}

/** Finds a Chromium for the browser tests: from the `CHROMIUM` setting, the path, the system's packages, or a download. */
export async function findChromium() {
  const file = process.env.CHROMIUM || findOnPath() || installPackage() || (await downloadChromium())
  if (file && works(file)) return file
  throw new Error('No Chromium found: install one, or name it in the CHROMIUM setting')
}
