import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has sent the first questions to the host. While they are answered, load the app, and the texts and
// the page that the answers call for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
