/** The address of a help page; the help centre speaks Chinese and English. */
export const helpAddress = (language: string, page: string) =>
  `${import.meta.env.VITE_HELP_HOST}/${language === 'zh' ? 'zh' : 'en'}/${page}.html`
