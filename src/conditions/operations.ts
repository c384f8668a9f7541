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

export const history = operations(
  () => import('./history/book'),
  ['v334History', 'k34Book', 'k36Open', 'k36Draw', 'k36Whole'],
);

export const reader = operations(() => import('./history/reader'), ['k36Reel', 'k36ReelTo']);

export const slides = operations(() => import('./history/slides'), ['k36Slides']);

export const historyWords = operations(() => import('./history/words'), ['k36WordPop']);

export const historyActions = operations(
  () => import('./history/actions'),
  ['k36Map', 'k36Like', 'k36Share'],
);

export const thenAndNow = operations(() => import('./history/then-and-now'), ['k34Book0', 'k34Go']);

export const historyTeam = operations(
  () => import('./history/team'),
  ['k36Edit', 'k36Save', 'k36Photo', 'k36PhotoGo', 'k36Set', 'k36ApproveAll'],
);

export const hunts = operations(() => import('./hunts/play'), ['k21Play', 'k21Pick', 'k21Check']);

export const huntEditor = operations(
  () => import('./hunts/editor'),
  [
    'k21Edit',
    'k21EdDraw',
    'k21StepOff',
    'k21StepHere',
    'k21StepFind',
    'k21FindS',
    'k21FindSet',
    'k21Save',
    'k21Del',
  ],
);

export const audioWalks = operations(() => import('./walks/walks'), ['v3Walks', 'v3Walk']);

export const walkStops = operations(
  () => import('./walks/following'),
  ['v3WalkPlay', 'v3WalkGo', 'v3WalkStop'],
);

export const walkRecording = operations(() => import('./walks/recording'), ['v321Record', 'v321Rec']);
