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

/** What the host's share menu answers. */
const CHANGED = 1
const SWITCH_TRANSLATION = 2

/** An article with its gifts, and what its reader can do with it. */
export function useArticle() {
  const id = useQuery('id')
  let hasArticle = false
  const loaded = useRecordById(id, async () => {
    // A refusal takes away nothing that is being read.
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
  /** For the host, which gets the whole record. */
  const passed = () => {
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
    // A server that stumbles may have booked it all the same.
    refused: () => void loaded.reload(),
    unknown: () => void loaded.reload(),
  })

  const translated = useTranslation(article)
  const { translation, translate, showOriginal } = translated

  // A screen of the host may be closed without an answer, so no question holds up the next.
  const begin = useLatest()
  async function onAnswer<Answer>(question: Promise<Answer>, use: (answer: Answer) => unknown) {
    const isLatest = begin()
    const answer = await question
    if (isLatest()) use(answer)
  }

  const share = () =>
    onAnswer(host.ask('shareArticle', { ...passed(), Deepling: Boolean(translation.value) }), (answer) => {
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
    giveGift: () => onAnswer(host.ask('giveGiftArticle', passed()), (given) => given && loadGifts()),
    showGifts: () => host.tell('articleGiftRecords', passed()),
  }
}
