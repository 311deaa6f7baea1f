import { useRoute } from 'vue-router'

/** A query parameter with which the page was opened, or ''. It isn't reactive. */
export function useQuery(name: string): string {
  const value = useRoute().query[name]
  return (Array.isArray(value) ? value[0] : value) ?? ''
}
