import { computed, ref, watch } from 'vue'
import { isMe, resultOf, toast, useAction, useLatest, useQuery, useRecord, useRecordById } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import {
  columnArticleCollect,
  columnArticleDetail,
  columnArticleGiftCount,
  columnArticleGiftRank,
  type ColumnArticle,
} from '../requests'
import { unlessGone } from '../unlessGone'
import { useTranslation } from './useTranslation'

const TAKEN_DOWN = 2

/** Answers of the host's share menu. */
const CHANGED = 1
const SWITCH_TRANSLATION = 2

/** The data of the article page, and the actions of its reader. */
export function useArticle() {
  const id = useQuery('id')
  let hasArticle = false
  const loaded = useRecordById(id, async () => {
    // If the server refuses the first load, the article no longer exists, and the page says so. If it refuses a later
    // one, the page keeps showing the article and only reports an error.
    const found = await (hasArticle ? resultOf : unlessGone)(columnArticleDetail({ id }))
    hasArticle = Boolean(found?.id)
    return hasArticle ? found : undefined
  })
  const { record: article } = loaded

  const givers = useRecord(() => columnArticleGiftRank({ id, pageNum: 1, pageSize: 8 }))
  const giverCount = useRecord(() => columnArticleGiftCount({ id }))
  const loadGifts = () => [givers.reload(), giverCount.reload()]
  if (id) loadGifts()

  const reload = () => Promise.all([loaded.reload(), ...loadGifts()])

  const isAuthor = computed(() => isMe(article.value?.userId))
  const isTakenDown = computed(() => article.value?.articleStatus === TAKEN_DOWN)

  const isCollected = ref(false)
  watch(article, (next) => (isCollected.value = Boolean(next?.collectStatus)))
  /** The article as the host needs it, with the latest `collectStatus`. */
  const recordForHost = () => {
    const record = article.value as ColumnArticle
    const hasChanged = isCollected.value !== Boolean(record.collectStatus)
    return hasChanged ? { ...record, collectStatus: isCollected.value ? 1 : null } : record
  }

  const { busy: collecting, run: collect } = useAction({
    take: () => article.value && { id: article.value.id },
    send: columnArticleCollect,
    done() {
      isCollected.value = !isCollected.value
      toast(t(isCollected.value ? '收藏' : '已取消收藏'))
    },
    // The server may have saved the change in spite of the error, so load the article again.
    refused: () => void loaded.reload(),
    unknown: () => void loaded.reload(),
  })

  const translated = useTranslation(article)
  const { translation, translate, showOriginal } = translated

  // The host may close its share menu or gift screen without ever answering. So a new question doesn't wait for the
  // answer to an earlier one, and only the answer to the latest question is used.
  const begin = useLatest()
  async function onAnswer<Answer>(question: Promise<Answer>, use: (answer: Answer) => unknown) {
    const isLatest = begin()
    const answer = await question
    if (isLatest()) use(answer)
  }

  const share = () =>
    onAnswer(host.ask('shareArticle', { ...recordForHost(), Deepling: Boolean(translation.value) }), (answer) => {
      if (Number(answer) === CHANGED) return loaded.reload()
      if (Number(answer) === SWITCH_TRANSLATION) return translation.value ? showOriginal() : translate()
    })

  return {
    ...translated,
    loaded,
    givers: givers.record,
    giverCount: giverCount.record,
    isAuthor,
    isTakenDown,
    isCollected,
    collecting,
    reload,
    collect,
    share,
    changeLanguage: () => onAnswer(host.ask('ChangeLanguage', ''), (changed) => changed && translate()),
    giveGift: () => onAnswer(host.ask('giveGiftArticle', recordForHost()), (given) => given && loadGifts()),
    showGifts: () => host.tell('articleGiftRecords', recordForHost()),
  }
}
