/*
 * Holds the simulator's people and groups and turns an id into a record. `person` derives the
 * wallet address and invite code from the uid, so host and server get the same ones in every run.
 * `personOf` and `groupOf` search the lists and otherwise make up a record, so an unknown id still
 * gets a result. `extraOf` adds the badges that go with a person's level. The lists are built
 * once, when the module loads, and are read by id or by position, so both ids and order matter.
 */
import type { UserExtra } from '#common/host/records'
import { addressOf } from './invented'
import { coinPicture, groupPicture, portrait } from './pictures'

/** A user of the platform. Host and server read the same records, so that they never contradict each other. */
export interface Person {
  /**
   * Kept as text, because it is compared as text and not every uid is a number: the official
   * account has 'yaro'.
   */
  uid: string
  nickname: string
  portrait: string
  address: string
  /**
   * Decides the badges in `extraOf`, where levels 4 and 5 are the thresholds.
   */
  level: number
  inviteCode: string
}

export interface PhoneUser extends Person {
  /** Whether the user has just signed up, and so has no money and no records yet. */
  isNew: boolean
  isStreamer: boolean
}

/**
 * The uid '10071102' gets the invite code 'YR71102', which is also the phone's default clipboard
 * text. The code uses only the last five characters, so uids that end alike would share one.
 */
const person = (uid: string, nickname: string, level: number, face: Parameters<typeof portrait>[0]): Person => ({
  uid,
  nickname,
  portrait: portrait(face),
  address: addressOf(uid),
  level,
  inviteCode: `YR${uid.slice(-5)}`,
})

/** The users that can be chosen in the panel. */
export const phoneUsers: PhoneUser[] = [
  {
    ...person('10086421', 'Lin Yuehua', 6, {
      background: '#c7e9fb',
      skin: '#f2c9a8',
      hair: '#2b2118',
      shirt: '#0284c7',
      longHair: true,
    }),
    isNew: false,
    isStreamer: true,
  },
  {
    ...person('10093377', 'Diego Ramos', 3, {
      background: '#fde8c8',
      skin: '#d9a179',
      hair: '#4a2f1d',
      shirt: '#d97706',
    }),
    isNew: false,
    isStreamer: false,
  },
  {
    ...person('10120008', 'Aisyah Rahman', 1, {
      background: '#e4dcfb',
      skin: '#c98f68',
      hair: '#5b4bb7',
      shirt: '#5b4bb7',
      longHair: true,
    }),
    isNew: true,
    isStreamer: false,
  },
]

/** The platform's official account. */
export const yaro: Person = {
  uid: 'yaro',
  nickname: 'Yaro',
  portrait: portrait({ background: '#38bdf8', skin: '#fff', hair: '#e6f6fe', shirt: '#fff' }),
  address: addressOf('yaro'),
  level: 9,
  inviteCode: 'YARO0001',
}

/**
 * The first contact is also the partner in the screen 'Send into a private chat' of `pageSets.ts`,
 * so a new first entry changes that screen.
 */
export const contacts: Person[] = [
  person('10071102', 'Chen Wei-Ting', 5, { background: '#d7f2e3', skin: '#efc6a2', hair: '#1d1a17', shirt: '#16a34a' }),
  person('10071844', 'Sofía Herrera', 4, {
    background: '#fbdcdc',
    skin: '#e0ad86',
    hair: '#6b3a1f',
    shirt: '#e5484d',
    longHair: true,
  }),
  person('10075310', 'Nurul Izzah', 4, {
    background: '#fff0c2',
    skin: '#cb946c',
    hair: '#b7791f',
    shirt: '#b7791f',
    longHair: true,
  }),
  person('10078265', 'James Okafor', 7, { background: '#dbe4ff', skin: '#7b4b2e', hair: '#15110f', shirt: '#4f7cff' }),
  person('10080017', 'Wang Xiaomei', 2, {
    background: '#f9def0',
    skin: '#f4d0b1',
    hair: '#3a2a20',
    shirt: '#c0388f',
    longHair: true,
  }),
  person('10081950', 'Mateo Cruz', 3, { background: '#d9f3f5', skin: '#d39b70', hair: '#2d1e14', shirt: '#0e8a94' }),
  person('10084433', 'Priya Nair', 5, {
    background: '#ffe3d1',
    skin: '#b87b52',
    hair: '#1a1310',
    shirt: '#e0592a',
    longHair: true,
  }),
  person('10087706', 'Hafiz Abdullah', 1, {
    background: '#e3e8ee',
    skin: '#c08a62',
    hair: '#241a14',
    shirt: '#5b6678',
  }),
]

