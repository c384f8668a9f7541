import type { Guests } from '../places/prices/price';
import { visitParty } from '../places/visit';

/** Everybody who comes on the visit. */
export const party = (date?: string): Guests => ({ people: visitParty() || 1, date });

/** How many people a plan is for. */
export const partySize = ({ adults, kids }: { adults?: number; kids?: number }): number =>
  Math.max(1, adults ?? 0) + (kids ?? 0);
