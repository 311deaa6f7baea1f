import { useChannel, type ChannelOptions } from '#common/live/useChannel'
import type { RoomMemberNotice, RoomRecordNotice, RoomStatusNotice } from './notices'

export interface RoomHandlers extends Pick<ChannelOptions, 'catchUp' | 'onConnect'> {
  onRecord: (notice: RoomRecordNotice) => void
  onMember: (notice: RoomMemberNotice) => void
  onStatus: (notice: RoomStatusNotice) => void
}

export interface RoomSocket {
  /** Follows this room. Called after every load: it opens no second connection, and none once the page is left. */
  activate: (roomId: string | number) => void
  /** Leaving the page does this by itself. */
  deactivate: () => void
  /** For a notice that only hints at what has changed. */
  told: () => void
}

export function useRoomSocket({ onRecord, onMember, onStatus, ...options }: RoomHandlers): RoomSocket {
  const channel = useChannel(options)
  let followed: string | undefined

  function activate(roomId: string | number) {
    const topic = `/topic/room/${roomId}`
    if (followed && followed !== topic) [followed, `${followed}/member`].forEach(channel.unsubscribe)
    followed = topic
    channel.subscribe(topic, onRecord)
    channel.subscribe(`${topic}/member`, onMember)
    channel.subscribe('/topic/room/status', onStatus)
    channel.activate()
  }

  return { activate, deactivate: channel.deactivate, told: channel.told }
}
