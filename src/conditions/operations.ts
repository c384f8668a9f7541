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

export const today = operations(() => import('./today/today'), ['v349Today', 'todayAgain']);

export const ownStory = operations(
  () => import('./today/own-story'),
  ['v349Orders', 'v349Find', 'v349Share', 'v349Taste'],
);

export const home = operations(
  () => import('./today/home'),
  ['v349Home', 'v349HomePick', 'v349HomeS', 'v349HomeSet', 'v349HomeForget'],
);

export const phrasebook = operations(() => import('./phrases/phrasebook'), ['openPhrasebook']);

export const tideAndBoats = operations(() => import('./guides/tide-boats'), ['v3Tide']);

export const reminder = operations(() => import('./guides/reminder'), ['v3Remind', 'v3RemindSet']);

export const arrival = operations(() => import('./guides/arrival'), ['v3Arrive']);

export const essentials = operations(
  () => import('./guides/essentials'),
  ['v3Ess', 'v3EssEdit', 'v3EssSave'],
);

export const festivalDays = operations(() => import('./guides/festival'), ['v3Fest']);

export const races = operations(() => import('./guides/races'), ['funRaces', 'racePick']);

export const townStories = operations(
  () => import('./guides/stories'),
  ['v3Stories', 'storyKind', 'v3StoryAdd', 'v3StoryGo'],
);

export const yard = operations(() => import('./guides/yard'), ['v3Yard', 'v3YardAdd', 'v3YardGo']);

export const fieldReport = operations(() => import('./guides/report'), ['v3Report', 'v3ReportGo']);

export const guidePhoto = operations(() => import('./guides/photo'), ['guidePhoto']);

export const jobs = operations(() => import('./guides/jobs'), ['v3Jobs']);

export const offlineGuides = operations(() => import('./guides/offline'), ['v3Offline']);

export const doorLens = operations(() => import('./guides/door-lens'), ['v316Lens', 'v316Snap']);

export const snorkel = operations(() => import('./guides/snorkel'), ['v330Sea']);
