import { operations } from '../shell/operations-table';

export const calendar = operations(() => import('./calendar/months'), ['v30CalLoad']);

export const packages = operations(() => import('./packages/package-sheet'), ['k25Open', 'k25Set', 'k25Ex']);

export const packageCart = operations(() => import('./packages/package-cart'), ['k25Line', 'k26RmPkg']);

export const sending = operations(
  () => import('./packages/sending'),
  ['k25Add', 'k25Send', 'k25NoMore', 'k25Offer'],
);

export const packageRequests = operations(
  () => import('./packages/requests'),
  ['k25Mine', 'k25Reqs', 'k25ReqSet', 'k25Samples'],
);

export const groupTrips = operations(
  () => import('./group-trips/trip-sheet'),
  ['v30Trip', 'v30TPriv', 'v30TSum'],
);

export const anyTrip = operations(() => import('./group-trips/any-trip'), ['openAnyTrip']);

export const joinTrip = operations(() => import('./group-trips/joining'), ['v30TJoin']);

export const tripTeam = operations(
  () => import('./group-trips/team'),
  ['v30TripEdit', 'v30TripSave', 'v30TripPeople'],
);

export const sharedTrips = operations(() => import('./shared-trips/list'), ['v336List']);

export const sharedTrip = operations(
  () => import('./shared-trips/trip-page'),
  ['v336Open', 'v336Count', 'v336Join', 'v336Share'],
);

export const giving = operations(() => import('./shared-trips/giving'), ['v336Giving']);

export const tripAsks = operations(() => import('./shared-trips/asks'), ['v336Mine', 'v336Agree']);
