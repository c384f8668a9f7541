import { operations } from '../shell/operations-table';

export const calendar = operations(() => import('./calendar/months'), ['v30CalLoad']);

export const trip = operations(
  () => import('./trip/steps'),
  ['k32Trip', 'k32TripStep', 'k32Next', 'k32Set', 'k32Count', 'beThere'],
);

export const tripSentence = operations(() => import('./trip/sentence'), ['k32Yavo']);

export const tripDays = operations(() => import('./trip/trip-view'), ['k32Plan', 'k32Boat', 'k32Done']);

export const tripOffers = operations(
  () => import('./trip/offered'),
  ['k32AddEv', 'k32Sunset', 'k32FloatBar', 'k32Drop'],
);

export const nextSail = operations(() => import('./trip/next-sail'), ['k32Sail']);

export const welcomeDialog = operations(
  () => import('./trip/welcome'),
  ['k32Welcome', 'k32WelcomeOff', 'k32Why'],
);

export const farVoyages = operations(
  () => import('./interests/voyages'),
  ['k33Plans', 'k33Join', 'k32PPx', 'k33Wish'],
);

export const sailReady = operations(() => import('./interests/ready-list'), ['k33Ready', 'k33Tick']);

export const siteDays = operations(() => import('./trip/site-days'), ['k34Add']);
