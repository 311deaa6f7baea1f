import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// The dialogue with the host has begun. The app comes meanwhile, and beside it what the host asks for.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
