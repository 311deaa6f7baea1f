import { useRoute } from 'vue-router'

/** A field of the address as the page was opened with it; empty where there is none. */
export function useQuery(name: string): string {
  const value = useRoute().query[name]
  return (Array.isArray(value) ? value[0] : value) ?? ''
}
