import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has already started to ask the host. Meanwhile, load the app; once the host answers, also load the
// texts and the page that it asks for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
