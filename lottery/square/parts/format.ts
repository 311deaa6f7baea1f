import { exactAmount, type AmountLike } from '#common'

/** A figure of a record: "--" until the record is there, and where it leaves the figure out. */
export const figureOf = <Field extends string>(record: { [Name in Field]?: AmountLike } | undefined, field: Field) =>
  exactAmount(record?.[field])

/** The fields of a record that the host is to get, in this order. */
export const pick = <Row>(row: Row, fields: readonly (keyof Row)[]) =>
  Object.fromEntries(fields.map((field) => [field, row[field]]))
