import { guest, type KindOf, type Owed, worker } from '../concerned/kind';
import type { Town } from '../store/town';
import { hireNeeds, hirePeople } from './hire-people';
import { hiresOf, type KeptHire } from './records';
import { hireWaits, takenBack } from './requests';
import { whichHire } from './states';

/** Somebody who is hired for hours or days. */
export const hireKind: KindOf<KeptHire> = {
  all: hiresOf,
  people: hirePeople,
  needs: hireNeeds,
  owed,
  waits: (town, hire) => [hireWaits(town, hire)],
};

function owed(town: Town, hire: KeptHire): Owed[] {
  const by = hire.worker === null ? [] : [worker(hire.worker)];
  if (hire.status === 'done' || hire.status === 'cancelled') return [{ what: 'past', by }];
  return [
    {
      what: hire.status === 'confirmed' ? 'work' : 'asked',
      by,
      to: [hire.person],
      called: { code: hire.code, says: whichHire(town, hire), day: hire.date_from, ends: true },
      needs: [...by, guest(hire.person)],
      off: () => takenBack(town, hire),
    },
  ];
}
