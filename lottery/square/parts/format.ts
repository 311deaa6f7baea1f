import { amountOrDash, isPending, type AmountLike, type LoadedRecord } from '#common'

/** An amount from a record, or "--" if the record or the field is missing. */
export const figureOf = <Field extends string>(record: { [Name in Field]?: AmountLike } | undefined, field: Field) =>
  amountOrDash(record?.[field])

/** Like `figureOf`, but undefined while the record is loading, so that a placeholder shows. */
export const figureIn = <Field extends string>(loaded: LoadedRecord<{ [Name in Field]?: AmountLike }>, field: Field) =>
  isPending(loaded) ? undefined : figureOf(loaded.record.value, field)

/** Copies only the given fields of a record, in the given order. Used for records that are passed to the host. */
export const pick = <Row>(row: Row, fields: readonly (keyof Row)[]) =>
  Object.fromEntries(fields.map((field) => [field, row[field]]))
