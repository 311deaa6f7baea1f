import { preloadPage, preloadTexts } from '#common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'
import { links } from './deepLinks'
import { routes } from './routes'

// Load the app while waiting for the host. Once the host has answered, its answers decide which texts and which page load
// first.
preloadTexts(answers, tables)
preloadPage(answers, { links, routes })
void import('./app')
