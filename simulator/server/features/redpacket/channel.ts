/** Adds the buttons for the live channel to the panel when this page set is open. */
export { channelDesk as default } from '../../live'
