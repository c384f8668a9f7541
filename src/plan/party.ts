import { visitParty } from '../places/visit';
import type { Guests } from './cost';

/** Everybody who comes on the visit. */
export const party = (date?: string): Guests => ({ people: visitParty() || 1, date });
