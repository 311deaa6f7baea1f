/*
 * Checks, from inside a built page, that both the WebSocket and the `/info` request to the
 * production address end up at the simulator. The subscription must then appear in the phone's
 * world.
 */
import { loadEnv } from 'vite'
import { expect, soon, test } from '#tests/phone'

const channel = `${loadEnv('production', '.').VITE_API_HOST}/stream/biz-ws`

test('a built page that connects to the production host reaches the simulated live channel', async ({
  phone,
  page,
}) => {
  await phone.open('lottery')
  await page.waitForLoadState()
  const info = await page.evaluate(
    ([address, token]) => {
      const socket = new WebSocket(`${address.replace(/^http/, 'ws')}/websocket`)
      socket.onopen = () =>
        socket.send(`CONNECT\nauthToken:${token}\n\n\0SUBSCRIBE\nid:1\ndestination:/topic/test\n\n\0`)
      const request = new XMLHttpRequest()
      // The request is synchronous, so its reply can be returned directly, without waiting for the
      // socket.
      request.open('GET', `${address}/info`, false)
      request.send()
      return JSON.parse(request.responseText)
    },
    [channel, phone.token],
  )
  expect(info).toMatchObject({ websocket: true })
  await soon(() => phone.subscriptions()).toContain('/topic/test')
})
