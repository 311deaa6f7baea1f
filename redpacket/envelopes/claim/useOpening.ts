import { watch } from 'vue'
import { followPayments, pageArg, recordOf, usePayment, usePeople, useRecordById, withTimeout } from '#common'
import { host } from '#shell/host'
import { navTo } from '#shell/navigation'
import { noteClaim } from '../claims'
import { isOneOf, MsgType, ReplyCode } from '../codes'
import { backedUp } from '../guards'
import { getRedPacketDetail, redPacketClaim } from '../requests'

/** How long an answered claim waits for the envelope's details. */
const DETAILS_TIMEOUT_MS = 4000

/** An envelope that is about to be opened, and the claim of a share. */
export function useOpening(id: string, articleId: string) {
  let arriving: ReturnType<typeof getRedPacketDetail> | undefined
  const envelope = useRecordById(id, (redPacketId) => (arriving = getRedPacketDetail({ redPacketId })))
  followPayments(envelope)

  const senders = usePeople(host, 'getUserInfos')
  const receivers = usePeople(host, 'getUserInfosUpdate')

  /** The button shows before the detail has come, so that a claim may be answered first. */
  const whenKnown = async () =>
    envelope.record.value ??
    (arriving &&
      withTimeout(
        recordOf(arriving).catch(() => undefined),
        DETAILS_TIMEOUT_MS,
      ))

  async function tellChat() {
    if (!isOneOf(pageArg('msgType'), MsgType.private, MsgType.group, MsgType.meeting)) return
    const detail = await whenKnown()
    if (!detail) return
    host.tell('changeRedPacketStatus', {
      senderUserId: detail.senderUserId,
      id: detail.redPacketId,
      shieldMsg: detail.shieldMsg,
    })
  }

  async function joinGroup() {
    const groupId = (await whenKnown())?.claimConditionValue
    if (groupId) host.tell('joinGroupChat', groupId)
  }

  let isTried = false
  let telling: Promise<void> | undefined
  watch(envelope.record, (detail) => {
    void senders.ask([detail?.senderUserId])
    void receivers.ask([detail?.canClaimUserId])
    // Whether a claim without a reply was booked, only the envelope tells.
    if (isTried && detail?.selfAlreadyClaim) telling ??= tellChat()
  })

  const { busy, run: claim } = usePayment({
    name: 'claim',
    isClaim: true,
    take: () => Boolean(id) && { redPacketId: id, ...(articleId && { articleId }) },
    guards: [backedUp],
    send(order) {
      isTried = true
      return redPacketClaim(order)
    },
    empty: null,
    booked(isClaimed) {
      if (!isClaimed) return
      noteClaim(id)
      telling ??= tellChat()
    },
    async done(isClaimed, { wait }) {
      if (!isClaimed || !telling) return
      await wait(telling)
      await navTo('/redEnvelope/detail', { id, open: 1 })
    },
    refused({ code }) {
      if (Number(code) === ReplyCode.notInGroup) void joinGroup()
    },
  })

  return { envelope, senders, receivers, busy, claim }
}
