import type { Tone } from '#common/controls'
import type { Key } from '#shell/i18n'

/** The states of a release order by its `pledgeStatus`: releasing, ended, frozen. */
export type ReleaseStatus = Partial<Record<number, { text: Key; tone: Tone }>>

export const inList: ReleaseStatus = {
  0: { text: '释放中', tone: 'running' },
  1: { text: '已结束', tone: 'quiet' },
  2: { text: '冻结中', tone: 'quiet' },
}

export const onPage: ReleaseStatus = { ...inList, 1: { text: '已完成', tone: 'good' } }
