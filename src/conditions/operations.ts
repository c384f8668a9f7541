import { operations } from '../shell/operations-table';

export const tide = operations(() => import('./sheets/tide'), ['openTide']);

export const prayer = operations(() => import('./sheets/prayer'), ['openPrayer']);

export const safety = operations(
  () => import('./sheets/safety'),
  ['openSOS', 'imLost', 'sendAnom', 'nextCleanUp'],
);
