import { watch } from 'vue'
import { followPayments, pageArg, recordOf, usePayment, usePeople, useRecordById, withTimeout } from '#common'
import { host } from '#shell/host'
import { navTo } from '#shell/navigation'
import { noteClaim } from '../claims'
import { isOneOf, MsgType, ReplyCode } from '../codes'
import { backedUp } from '../guards'
import { getRedPacketDetail, redPacketClaim } from '../requests'

/** How long to wait for the envelope's details after the claim was booked. */
const DETAILS_TIMEOUT_MS = 4000

/** Loads an envelope, and claims the user's share of it. */
export function useOpening(id: string, articleId: string) {
  let detailRequest: ReturnType<typeof getRedPacketDetail> | undefined
  const envelope = useRecordById(id, (redPacketId) => (detailRequest = getRedPacketDetail({ redPacketId })))
  followPayments(envelope)

  const senders = usePeople(host, 'getUserInfos')
  const receivers = usePeople(host, 'getUserInfosUpdate')

  /**
   * Waits for the envelope's details, which may still be loading when the claim is booked. Resolves to undefined if
   * they fail to load.
   */
  const waitForDetail = async () =>
    envelope.record.value ??
    (detailRequest &&
      withTimeout(
        recordOf(detailRequest).catch(() => undefined),
        DETAILS_TIMEOUT_MS,
      ))

  async function tellChat() {
    if (!isOneOf(pageArg('msgType'), MsgType.private, MsgType.group, MsgType.meeting)) return
    const detail = await waitForDetail()
    if (!detail) return
    host.tell('changeRedPacketStatus', {
      senderUserId: detail.senderUserId,
      id: detail.redPacketId,
      shieldMsg: detail.shieldMsg,
    })
  }

  async function joinGroup() {
    const groupId = (await waitForDetail())?.claimConditionValue
    if (groupId) host.tell('joinGroupChat', groupId)
  }

  let hasTriedClaim = false
  let chatMessage: Promise<void> | undefined
  watch(envelope.record, (detail) => {
    void senders.ask([detail?.senderUserId])
    void receivers.ask([detail?.canClaimUserId])
    // If the reply to the claim was lost, only the envelope shows whether the claim was booked. If so, tell the chat
    // now.
    if (hasTriedClaim && detail?.selfAlreadyClaim) chatMessage ??= tellChat()
  })

  const { busy, run: claim } = usePayment({
    name: 'claim',
    isClaim: true,
    take: () => Boolean(id) && { redPacketId: id, ...(articleId && { articleId }) },
    guards: [backedUp],
    send(order) {
      hasTriedClaim = true
      return redPacketClaim(order)
    },
    empty: null,
    booked(isClaimed) {
      if (!isClaimed) return
      noteClaim(id)
      chatMessage ??= tellChat()
    },
    async done(isClaimed, { wait }) {
      if (!isClaimed || !chatMessage) return
      await wait(chatMessage)
      await navTo('/redEnvelope/detail', { id, open: 1 })
    },
    refused({ code }) {
      if (Number(code) === ReplyCode.notInGroup) void joinGroup()
    },
  })

  return { envelope, senders, receivers, busy, claim }
}
