/*
 * Tests the user and group directories and the parsing of extra texts against a fake host. A
 * question goes from `ask` through the host into `asked`; `answer` sends a value back, and `of`
 * reads the stored rows. The clock is fake, so the turn timeout passes only when a test moves it.
 * Directories are kept per host, so each `phone()` starts without rows.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { createHost } from './createHost'
import { readUserExtra } from './readUserExtra'
import { useGroups, usePeople } from './usePeople'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A host like those on Android: an answer goes to the latest call of the handler. */
function phone() {
  const asked: unknown[] = []
  let waiting: ((answer: never) => void) | undefined
  const host = createHost({
    callhandler(_name, data, callback) {
      asked.push(data)
      // A newer call overwrites this callback, so an answer can't reach a question that has been
      // overtaken.
      waiting = callback
    },
    registerhandler() {},
  })
  async function answer(value: unknown) {
    // Queued questions are sent in a later microtask. Without this pause, `waiting` could still be
    // empty and the answer would be lost.
    await vi.advanceTimersByTimeAsync(0)
    const callback = waiting
    waiting = undefined
    callback?.(value as never)
    await vi.advanceTimersByTimeAsync(0)
  }
  return { host, asked, answer }
}

const row = (uid: string) => ({ uid, nickname: `User ${uid}` })

it('finds people by id if the answer is incomplete or in another order', async () => {
  const { host, asked, answer } = phone()
  const people = usePeople(host, 'getUserInfosUpdate')
  const names = computed(() => [1, 2, '3', 'yaro', undefined].map((id) => people.of(id)?.nickname))
  await people.ask([null, ''])
  void people.ask([1, 2, undefined, '3', 'yaro'])
  expect(asked).toEqual([[1, 2, '3', 'yaro']])
  expect(names.value).toEqual([undefined, undefined, undefined, 'Yaro', undefined])
  // The numeric uid 3 matches the id '3', since both become text. The null and the row without a
  // uid are dropped.
  await answer([row('yaro'), { uid: 3, nickname: 'Three', levol: 4 }, null, { nickname: 'Nobody' }, row('1')])
  expect(names.value).toEqual(['User 1', undefined, 'Three', 'Yaro', undefined])
  expect(people.of(3)?.level).toBe(4)
})

it.each([
  [{ level: 0 }, 0],
  [{ levol: 0 }, 0],
  [{ level: 0, levol: 3 }, 3],
  [{ level: 2, levol: 0 }, 2],
  [{ level: 0, levol: null }, 0],
  [{}, undefined],
])('reads the level of %j as %s', async (spelled, level) => {
  const { host, answer } = phone()
  const people = usePeople(host, 'getUserInfosUpdate')
  void people.ask(['1'])
  // `levol` counts only if `level` is 0 or missing: 0 and 3 give 3, but 2 and 0 give 2.
  await answer([{ ...row('1'), ...spelled }])
  expect(people.of('1')?.level).toBe(level)
})

it.each([null, {}, 'no', { error: 'Method not available' }])(
  'sends the next question after the answer %j',
  async (value) => {
    const { host, answer } = phone()
    const people = usePeople(host, 'getUserInfos')
    void people.ask(['1'])
    void people.ask(['2'])
    // An answer that isn't a list stores no rows, but still ends the turn without waiting for the
    // timeout.
    await answer(value)
    await answer([row('2')])
    expect([people.of('1'), people.of('2')?.nickname]).toEqual([undefined, 'User 2'])
  },
)

it('sends the questions of two pages in turn, continues after a timeout, and uses late answers', async () => {
  const { host, asked, answer } = phone()
  const [first, second] = [usePeople(host, 'getUserInfos'), usePeople(host, 'getUserInfos')]
  void first.ask(['1'])
  void second.ask(['1', '2'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(asked).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(1000)
  expect(asked).toHaveLength(2)
  // This reaches the second question, which wants 1 and 2. Because the first one timed out and 2
  // is missing, the same ids are asked again, and the next answer supplies both.
  await answer([row('1')])
  await answer([row('1'), row('2')])
  expect([first.of('1')?.nickname, second.of('2')?.nickname]).toEqual(['User 1', 'User 2'])
})

it.each([
  [undefined, [7], [{ groupId: '7', groupName: 'Hikers' }]],
  ['11', { code: '11', list: [7] }, { code: '11', list: [{ groupId: '7', groupName: 'Hikers' }] }],
])('asks for groups with the code %s', async (code, question, value) => {
  const { host, asked, answer } = phone()
  const groups = useGroups(host, { code })
  void groups.ask([7])
  await answer(value)
  expect([asked, groups.of(7)?.groupName]).toEqual([[question], 'Hikers'])
})

it('reads an extra text, or returns {} if it is invalid', () => {
  expect(['{"enable":1}', '{"ena', 'null', '', null].map(readUserExtra)).toEqual([{ enable: 1 }, {}, {}, {}, {}])
})
