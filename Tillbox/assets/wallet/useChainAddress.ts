import { ref, watch } from 'vue'

/**
 * Returns an address in the format of its network: base58 for TRON, otherwise hexadecimal. It is '' while unknown. The code
 * for base58 loads only when it is needed.
 */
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
