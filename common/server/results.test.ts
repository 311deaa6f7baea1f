/*
 * Feeds malformed results through the list helpers, in holders and as plain values, and expects
 * empty lists.
 */
import { expect, it } from 'vitest'
import { shallowRef } from 'vue'
import type { Holder } from './createApiClient'
import { alwaysList, resultOf, rowsOf } from './results'

const reply = async <Result>(result: unknown) => shallowRef({ code: 0, result }) as Holder<Result>

// Each inner array is an argument list: `[[null]]` passes `[null]`, whose empty row is dropped.
it.each([[{}], ['text'], [0], [null], [[null]]])('treats %j as an empty list', async (value) => {
  expect(await rowsOf(reply({ list: value }))).toEqual([])
  expect(await rowsOf(reply(value))).toEqual([])
  expect(await resultOf(alwaysList(() => reply<number[]>(value))())).toEqual([])
  expect(await alwaysList(async () => value as number[])()).toEqual([])
})
