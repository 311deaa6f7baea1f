import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// The host app has already been asked for the user's language and the page to open. Load the app meanwhile, and load
// the texts and the page as soon as the answers arrive.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
