/** The two coins that pages show without asking the server for a picture. For `CoinPicture` and its like. */
export { default as brixPicture } from './brix.svg'
export { default as usdtPicture } from './usdt.svg'
