/*
 * Answers the asset home page with a paged coin list, one total over all coins, and the feature
 * modules with their visibility. The total is worked out from the ledger's balances on each
 * request, so nothing here has to be updated after a booking. The modules are records in the
 * world, which the operator button changes in place.
 */
import BigNumber from 'bignumber.js'
import type { AssetModule } from '#Tillbox/assets/home/requests'
import type { CoinConfig, PageQuery, PageResult } from '#common/server/records'
import { coins } from '#simulator/server/coins'
import { endpoint, feature, paged } from '#simulator/server/endpoint'
import { balanceOf } from '#simulator/server/ledger'
import { slice } from '#simulator/server/world'

/** Simulates the asset home page: the coins, their total worth, and the feature cards. */

const modules = slice('modules', (): AssetModule[] => [
  { moduleCode: 'MODULE_EARN', showStatus: true },
  { moduleCode: 'MODULE_REWARD', showStatus: true },
  { moduleCode: 'MODULE_SWAP', showStatus: true },
  { moduleCode: 'MODULE_CHARGE', showStatus: true },
])

export default feature({
  endpoints: [
    endpoint<PageQuery, PageResult<CoinConfig>>('POST', '/user/coin/page', (_world, { body }) => paged(coins, body)),
    endpoint('POST', '/user/balance/assets/statistics', (world) => ({
      totalAsserts: BigNumber.sum(0, ...coins.map(({ coinType }) => balanceOf(world, coinType).totalWorth)).toFixed(),
    })),
    endpoint<unknown, AssetModule[]>('GET', '/asset/module/config/list', modules),
  ],

  operator: {
    'Switch a feature card off or on': (world) => {
      // The card is picked by position, so `MODULE_CHARGE` must stay fourth in the list.
      const last = modules(world)[3]
      last.showStatus = !last.showStatus
      // The flag is read after the flip, so the notice gives the new state.
      return `Energy conversion is ${last.showStatus ? 'on' : 'off'}`
    },
  },
})
