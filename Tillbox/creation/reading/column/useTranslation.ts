import { ref, type Ref } from 'vue'
import { resultOf, useAction } from '#common'
import { formatHtmlContent } from '#shell/emoji/formatHtmlContent'
import { translatorDeepl, translatorDeeplBatch, type ColumnArticle } from '../requests'
import { runsOf, withRuns } from './textRuns'

/** What the translator calls a column article. */
const ARTICLE = 5

/** What can't be translated stays as it is; the client has told the user. */
const orNothing = <Answer>(call: Promise<Answer>) => resultOf(call).catch(() => undefined)

export function useTranslation(article: Ref<ColumnArticle | undefined>) {
  /** There while the translation is shown. */
  const translation = ref<{ title: string; content: string }>()

  const { busy: translating, run: translate } = useAction({
    take: () => article.value && { id: article.value.id, terms: { article: article.value } },
    async done(_nothing, { order, wait }) {
      const text = order.terms.article
      const resourceId = text.id ?? ''
      const html = formatHtmlContent(text.content ?? '')
      const itemList = runsOf(html).map((content) => ({ content, resourceId }))
      const items = await wait(orNothing(translatorDeeplBatch({ itemList, type: ARTICLE })))
      const title = await wait(orNothing(translatorDeepl({ content: text.title ?? '', type: ARTICLE, resourceId })))
      translation.value = {
        title: typeof title === 'string' ? title : '',
        content: withRuns(html, Array.isArray(items) ? items.map((item) => item?.content) : []),
      }
    },
  })

  return { translation, translating, translate, showOriginal: () => (translation.value = undefined) }
}
