import { createPinia, setActivePinia } from 'pinia'

/** The page set's Pinia instance. It is activated at once, so that stores can also be used outside components. */
export const pinia = createPinia()
setActivePinia(pinia)
