import { shallowReactive } from 'vue'
import type { Host } from './createHost'
import type { GroupInfo, UserInfoItem } from './records'

type Id = string | number
type MaybeId = Id | null | undefined

export interface Directory<Row> {
  /**
   * Requests the records for these ids from the host. You needn't wait for it: it never rejects, and resolves after the
   * answer or a timeout. An answer after the timeout is still used.
   */
  ask(ids: readonly MaybeId[] | null | undefined): Promise<void>
  /** The host's record for this id, or undefined if there is none yet. Reactive: templates update when the answer arrives. */
  of(id: MaybeId): Row | undefined
  /** Whether the host has answered and has no record for this id. Reactive. */
  lacks(id: MaybeId): boolean
}

interface Source<Row> {
  send(ids: Id[]): Promise<unknown>
  idOf(row: Row): MaybeId
  /**
   * Sends a question only when the previous one is answered or has timed out. Needed if answers have no code: Android hosts
   * don't say then which question an answer belongs to.
   */
  oneAtATime: boolean
}

/** If a question isn't answered after this, the next one is sent. */
const TURN_TIMEOUT_MS = 2000

/** The id of the platform's official account. */
export const OFFICIAL_ID = 'yaro'
const OFFICIAL_NAME = 'Yaro'

function createDirectory<Row>({ send, idOf, oneAtATime }: Source<Row>): Directory<Row> {
  const known = shallowReactive(new Map<string, Row>())
  const answered = shallowReactive(new Set<string>())
  let queue = Promise.resolve()
  let isUnanswered = false

  /** Asks the host, and resolves to the ids that it has answered. These may belong to an earlier question: all rows are stored. */
  async function request(ids: Id[]) {
    const answer = await send(ids)
    const rows = (Array.isArray(answer) ? (answer as Row[]) : []).filter((row) => row && idOf(row))
    for (const row of rows) known.set(String(idOf(row)), row)
    if (Array.isArray(answer)) for (const id of ids) answered.add(String(id))
    return rows.map((row) => String(idOf(row)))
  }

  /**
   * Like `request`, but asks a second time if rows are missing and the first answer may have belonged to an earlier
   * question.
   */
  async function requestOneAtATime(ids: Id[]) {
    const hasTimedOut = isUnanswered
    isUnanswered = true
    const wanted = ids.map(String)
    const received = await request(ids)
    const mayBeLate = hasTimedOut || received.some((id) => !wanted.includes(id))
    if (mayBeLate && wanted.some((id) => !received.includes(id))) await request(ids)
    isUnanswered = false
  }

  const settleOrTimeOut = (work: Promise<unknown>) =>
    new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, TURN_TIMEOUT_MS)
      const done = () => resolve(clearTimeout(timer))
      work.then(done, done)
    })

  return {
    async ask(given) {
      const ids = (given ?? []).filter((id) => id !== null && id !== undefined)
      if (ids.every((id) => id === '')) return
      await (oneAtATime
        ? (queue = queue.then(() => settleOrTimeOut(requestOneAtATime(ids))))
        : settleOrTimeOut(request(ids)))
    },
    of: (id) => known.get(String(id)),
    lacks: (id) => answered.has(String(id)) && !known.has(String(id)),
  }
}

/** All pages share one directory for each handler, since an answer may arrive at another page than the one that asked. */
const directories = new WeakMap<Host, Record<string, Directory<unknown>>>()

function directoryOf<Row>(host: Host, name: string, source: Source<Row>) {
  const ofHost = directories.get(host) ?? {}
  directories.set(host, ofHost)
  return (ofHost[name] ??= createDirectory(source)) as Directory<Row>
}

/**
 * Names and pictures of users, from the host. Rows can be shown at once; their names appear when the host has answered.
 *
 *     const people = usePeople(host, 'getUserInfosUpdate')
 *     void people.ask(rows.map((row) => row.userId))     // when the rows are loaded
 *     {{ people.of(row.userId)?.nickname || '-' }}
 *
 * `level` is set even if the host calls it `levol`. The official account is always called "Yaro".
 */
export function usePeople(host: Host, handler: 'getUserInfos' | 'getUserInfosUpdate'): Directory<UserInfoItem> {
  const { ask, of, lacks } = directoryOf<UserInfoItem>(host, handler, {
    send: (ids) => host.ask(handler, ids),
    idOf: (row) => row.uid,
    oneAtATime: handler === 'getUserInfos',
  })
  return {
    ask,
    lacks,
    of(id) {
      const row = of(id)
      const person = row && { ...row, level: row.level || (row.levol ?? row.level) }
      return id === OFFICIAL_ID ? { ...person, uid: id, nickname: OFFICIAL_NAME, displayName: OFFICIAL_NAME } : person
    },
  }
}

/**
 * Names and pictures of groups, used like `usePeople`. If `getGroupInfos` isn't one of the `codedHandlers` of the page set's
 * bridge, pass a code: `useGroups(host, { code: '11' })`. The ids are then sent as `{ code, list }`.
 */
export function useGroups(host: Host, { code }: { code?: string } = {}): Directory<GroupInfo> {
  return directoryOf<GroupInfo>(host, `getGroupInfos ${code}`, {
    async send(list) {
      const answer = await host.ask('getGroupInfos', code ? { code, list } : list)
      return Array.isArray(answer) ? answer : answer?.list
    },
    idOf: (row) => row.groupId,
    oneAtATime: Boolean(code),
  })
}
