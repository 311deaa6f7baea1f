import { expect, it, vi } from 'vitest'
import { toast } from '#common/notices/toast'

vi.mock(import('#common/notices/toast'), async (original) => ({ ...(await original()), toast: vi.fn() }))

async function clientIn(container?: string) {
  vi.resetModules()
  vi.stubGlobal('__CONTAINER_ENV', container)
  return (await import('./server')).apiClient
}

it.each([
  { container: 'development', host: import.meta.env.VITE_API_TEST_HOST },
  { container: 'production', host: import.meta.env.VITE_API_HOST },
  { container: undefined, host: import.meta.env.VITE_API_HOST },
])('starts with $host in container $container', async ({ container, host }) => {
  expect((await clientIn(container)).baseURL).toBe(host)
})

it('returns refusals to the caller, and shows the reason unless the session has expired', async () => {
  const client = await clientIn()
  client.open()
  for (const code of [5, 13]) {
    vi.stubGlobal('fetch', async () => Response.json({ code, message: `No ${code}` }))
    expect(await client.request({ url: '/user/coin/list' })).toEqual({ code, message: `No ${code}` })
  }
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(['No 5'])
})
