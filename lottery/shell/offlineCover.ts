/** While a page lies under its offline cover, that says why requests fail, and no toast says it again. */
export const offlineCover = { isShown: false }
