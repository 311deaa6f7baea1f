import { useLatest } from '#common'
import { uploadPicture } from '../media'

/** A picture chosen just now, the address of one that the server has already, or '' for none. */
export type ChosenPicture = File | string

/**
 * Gives the address to send for a picture, uploading it where that is still to be done. Nothing when the server
 * refuses it or the page was left meanwhile: then what the picture belongs to must not be sent either.
 */
export function usePictureAddress() {
  const begin = useLatest()
  return async (picture: ChosenPicture): Promise<string | undefined> => {
    const isHere = begin()
    const address = typeof picture === 'string' ? picture : await uploadPicture(picture)
    return isHere() ? address : undefined
  }
}
