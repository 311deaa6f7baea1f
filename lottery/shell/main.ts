import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has sent the first questions to the host. While it answers, load the app; once it has, load the
// texts and the page that it asks for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
