import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type axe from 'axe-core'

const axeFile = createRequire(import.meta.url).resolve('axe-core/axe.min.js')

/** Runs in the page. */
async function findFlaws(): Promise<string[]> {
  // Colours are judged once everything has faded in.
  const moving = document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity)
  await Promise.all(moving.map(({ finished }) => finished.catch(() => {})))

  // The pages can't be zoomed, as the app's own screens can't.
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

/** What no screen may have: a violation of the rules of accessibility, a slip in its text, more width than the phone. */
export async function flawsOf(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(await readFile(axeFile, 'utf8'))
  return page.evaluate(findFlaws)
}
