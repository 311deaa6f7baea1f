import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// `answers` is already asking the host. Meanwhile, load the app, and the texts and the page that the host will ask for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
