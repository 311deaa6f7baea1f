import { resultOf, toast, type Guard } from '#common'
import { t } from '#shell/i18n'
import { media_upload } from './requests'

/** A picture chosen just now, the address of one that the server has already, or '' for none. */
export type ChosenPicture = File | string

const addresses = new WeakMap<File, string>()

/** Where the server keeps a picture: '' for none, and until it is uploaded. */
export const addressOf = (picture: ChosenPicture): string =>
  typeof picture === 'string' ? picture : (addresses.get(picture) ?? '')

/** Uploads a picture and gives its address; nothing, and a word to the user, where the server names none. */
async function upload(file: File): Promise<string | undefined> {
  const form = new FormData()
  form.append('file', file)
  const result = await resultOf(media_upload(1, form))
  if (result?.url) return result.url
  toast(t('SB'))
}

/** The guard that the server has these pictures. They go one after the other, and none twice. */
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
