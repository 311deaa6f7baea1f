import { watch } from 'vue'
import { readStored, recordOf, useAction, usePeople, useRecord } from '#common'
import { host } from '#shell/host'
import { navTo } from '#shell/navigation'
import { isOneOf, MsgType, ReplyCode } from '../codes'
import { backedUp } from '../guards'
import { getRedPacketDetail, redPacketClaim, type RedPacketDetail } from '../requests'

/** For so long an answered claim waits for the envelope's detail. */
const PATIENCE = 4000

/** An envelope that is about to be opened, and the claim of a share. */
export function useOpening(id: string, articleId: string) {
  let arriving: Promise<RedPacketDetail | undefined> | undefined
  const envelope = useRecord(() => {
    const call = recordOf(getRedPacketDetail({ redPacketId: id }))
    arriving = call.catch(() => undefined)
    return call
  })
  const load = async () => Boolean(id) && envelope.reload()
  void load()

  const senders = usePeople(host, 'getUserInfos')
  const receivers = usePeople(host, 'getUserInfosUpdate')
  watch(envelope.record, (detail) => {
    void senders.ask([detail?.senderUserId])
    void receivers.ask([detail?.canClaimUserId])
  })

  /** The button shows before the detail has come, so that a claim may be answered first. */
  const whenKnown = async () =>
    envelope.record.value ??
    Promise.race([arriving, new Promise<undefined>((resolve) => setTimeout(resolve, PATIENCE))])

  async function tellChat() {
    if (!isOneOf(readStored('msgType'), MsgType.private, MsgType.group, MsgType.meeting)) return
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

  let telling = Promise.resolve()
  const { busy, run: claim } = useAction({
    take: () => Boolean(id) && { redPacketId: id, ...(articleId && { articleId }) },
    guards: [backedUp],
    send: redPacketClaim,
    booked(isClaimed) {
      if (isClaimed) telling = tellChat()
    },
    async done(isClaimed, { wait }) {
      if (!isClaimed) return
      await wait(telling)
      await navTo('/redEnvelope/detail', { id, open: 1 })
    },
    refused({ code }) {
      if (Number(code) === ReplyCode.notInGroup) void joinGroup()
    },
    async unknown() {
      if ((await load()) && envelope.record.value?.selfAlreadyClaim) void tellChat()
    },
  })

  return { envelope, load, senders, receivers, busy, claim }
}
