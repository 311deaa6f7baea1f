/*
 * Serves a fixed table of badges together with the user's own record of which ones were obtained,
 * when, and which one is worn. Requests read that record through `configOf`, which merges a table
 * row with the date of obtaining, so whether a badge is held is derived and not stored. Wearing a
 * badge, taking it off and the operator's award change the record in place. The welfare endpoints
 * use the same dates to decide which invitees count.
 */
import type { PageQuery } from '#common/server/records'
import type { CertBenefitsStats, CertConfig, CertInviteRow } from '#invitation/invites/badges/requests'
import { personOf } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { invitees } from '../inviter'
import { medalPicture, type Medal } from './medals'

/**
 * Extends the drawing data of `Medal`, so a table row can be passed to `medalPicture` as it is.
 * `certType` is the key under which the user's record keeps the date.
 */
interface Badge extends Medal {
  certType: number
  names: [zh: string, en: string]
  /** How to earn the badge. Badges without a task are awarded by the platform. */
  task?: [zh: string, en: string]
}

/**
 * The order of the rows matters, not the numbers in `certType`: lists are answered in it, and the
 * operator's award takes the first badge in it that is not held yet.
 */
const badges: Badge[] = [
  {
    certType: 1,
    names: ['先鋒', 'Pioneer'],
    task: ['啟用 Brix 帳戶。', 'Activate your Brix account.'],
    shape: 'hexagon',
    emblem: 'bolt',
    colours: ['#67d4ff', '#075fa8'],
  },
  {
    certType: 2,
    names: ['鑽石之手', 'Diamond Hands'],
    task: ['持有 Brix 滿 180 天。', 'Hold Brix for 180 days.'],
    shape: 'hexagon',
    emblem: 'gem',
    colours: ['#b79bff', '#4c1d95'],
  },
  {
    certType: 3,
    names: ['慷慨之心', 'Generous Heart'],
    task: ['發出 100 個紅包。', 'Send 100 red envelopes.'],
    shape: 'disc',
    emblem: 'heart',
    colours: ['#ff8a8a', '#a3122a'],
  },
  {
    certType: 4,
    names: ['人氣主播', 'Rising Streamer'],
    task: ['直播滿 50 小時。', 'Stream for 50 hours.'],
    shape: 'disc',
    emblem: 'flame',
    colours: ['#ffab5e', '#b4380a'],
  },
  {
    certType: 8,
    names: ['YARO大學', 'YARO University'],
    task: ['完成 YARO 大學的全部課程。', 'Finish all courses of YARO University.'],
    shape: 'shield',
    emblem: 'cap',
    colours: ['#6f9bff', '#1e2f8a'],
  },
  {
    certType: 6,
    names: ['社區領袖', 'Community Leader'],
    shape: 'shield',
    emblem: 'crown',
    colours: ['#f472b6', '#701a55'],
  },
  {
    certType: 5,
    names: ['認證創作者', 'Verified Creator'],
    shape: 'disc',
    emblem: 'tick',
    colours: ['#4ade9a', '#065f46'],
  },
  {
    certType: 7,
    names: ['年度之星', 'Star of the Year'],
    shape: 'hexagon',
    emblem: 'star',
    colours: ['#64748b', '#0f172a'],
  },
]

/**
 * Holding one of these types makes invitations count in `welfareRows`; the same list sets
 * `benefitsEnable`.
 */
const WELFARE_TYPES = [8, 6]

/**
 * The user's badges. `since` tells when the user obtained each badge, by badge type. `worn` is the type of the badge
 * that the user wears.
 */
const collection = slice('badges', (world): { since: Record<number, number>; worn?: number } =>
  world.user.isNew
    ? { since: {} }
    : { since: { 1: daysAgo(199), 2: daysAgo(32), 8: daysAgo(120), 5: daysAgo(76) }, worn: 2 },
)

function configOf(world: World, badge: Badge): CertConfig {
  const { certType, names, task } = badge
  const obtainDate = collection(world).since[certType]
  return {
    id: 100 + certType,
    certType,
    certName: names[0],
    certNameEn: names[1],
    logo: medalPicture(badge, false),
    logoBg: medalPicture(badge, true),
    badgeType: task ? 1 : 2,
    obtainStatus: Boolean(obtainDate),
    obtainDate,
    benefitsEnable: WELFARE_TYPES.includes(certType),
    extra: {
      showObtain: Boolean(task),
      obtainDescriptionZh: task?.[0],
      obtainDescriptionEn: task?.[1],
      certDescriptionZh: `「${names[0]}」徽章獻給讓 Yaro 更精彩的人。佩戴後會顯示在您的頭像旁。`,
      certDescriptionEn: `The ${names[1]} badge honours those who make Yaro what it is. Worn, it shows beside your picture in every chat.`,
    },
  }
}

