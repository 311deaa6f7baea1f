import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has already sent the first questions to the host. Load the app meanwhile. Once the host has answered,
// also load the texts of the user's language and the page to open.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
