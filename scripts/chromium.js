import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'

/** The first is the browser without its window, which opens a page in half the time. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']

const works = (file) => spawnSync(file, ['--version'], { stdio: 'ignore' }).status === 0

function onPath() {
  for (const name of NAMES) {
    const found = spawnSync('which', [name], { encoding: 'utf8' })
    if (found.status === 0) return found.stdout.trim()
  }
}

/** The browser that came with the test tool, downloaded where the machine allows it. */
async function ownDownload() {
  const { chromium } = await import('@playwright/test')
  const file = chromium.executablePath()
  if (!existsSync(file)) spawnSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'inherit', shell: true })
  return existsSync(file) ? file : undefined
}

/** The system's package, where this user may install one. */
function systemPackage() {
  if (process.platform !== 'linux' || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return
  console.log('Installing Chromium …')
  const options = { stdio: ['ignore', 'ignore', 'inherit'] }
  execFileSync('apt-get', ['update', '-qq'], options)
  for (const name of ['chromium-headless-shell', 'chromium']) {
    if (spawnSync('apt-get', ['install', '-y', '-qq', name], options).status === 0) return onPath()
  }
}

/** The Chromium for browser tests: the `CHROMIUM` setting, the one on the path, the system's, or a download. */
export async function findChromium() {
  const file = process.env.CHROMIUM || onPath() || systemPackage() || (await ownDownload())
  if (file && works(file)) return file
  throw new Error('No Chromium found: install one, or name it in the CHROMIUM setting')
}
