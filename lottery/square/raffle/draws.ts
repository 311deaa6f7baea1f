import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { pick } from '../parts/format'
import { useGachaMap } from '../parts/rewards'
import type { RaffleDraw } from './requests'

/** The name of a raffle, such as "Envelope Draw - 10x Draw". Pass `DrawPopNameMap` for the shorter name in popups. */
export const raffleName = ({ raffleCount }: RaffleDraw, names: 'DrawNameMap' | 'DrawPopNameMap' = 'DrawNameMap') =>
  `${t('信封抽獎')} - ${useGachaMap()[names][raffleCount || 1] ?? raffleCount}`

export const shareRaffle = (draw: RaffleDraw) =>
  host.tell('envelopeShare', pick(draw, ['id', 'userAddress', 'userId', 'amount', 'useValue', 'raffleCount']))

export const getEnvelopes = () => host.tell('goToEnvelope', '')
