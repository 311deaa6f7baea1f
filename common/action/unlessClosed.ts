import { watch, type Ref } from 'vue'

/** What a sheet waits for before it acts. Closing it meanwhile is a no, also where the host never answers. */
export const unlessClosed = (
  shown: Ref<boolean>,
  consent: Promise<boolean | undefined>,
): Promise<boolean | undefined> =>
  Promise.race([consent, new Promise<false>((resolve) => watch(shown, () => resolve(false), { once: true }))])
