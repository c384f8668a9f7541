import { K26 } from '../../places/seat-cart';

interface Saving {
  title: string;
  seats: number;
  /** Shillings for these seats, and for the whole boat. */
  shared: number;
  whole: number;
}

/** What seats on shared sails save against boats of one's own. */
export function k32Saved(): { lines: Saving[]; total: number } {
  const lines = K26.seats
    .filter(({ boat, price, seats }) => boat && price && seats && boat > price * seats)
    .map(({ title, seats, price, boat }) => ({ title, seats, shared: price * seats, whole: boat }));
  return { lines, total: lines.reduce((sum, { shared, whole }) => sum + whole - shared, 0) };
}
