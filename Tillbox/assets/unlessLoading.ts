import type { LoadedRecord } from '#common'

/** A text that a record tells, for `LoadedText` and amounts: none while it is on its way for the first time. */
export const unlessLoading = (
  { record, loading }: Pick<LoadedRecord<unknown>, 'record' | 'loading'>,
  text: string,
): string | undefined => (loading.value && !record.value ? undefined : text)
