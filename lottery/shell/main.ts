import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has already sent the first questions to the host. When the host has answered, the texts and the
// page that it asks for are loaded. The app is loaded meanwhile.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
