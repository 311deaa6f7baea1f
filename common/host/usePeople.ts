import { shallowReactive } from 'vue'
import type { Host } from './createHost'
import type { GroupInfo, UserInfoItem } from './records'

type Id = string | number
type MaybeId = Id | null | undefined

export interface Directory<Row> {
  /**
   * Asks the host about these ids, as they are given; without any it asks nothing. Nothing has to wait for it, and it
   * never fails: it ends with the answer, or when the host has been silent for a while. A later answer still lands.
   */
  ask(ids: readonly MaybeId[] | null | undefined): Promise<void>
  /** What the host has told about this id, number or text. Reactive: a template fills in when the answer comes. */
  of(id: MaybeId): Row | undefined
  /** The host has answered, and doesn't know this id. Reactive. */
  lacks(id: MaybeId): boolean
}

interface Source<Row> {
  send(ids: Id[]): Promise<unknown>
  idOf(row: Row): MaybeId
  /** Android answers it by the handler's name alone: of two open questions, the later takes the earlier's answer. */
  oneAtATime: boolean
}

/** A question that has been open for so long holds up no other, in milliseconds. */
const PATIENCE = 2000

export const OFFICIAL_ID = 'yaro'
const OFFICIAL_NAME = 'Yaro'

function createDirectory<Row>({ send, idOf, oneAtATime }: Source<Row>): Directory<Row> {
  const known = shallowReactive(new Map<string, Row>())
  const answered = shallowReactive(new Set<string>())
  let queue = Promise.resolve()
  let lastIsOpen = false

  /** Keeps every row of the answer, whoever asked for it, and gives their ids. */
  async function learn(ids: Id[]) {
    const answer = await send(ids)
    const rows = (Array.isArray(answer) ? (answer as Row[]) : []).filter((row) => row && idOf(row))
    for (const row of rows) known.set(String(idOf(row)), row)
    if (Array.isArray(answer)) for (const id of ids) answered.add(String(id))
    return rows.map((row) => String(idOf(row)))
  }

  async function learnInTurn(ids: Id[]) {
    const overtakes = lastIsOpen
    lastIsOpen = true
    const wanted = ids.map(String)
    const told = await learn(ids)
    const mayBeAnothers = overtakes || told.some((id) => !wanted.includes(id))
    if (mayBeAnothers && wanted.some((id) => !told.includes(id))) await learn(ids)
    lastIsOpen = false
  }

  const patiently = (work: Promise<unknown>) =>
    new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, PATIENCE)
      const done = () => resolve(clearTimeout(timer))
      work.then(done, done)
    })

  return {
    async ask(given) {
      const ids = (given ?? []).filter((id) => id !== null && id !== undefined)
      if (ids.every((id) => id === '')) return
      await (oneAtATime ? (queue = queue.then(() => patiently(learnInTurn(ids)))) : patiently(learn(ids)))
    },
    of: (id) => known.get(String(id)),
    lacks: (id) => answered.has(String(id)) && !known.has(String(id)),
  }
}

/** All pages share a handler's directory, since an answer may reach another page than the one that asked. */
const directories = new WeakMap<Host, Record<string, Directory<unknown>>>()

function directoryOf<Row>(host: Host, name: string, source: Source<Row>) {
  const ofHost = directories.get(host) ?? {}
  directories.set(host, ofHost)
  return (ofHost[name] ??= createDirectory(source)) as Directory<Row>
}

/**
 * Names and pictures of users, from the host. Rows show at once and fill in by id:
 *
 *     const people = usePeople(host, 'getUserInfosUpdate')
 *     void people.ask(rows.map((row) => row.userId))     // after each reply of the server
 *     {{ people.of(row.userId)?.nickname || '-' }}
 *
 * `level` is set whichever way the host spells it, and the official account is always called "Yaro".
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
 * Names and pictures of groups, used like `usePeople`. A page set whose bridge gives `getGroupInfos` no code names
 * its own, and the ids then travel as `{ code, list }`: `useGroups(host, { code: '11' })`.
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
