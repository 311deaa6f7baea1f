import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// The import of `answers` has already asked the host for the user's language and the first page. The app is loaded
// while the host answers. The texts and the code of the first page are loaded as soon as the answers arrive.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
