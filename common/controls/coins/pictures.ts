/** The pictures of the platform's own coins, for `CoinPicture` and the `picture` of other controls. */
export { default as brixPicture } from './brix.svg'
export { default as usdtPicture } from './usdt.svg'
