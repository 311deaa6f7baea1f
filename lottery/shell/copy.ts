/*
 * Copies a text and shows the outcome; an empty text counts as failed.
 */
import { copyText } from '#common/clipboard/copyText'
import { toast } from '#common/notices/toast'
import { t } from './i18n'

export function copy(text: string) {
  toast(text && copyText(text) ? t('Copied') : t('复制失败'))
}
