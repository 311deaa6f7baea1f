import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Load the app while waiting for the host. The host's answers decide which language and which page are loaded first.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
