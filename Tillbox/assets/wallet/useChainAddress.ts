import { ref, watch } from 'vue'
import { useLatest } from '#common'

/** An address as its network writes it: TRON in base58, whose code loads when it is needed. Empty until it is known. */
export function useChainAddress(address: () => string | undefined, chainId: () => number | undefined) {
  const written = ref('')
  const begin = useLatest()

  watch(
    [address, chainId],
    async ([hex = '', chain = 0]) => {
      const isLatest = begin()
      written.value = chain < 0 ? '' : hex
      if (!hex || chain >= 0) return
      const { toTronAddress } = await import('#common/format/tronAddress')
      if (isLatest()) written.value = toTronAddress(hex)
    },
    { immediate: true },
  )

  return written
}
