/// <reference types="vite/client" />

interface ImportMetaEnv {
  /**
   * These types are a promise, not a check: a variable that is not set for a build is undefined at
   * run time despite its type `string`. New names need the prefix `VITE_`, without which Vite by
   * default doesn't hand them to the pages.
   */
  readonly VITE_API_HOST: string
  readonly VITE_API_TEST_HOST: string
  readonly VITE_WALLET_HOST: string
  readonly VITE_WALLET_API_KEY: string
  readonly VITE_HELP_HOST: string
  readonly VITE_SHARE_SITE: string
  readonly VITE_RESOURCE_HOST: string
  readonly VITE_SITE_ADDRESS: string
  readonly VITE_BRIX_CONTRACT_1: string
  readonly VITE_BRIX_CONTRACT_56: string
  readonly VITE_RPC_1: string
  readonly VITE_REPORTS_ENDPOINT: string
  readonly VITE_REPORTS_ENDPOINT_2: string
  readonly VITE_IOS_HANDSHAKE: string
  readonly VITE_EXPLORER_56: string
  readonly VITE_EXPLORER_97: string
  readonly VITE_EXPLORER_1: string
  readonly VITE_RPC_56: string
  readonly VITE_USDT_CONTRACT: string
  readonly VITE_PLATFORM_CONTRACT: string
}

/** When the pages were built: "YYYY/MM/DD HH:mm:ss". */
declare const __BUILD_TIME__: string
