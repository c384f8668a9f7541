import type { Guests } from '../places/prices/price';
import { guestsOf } from '../places/visit';

/** Everybody who comes on the visit. */
export const party = (date?: string): Guests => ({ ...guestsOf(), date });

/** How many people a plan is for. */
export const partySize = ({ adults, kids }: { adults?: number; kids?: number }): number =>
  Math.max(1, adults ?? 0) + (kids ?? 0);

/** The same with the children among them. */
export const planGuests = (plan: { adults: number; kids: number }): Guests => ({
  people: partySize(plan),
  kids: plan.kids,
});
