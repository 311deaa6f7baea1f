import { resultOf, toast, type Guard } from '#common'
import { t } from '#shell/i18n'
import { media_upload } from './requests'

/** A newly chosen picture, the URL of a picture on the server, or '' for none. */
export type ChosenPicture = File | string

const addresses = new WeakMap<File, string>()

/** Returns a picture's URL on the server, or '' if there is no picture or it hasn't been uploaded yet. */
export const addressOf = (picture: ChosenPicture): string =>
  typeof picture === 'string' ? picture : (addresses.get(picture) ?? '')

/** Uploads a picture and resolves to its URL. Shows a toast if the server's answer has no URL. */
async function upload(file: File): Promise<string | undefined> {
  const form = new FormData()
  form.append('file', file)
  const result = await resultOf(media_upload(1, form))
  if (result?.url) return result.url
  toast(t('SB'))
}

/** A guard that uploads the pictures, one after the other. A picture that the server already has is skipped. */
export const uploaded =
  (pictures: () => ChosenPicture[]): Guard =>
  async ({ wait }) => {
    for (const picture of pictures()) {
      if (typeof picture === 'string' || addresses.has(picture)) continue
      const address = await wait(upload(picture))
      if (!address) return false
      addresses.set(picture, address)
    }
    return true
  }
