import type { KeptBoat } from '../boats/kept-boats';
import type { Business, Listing, Town } from '../store/town';

/** What goes with something that is deleted, and comes back with it. */
export interface Parts {
  parts: Listing[];
  boats?: KeptBoat[];
}

/** What a business has on sale, and its fleet. */
export const partsOf = ({ items, boats }: Town, { id }: Business): Parts => ({
  parts: items.filter(({ business }) => business === id),
  boats: boats.filter(({ business }) => business === id),
});

export function takeOut(town: Town, { parts, boats = [] }: Parts): void {
  town.items = town.items.filter(item => !parts.includes(item));
  town.boats = town.boats.filter(boat => !boats.includes(boat));
}
