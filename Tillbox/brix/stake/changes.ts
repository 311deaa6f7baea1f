import { ref } from 'vue'

/** Counts up whenever the lists of orders, which are kept while other pages show, have to start afresh. */
export const listEdition = ref(0)

export const restartLists = () => void listEdition.value++
