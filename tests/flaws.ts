import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type axe from 'axe-core'

const axeFile = createRequire(import.meta.url).resolve('axe-core/axe.min.js')

/** Runs in the page. Describes each flaw. */
async function findFlaws(): Promise<string[]> {
  // Wait until everything has faded in, since that affects the contrast of colours.
  const moving = document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity)
  await Promise.all(moving.map(({ finished }) => finished.catch(() => {})))

  // Like the app's own screens, the pages can't be zoomed.
  const rules = { 'meta-viewport': { enabled: false } }
  const { violations } = await (Reflect.get(window, 'axe') as typeof axe).run({ rules, resultTypes: ['violations'] })
  const { scrollWidth, clientWidth } = document.documentElement
  return [
    ...violations.flatMap(({ id, nodes }) =>
      nodes.map(({ target, any }) => `${id} at ${target}: ${any[0]?.message ?? ''}`),
    ),
    ...(document.body.innerText.match(/\bundefined\b|\bnull\b|\bNaN|\[object|Invalid Date|{\w+}/g) ?? []).map(
      (slip) => `shows ${slip}`,
    ),
    ...(scrollWidth > clientWidth ? [`${scrollWidth} px wide`] : []),
  ]
}

/** Returns what is wrong on the screen: violations of accessibility rules, texts such as "undefined", too much width. */
export async function flawsOf(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(await readFile(axeFile, 'utf8'))
  return page.evaluate(findFlaws)
}
