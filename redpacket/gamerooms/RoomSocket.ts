import { useChannel, type ChannelOptions } from '#common/live/useChannel'
import type { RoomMemberNotice, RoomRecordNotice, RoomStatusNotice } from './notices'

export interface RoomHandlers extends Pick<ChannelOptions, 'catchUp' | 'onConnect'> {
  onRecord: (notice: RoomRecordNotice) => void
  onMember: (notice: RoomMemberNotice) => void
  onStatus: (notice: RoomStatusNotice) => void
}

export interface RoomSocket {
  /**
   * Subscribes to the notices of this room. Can be called repeatedly: there is never a second connection, and none
   * after the user has left the page.
   */
  activate: (roomId: string | number) => void
  /** Closes the connection. When the user leaves the page, it closes by itself. */
  deactivate: () => void
  /** Loads the room again. Call this after a notice that doesn't say what has changed. */
  requestLoad: () => void
}

/** The live channel of one game room. */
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

  return { activate, deactivate: channel.deactivate, requestLoad: channel.requestLoad }
}
