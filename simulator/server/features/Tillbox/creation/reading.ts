/*
 * Holds the announcements and three column articles of a world, along with who gave gifts to an
 * article and the current language of translations. The articles are put together from the same
 * English sentences that the translator looks up, so their text can be translated. Endpoints read
 * this state or toggle the collect mark, the operator toggles publication, and the two chain
 * handlers add a giver or switch the language. The changes are made in place, so later requests
 * see them.
 */
import type { Id, PageQuery } from '#common/server/records'
import type { Announcement, ColumnArticle, TranslationItem } from '#Tillbox/creation/reading/requests'
import { contacts, extraOf, personOf, type Person } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { slice, type World } from '#simulator/server/world'
import { fans, landscape } from './catalogue'

/** Simulates announcements, column articles, and a translator that knows only the sentences of these articles. */

const announcements = slice('announcements', (): Announcement[] => [
  {
    id: '1001',
    title: 'The weekly gift leaderboards now have a prize pool',
    publishTime: daysAgo(3, '10:00'),
    watchTime: 2,
    content:
      '<p>Dear creators [Party] from this week on, a part of every gift goes into a <b>prize pool</b>.</p>' +
      `<p><img src="${landscape(265)}" width="200" alt="Hills at dusk"></p><h3>How it works</h3>` +
      '<ul><li>The lists close on Sunday at midnight.</li><li>The first ten share the pool, in Brix [BRIX]</li></ul>' +
      '<p>The <a href="https://help.yaro.example/en/gift-system-overview.html">help centre</a> has all the rules.</p>',
  },
])

/** Each sentence in English, Spanish and Chinese. */
const TEXTS = [
  ['Three days in the tea mountains', 'Tres días en las montañas del té', '茶山三日'],
  [
    'The first train leaves before dawn, and it is worth every lost hour of sleep ',
    'El primer tren sale antes del alba y vale cada hora de sueño perdida ',
    '第一班車天亮前出發，少睡幾個小時也值得 ',
  ],
  [
    'Walk slowly. The fog lifts when it wants to.',
    'Camina despacio. La niebla se levanta cuando quiere.',
    '慢慢走，霧想散的時候自然會散。',
  ],
  ['The map of my route', 'El mapa de mi ruta', '我的路線圖'],
]
/**
 * Takes the sentences by position, so a new text belongs at the end of TEXTS. The articles must
 * use them unchanged, because translate compares whole strings, including the space at the end of
 * the opening.
 */
const [title, opening, advice, link] = TEXTS.map(([english]) => english)

/**
 * Keeps the givers beside the record, so the detail endpoint returns the article without them.
 * They are stored as uids, and portraits are looked up when the ranking is requested.
 */
const article = (id: string, author: Person, givers: Person[]) => ({
  givers: givers.map(({ uid }) => uid),
  record: {
    id,
    title,
    content:
      `<p>${opening}[Sun]</p><p><img src="${landscape(150)}" width="200" alt="Tea hills"></p>` +
      `<blockquote>${advice}</blockquote><p><a href="https://maps.yaro.example/alishan">${link}</a></p>`,
    userId: author.uid,
    userAddress: author.address,
    displayName: author.nickname,
    portrait: author.portrait,
    userInfo: { extra: extraOf(author) },
    articleStatus: 1,
    collectStatus: null,
    publishTime: daysAgo(2, '08:30'),
    updateAt: daysAgo(1, '17:02'),
    readTime: 4,
    readCount: 1286,
  } as ColumnArticle,
})

/**
 * The first article has 7 + 5 = 12 givers. Fan 7 is left out because the fans start with the
 * contacts, and contact 7 is the author. The second article is the user's own, and neither it nor
 * the third has givers at first.
 */
const column = slice('column', ({ user }) => ({
  articles: [
    article('1001', contacts[7], [...fans.slice(0, 7), ...fans.slice(8, 13)]),
    article('1002', user, []),
    article('1003', contacts[2], []),
  ],
  /** The language of translations: 1 = Spanish, 2 = Chinese. */
  language: 1,
}))

/**
 * Accepts a number or a string, so 1001 and '1001' find the same article. A missing id becomes
 * 'undefined', matches nothing and is refused.
 */
const articleOf = (world: World, id: unknown) =>
  column(world).articles.find(({ record }) => record.id === String(id)) ?? refuse(100404, 'There is no such article')

/**
 * The language is also the position in a row of TEXTS, where 0 is English. With language 2, 'The
 * map of my route' gives '我的路線圖'. A text that isn't in the table comes back unchanged.
 */
const translate = (world: World, text: string) =>
  TEXTS.find(([english]) => english === text)?.[column(world).language] ?? text

/**
 * The gift ranking pages the uids first and then looks up portraits for that page alone. It
 * returns a bare array, so the total has to come from the count endpoint.
 */
export default feature({
  endpoints: [
    endpoint(
      'GET',
      '/announcement/detail/:id',
      (world, { id }) =>
        announcements(world).find((one) => one.id === id) ?? refuse(100404, 'There is no such announcement'),
    ),

    endpoint<{ id: Id }>('POST', '/column/article/detail', (world, { body }) => articleOf(world, body.id).record),
    endpoint<PageQuery & { id: Id }>('POST', '/column/article/gift/rank', (world, { body }) =>
      paged(articleOf(world, body.id).givers, body).list.map((uid) => ({ portrait: personOf(uid).portrait })),
    ),
    endpoint<{ id: Id }>('POST', '/column/article/gift/count', (world, { body }) => ({
      userCount: articleOf(world, body.id).givers.length,
    })),
    endpoint<{ id: Id }>('POST', '/column/article/collect', (world, { body }) => {
      const { record } = articleOf(world, body.id)
      // Works as a switch: the first request sets 1, the second puts null back.
      record.collectStatus = record.collectStatus ? null : 1
    }),

    endpoint<TranslationItem>('POST', '/translator/deepl', (world, { body }) => translate(world, body.content)),
    endpoint<{ itemList: TranslationItem[] }>('POST', '/translator/deepl/batch', (world, { body }) =>
      body.itemList.map(({ content }) => ({ content: translate(world, content) })),
    ),
  ],

  operator: {
    'Take the articles down, or put them back': (world) => {
      const { articles } = column(world)
      // Decided once from the first article and before the loop, so the articles end up with the
      // same status even if they differed.
      const articleStatus = articles[0].record.articleStatus === 2 ? 1 : 2
      for (const { record } of articles) record.articleStatus = articleStatus
      return articleStatus === 2 ? 'Taken down' : 'Published again'
    },
  },

  chain: {
    giveGiftArticle(world, given) {
      // An unknown article is refused here, before the list of givers changes.
      const { givers } = articleOf(world, Reflect.get(given, 'id'))
      // A user counts as a giver once. A second gift leaves the count and the order as they are,
      // while a first gift puts the user at the front of the ranking.
      if (!givers.includes(world.user.uid)) givers.unshift(world.user.uid)
      return true
    },
    ChangeLanguage(world) {
      // Swaps Spanish and Chinese. Translations are looked up per request, so the next one uses
      // the new language.
      column(world).language = column(world).language === 1 ? 2 : 1
      return true
    },
  },
})