const all = (world: World) => badges.map((badge) => configOf(world, badge))
const held = (world: World) => all(world).filter(({ obtainStatus }) => obtainStatus)
/**
 * `Number` lets an id from the path, which is text, match a numeric type. An undefined type
 * becomes NaN, which equals nothing, so a user who wears no badge gets undefined.
 */
const find = (among: CertConfig[], type: unknown) => among.find(({ certType }) => certType === Number(type))

/**
 * Returns the people who have accepted the user's invitation since the user obtained a badge that rewards invitations.
 */
function welfareRows(world: World): CertInviteRow[] {
  // A type not held counts as Infinity, so the earliest date held wins. A user who has had type 8
  // for 120 days and lacks type 6 gets the date 120 days ago. With neither, the result is Infinity
  // and no invitee passes the filter.
  const since = Math.min(...WELFARE_TYPES.map((type) => collection(world).since[type] ?? Infinity))
  return invitees(world)
    .filter(({ createAt }) => createAt > since)
    .map(({ userId, createAt }) => {
      const { portrait, nickname, level, address } = personOf(userId)
      // Derived from the id, so the same person gets the same benefit on each request. Remainder 2
      // gives type 1 and the amount 2, remainder 3 gives type 2 and no amount, and remainder 4
      // gives neither.
      const selfBenefitsType = [0, 0, 1, 2, null][Number(userId) % 5]
      return {
        id: userId,
        portrait,
        displayName: nickname,
        gralLevel: level,
        inviteeUserAddress: address,
        benefitsAmount: 3,
        createAt,
        selfBenefitsType,
        selfBenefitsAmount: selfBenefitsType === null || selfBenefitsType === 2 ? null : 2,
      }
    })
}

export default feature({
  endpoints: [
    endpoint('GET', '/user/cert/count', (world) => held(world).length),
    endpoint('GET', '/user/cert/current/using', (world) => find(held(world), collection(world).worn)),
    endpoint('POST', '/cert/config/user/certs', all),
    endpoint('POST', '/user/cert/list', held),
    endpoint(
      'POST',
      '/cert/config/cert/:id',
      (world, { id }) => find(all(world), id) ?? refuse(100404, 'There is no such badge'),
    ),
    endpoint('POST', '/user/change/cert/:id', (world, { id }) => {
      // Searching `held` and not `all` keeps `worn` to badges that the user has.
      collection(world).worn = (find(held(world), id) ?? refuse(100401, 'You do not hold this badge')).certType
    }),
    endpoint('POST', '/user/cancel/cert/:id', (world, { id }) => {
      // Also refuses when nothing is worn, as undefined differs from any number.
      if (collection(world).worn !== Number(id)) refuse(100401, 'You are not wearing this badge')
      collection(world).worn = undefined
    }),
    endpoint<PageQuery>('POST', '/user/cert/invite/page', (world, { body }) => paged(welfareRows(world), body)),
    endpoint<unknown, CertBenefitsStats>('GET', '/user/cert/benefits/statistics', (world) => {
      // `Number` turns a null amount into 0. For three rows with own amounts of 2, null and 2,
      // `inviterBenefitsAmount` is 4 and `benefitsAmounts` is 3 × 3 = 9.
      const rows = welfareRows(world)
      return {
        inviteUserCount: rows.length,
        inviterBenefitsAmount: rows.reduce((sum, row) => sum + Number(row.selfBenefitsAmount), 0),
        benefitsAmounts: rows.reduce((sum, row) => sum + Number(row.benefitsAmount), 0),
      }
    }),
  ],

  operator: {
    'Award the next badge': (world) => {
      // A user who holds 1, 2, 8 and 5 gets 3 first, then 4, 6 and 7, and is refused after that.
      const next = all(world).find(({ obtainStatus }) => !obtainStatus) ?? refuse(100401, 'The user holds them all')
      collection(world).since[next.certType] = Date.now()
      return next.certNameEn
    },
  },
})
