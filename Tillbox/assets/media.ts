import { toast } from '#common'
import { t } from '#shell/i18n'
import { postTo } from '#shell/server'

export const media_upload = postTo<{ url?: string }, FormData>('/media/upload/')

/** Uploads a picture and gives its address; nothing where the server gives none, which the user has been told. */
export async function uploadPicture(file: File): Promise<string | undefined> {
  const form = new FormData()
  form.append('file', file)
  const { value: reply } = await media_upload(1, form)
  if (reply?.code !== 0) return undefined
  if (reply.result?.url) return reply.result.url
  toast(t('SB'))
}
