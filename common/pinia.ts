import { createPinia, setActivePinia } from 'pinia'

/** The page set's store container, active from the start so that plain modules may use the stores too. */
export const pinia = createPinia()
setActivePinia(pinia)
