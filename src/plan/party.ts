import { visitParty } from '../places/visit';
import type { Party } from './cost';

/** Everybody who comes on the visit. */
export const party = (date?: string): Party => ({ people: visitParty() || 1, date });
