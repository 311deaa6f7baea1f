import type { Ref } from 'vue'
import type { Attempt } from '#common'
import { uploadPicture } from '../media'

/** A picture chosen just now, the address of one that the server has already, or '' for none. */
export type ChosenPicture = File | string

/** A guard that puts the picture's address into this field of the order, uploading it where that is still to be done. */
export const uploadedAs =
  <Field extends string>(field: Field, picture: Ref<ChosenPicture>) =>
  async ({ order, wait }: Attempt<Record<Field, string>>) => {
    const address = typeof picture.value === 'string' ? picture.value : await wait(uploadPicture(picture.value))
    if (address === undefined) return false
    order[field] = address
    return true
  }
