import type { HireService, HireWorker } from '../hire/types';
import { hookPoint } from '../shell/hooks';
import { storedJson } from '../shell/storage/stored';

/** Who can be hired in the town and for what, as it was last read; the phone keeps it for the next start. */

const kept = storedJson('qz337p', { s: [] as HireService[], p: [] as HireWorker[] });
const MOST_KEPT = 60;

const { s, p } = kept.get();
export const PEOPLE = { svc: s, ppl: p };

/** They have come. */
export const keepPeople = hookPoint(
  'keepPeople',
  (svc: HireService[], ppl: HireWorker[]): void => {
    Object.assign(PEOPLE, { svc, ppl });
    kept.set({ s: svc, p: ppl.filter(({ demo }) => !demo).slice(0, MOST_KEPT) });
  },
  ['search index'],
);
