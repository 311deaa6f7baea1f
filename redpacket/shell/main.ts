import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// The host has been asked. Load the app meanwhile, and the texts and the page as soon as the answers name them.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
