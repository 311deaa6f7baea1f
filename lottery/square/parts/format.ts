import { amountOrDash, isAwaited, type AmountLike, type LoadedRecord } from '#common'

/** A figure of a record: "--" until the record is there, and where it leaves the figure out. */
export const figureOf = <Field extends string>(record: { [Name in Field]?: AmountLike } | undefined, field: Field) =>
  amountOrDash(record?.[field])

/** The same of a record that is loaded: nothing while it is on its way. */
export const figureIn = <Field extends string>(loaded: LoadedRecord<{ [Name in Field]?: AmountLike }>, field: Field) =>
  isAwaited(loaded) ? undefined : figureOf(loaded.record.value, field)

/** The fields of a record that the host is to get, in this order. */
export const pick = <Row>(row: Row, fields: readonly (keyof Row)[]) =>
  Object.fromEntries(fields.map((field) => [field, row[field]]))