export const customerService = person('10000001', 'Yaro Support', 8, {
  background: '#e6f6fe',
  skin: '#e8bd97',
  hair: '#1d1a17',
  shirt: '#38bdf8',
})

/**
 * A person must be in this list to be found by `personOf`. It copies the other lists, so it has to
 * come after them.
 */
const everybody: Person[] = [...phoneUsers, yaro, customerService, ...contacts]

/** Returns the person with this id or wallet address. Unknown ids get an invented name and picture. */
export function personOf(uid: string | number): Person {
  const id = String(uid)
  // Ignores case, because the hexadecimal digits of a wallet address may be written in capitals or
  // small letters.
  const known = everybody.find((one) => one.uid === id || one.address.toLowerCase() === id.toLowerCase())
  // An unknown id such as 10999999 becomes 'User 9999' at level 1 with the code 'YR99999'. The
  // record is not stored, but another call with the same id derives the same name, address and
  // code.
  return (
    known ??
    person(id, `User ${id.slice(-4)}`, 1, {
      background: '#e3e8ee',
      skin: '#dcb08c',
      hair: '#5b6678',
      shirt: '#97a1b1',
    })
  )
}

const starBadge = coinPicture(
  '#d97706',
  '<path d="m20 8 3.5 8 8.5.8-6.4 5.7 1.9 8.5-7.5-4.4-7.5 4.4 1.9-8.5L8 16.8l8.5-.8z"/>',
)
export const verifiedBadge = coinPicture('#0284c7', '<path d="m10 21 3-3 4.5 4.5L27 13l3 3-12.5 12.5z"/>')

/** Returns a user's `extra` field, as host and server send it. It depends on the user's level. */
export function extraOf({ level }: Person): string {
  // Spreading `false` adds nothing, so below a threshold the keys are absent, not false. Level 3
  // has just the two level numbers, level 4 adds the star, and level 6 has everything.
  const extra: UserExtra = {
    gral_level: level,
    tslevel: level,
    ...(level >= 4 && { logo: starBadge, enable: 1 }),
    ...(level >= 5 && { authentication: verifiedBadge, brixPledgeLevel: { color: '#b45309' } }),
  }
  // The field is JSON text inside the record, so readers have to parse it.
  return JSON.stringify(extra)
}

/**
 * `pageSets.ts` repeats the id, name and member count of 'Weekend hikers' and uses other ids from
 * here, so change them together.
 */
export const groups = [
  {
    groupId: '880021',
    groupName: 'Brix holders Asia',
    groupPortrait: groupPicture('#38bdf8'),
    groupCount: 468,
    isDao: 1,
  },
  { groupId: '880035', groupName: 'Weekend hikers', groupPortrait: groupPicture('#16a34a'), groupCount: 46, isDao: 0 },
  { groupId: '880047', groupName: 'Familia Ramos', groupPortrait: groupPicture('#e5484d'), groupCount: 12, isDao: 0 },
  { groupId: '880062', groupName: '台北讀書會', groupPortrait: groupPicture('#5b4bb7'), groupCount: 88, isDao: 0 },
]

/** Groups that appear only on the City pages. */
const cityGroups = [
  {
    groupId: '880071',
    groupName: 'Harbour photo walks',
    groupPortrait: groupPicture('#ea580c'),
    groupCount: 49,
    isDao: 0,
  },
  {
    groupId: '880074',
    groupName: 'Newcomers',
    groupPortrait: groupPicture('#db2777'),
    groupCount: 31,
    isDao: 0,
  },
  {
    groupId: '880083',
    groupName: 'Builders council',
    groupPortrait: groupPicture('#4f46e5'),
    groupCount: 912,
    isDao: 1,
  },
  { groupId: '880088', groupName: 'Trail stewards', groupPortrait: groupPicture('#059669'), groupCount: 640, isDao: 1 },
]

/**
 * Compares ids as text, so 880035 and '880035' find the same group. An unknown id such as 880099
 * becomes 'Group 0099' with 20 members and is no DAO.
 */
export function groupOf(id: string | number) {
  const groupId = String(id)
  return (
    [...groups, ...cityGroups].find((group) => group.groupId === groupId) ?? {
      groupId,
      groupName: `Group ${groupId.slice(-4)}`,
      groupPortrait: groupPicture('#97a1b1'),
      groupCount: 20,
      isDao: 0,
    }
  )
}
