import { operations } from '../shell/operations-table';

export const tide = operations(() => import('./sheets/tide'), ['openTide']);

export const prayer = operations(() => import('./sheets/prayer'), ['openPrayer']);

export const safety = operations(
  () => import('./sheets/safety'),
  ['openSOS', 'imLost', 'sendAnom', 'nextCleanUp'],
);

export const heritage = operations(() => import('./heritage/hub'), ['v334Hub']);

export const heritageBook = operations(() => import('./heritage/book'), ['v336Her', 'v336Topic']);

export const site = operations(() => import('./heritage/site'), ['v334Site', 'v334More']);

export const siteActions = operations(
  () => import('./heritage/site-actions'),
  ['v334Plan', 'v334Go', 'v334Share', 'v334Book', 'v334Suggest', 'v334SuggestGo'],
);

export const siteBlock = operations(() => import('./heritage/block'), ['v335More']);

export const heritageDay = operations(
  () => import('./heritage/day-trip'),
  ['v335Trip', 'v335Set', 'v335Ppl', 'v335Day', 'v335Note', 'v335TripGo'],
);

export const today = operations(() => import('./today/today'), ['v349Today']);

export const ownStory = operations(
  () => import('./today/own-story'),
  ['v349Orders', 'v349Find', 'v349Share', 'v349Taste'],
);

export const home = operations(
  () => import('./today/home'),
  ['v349Home', 'v349HomePick', 'v349HomeS', 'v349HomeSet', 'v349HomeForget'],
);

export const phrasebook = operations(() => import('./phrases/phrasebook'), ['openPhrasebook']);
