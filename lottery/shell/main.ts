import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Importing `answers` has already sent the first questions to the host. When the host answers, the texts in the user's
// language and the code of the first page start to load. The code of the app loads without waiting for the host.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
