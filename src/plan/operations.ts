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
