export { channelDesk as default } from '../../live'
