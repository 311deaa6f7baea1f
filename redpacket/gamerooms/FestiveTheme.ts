/** Backgrounds in a game room: `renItemBg` for a round to be opened, `redPackEndBg` for the result. */
export const FestiveTheme = {
  renItemBg: 'radial-gradient(60% 140% at 100% 0, rgb(255 190 90 / 24%), transparent), var(--hero)',
  redPackEndBg:
    'repeating-conic-gradient(at 50% 46%, rgb(255 214 140 / 7%) 0 8deg, transparent 8deg 20deg), radial-gradient(70% 90% at 50% 30%, var(--crest), var(--crest-deep))',
} as const
