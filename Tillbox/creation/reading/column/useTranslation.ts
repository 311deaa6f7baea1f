import { ref, type Ref } from 'vue'
import { resultOf, useAction } from '#common'
import { formatHtmlContent } from '#shell/emoji/formatHtmlContent'
import { translatorDeepl, translatorDeeplBatch, type ColumnArticle } from '../requests'
import { textsOf, replaceTexts } from './textRuns'

/** The translator's `type` for column articles. */
const ARTICLE = 5

/**
 * Resolves to undefined if the translation fails. The original text then stays, and the client has already shown a toast.
 */
const orUndefined = <Answer>(call: Promise<Answer>) => resultOf(call).catch(() => undefined)

export function useTranslation(article: Ref<ColumnArticle | undefined>) {
  /** The translated article. Undefined while the original is shown. */
  const translation = ref<{ title: string; content: string }>()

  const { busy: translating, run: translate } = useAction({
    take: () => article.value && { id: article.value.id, terms: { article: article.value } },
    async done(_nothing, { order, wait }) {
      const text = order.terms.article
      const resourceId = text.id ?? ''
      const html = formatHtmlContent(text.content ?? '')
      const itemList = textsOf(html).map((content) => ({ content, resourceId }))
      const items = await wait(orUndefined(translatorDeeplBatch({ itemList, type: ARTICLE })))
      const title = await wait(orUndefined(translatorDeepl({ content: text.title ?? '', type: ARTICLE, resourceId })))
      translation.value = {
        title: typeof title === 'string' ? title : '',
        content: replaceTexts(html, Array.isArray(items) ? items.map((item) => item?.content) : []),
      }
    },
  })

  return { translation, translating, translate, showOriginal: () => (translation.value = undefined) }
}
