import { V42 } from '../market/state';
import type { Party } from './cost';
import { partyOfStay } from './stay';

/** Who was searched for, else who comes on the visit. */
export const party = (date?: string): Party => ({
  people: V42.nSet ? V42.n : partyOfStay() || V42.n,
  date,
});
