/*
 * Builds a phone from the first simulated user and connects the page's calls to the simulated
 * answers. Each call is looked up by name in `answers` and gets the phone, the call's data and a
 * view that holds the page arguments.
 */
import type { HandlerName } from '#common/host/handlers'
import type { PageArgs } from '#common/host/records'
import { installAndroid } from '#simulator/host/android'
import { answers } from '#simulator/host/answers'
import type { PageView, Phone } from '#simulator/host/phone'
import { phoneUsers } from '#simulator/people'

/**
 * Runs in the page. Installs the host of the simulated phone without the phone around it, so that the host answers at once.
 */
export function install(args: PageArgs) {
  const [user] = phoneUsers
  const token = `session-${user.uid}-bench`
  const apiAddress = `${location.origin}/api`
  const phone: Phone = {
    user,
    token,
    apiAddress,
    settings: { lang: 'en', theme: 'light', bar: 34, backup: 'yes', gas: 'yes', node: 'good', clipboard: '' },
    decide: () => Promise.resolve(false),
    async chain(name, data) {
      const request = { method: 'POST', headers: { 'content-type': 'application/json', authtoken: token } }
      // Keep `/__phone/` in this path: `measure.js` uses it to leave these requests out of its
      // counts.
      const reply = await fetch(`${apiAddress}/__phone/chain/${name}`, { ...request, body: JSON.stringify(data) })
      return (await reply.json()).answer
    },
    notice() {},
    open() {},
  }
  installAndroid(window, async (name, data) => {
    // Typing `data` as `never` lets handlers with different data types fit one signature.
    const answer: (phone: Phone, data: never, view: PageView) => unknown = answers[name as HandlerName]
    return answer(phone, data as never, { args, close() {} })
  })
}
