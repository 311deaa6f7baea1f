import { ref, watch } from 'vue'

/** An address as its network writes it: TRON in base58, whose code loads when it is needed. Empty until it is known. */
export function useChainAddress(address: () => string | undefined, chainId: () => number | undefined) {
  const written = ref('')

  watch(
    [address, chainId],
    async ([hex, chain]) => {
      const isTron = Number(chain) < 0
      written.value = isTron ? '' : (hex ?? '')
      if (!hex || !isTron) return
      const { toTronAddress } = await import('#common/format/tronAddress')
      if (hex === address() && chain === chainId()) written.value = toTronAddress(hex)
    },
    { immediate: true },
  )

  return written
}
