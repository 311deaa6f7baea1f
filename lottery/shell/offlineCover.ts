/** Whether the offline overlay covers the page. It explains why requests fail, so no toast needs to. */
export const offlineCover = { isShown: false }
