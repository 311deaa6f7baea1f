import { preloadTexts } from '../../common/start/preload'
import { tables } from '../locales/tables'
import { answers } from './answers'

// The dialogue with the host has begun. The app comes meanwhile.
preloadTexts(answers, tables)
void import('./app')
