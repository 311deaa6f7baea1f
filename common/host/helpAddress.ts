/** The address of a page of the help centre, in Chinese or else in English. */
export const helpAddress = (language: string, page: string) =>
  `${import.meta.env.VITE_HELP_HOST}/${language === 'zh' ? 'zh' : 'en'}/${page}.html`
