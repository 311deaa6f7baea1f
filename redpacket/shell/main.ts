import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// `answers` is already asking the host. The app loads meanwhile, and so do the texts and the page that the host asks for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
