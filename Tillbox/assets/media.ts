import { resultOf, toast } from '#common'
import { t } from '#shell/i18n'
import { media_upload } from './requests'

/** Uploads a picture and gives its address; nothing, and a word to the user, where the server names none. */
export async function uploadPicture(file: File): Promise<string | undefined> {
  const form = new FormData()
  form.append('file', file)
  const result = await resultOf(media_upload(1, form))
  if (result?.url) return result.url
  toast(t('SB'))
}
