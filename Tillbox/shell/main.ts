import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// While the host answers, load the app, and in parallel the texts and the page that the answers ask for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
