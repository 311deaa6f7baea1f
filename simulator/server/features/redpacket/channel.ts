/** Shows the buttons for the live channel with this page set. */
export { channelDesk as default } from '../../live'
