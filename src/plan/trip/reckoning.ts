/*
 * Works two answers out afresh on each call and stores neither. The packing list comes from a
 * table of conditions, each tried against the trip and against one text made of what stands on its
 * days. The sum spent ignores the trip and is read from the two carts in shared state.
 */
import type { CartLine } from '../../market/types';
import { v30Item } from '../../places/catalogue/find';
import { costOf } from '../../places/prices/day-prices';
import { K26 } from '../../places/seat-cart';
import { V30 } from '../../places/state';
import { hijri } from '../../shell/calendar/hijri';
import type { Word } from '../../words';
import { itemsOf } from './trip';
import type { GuestTrip } from './types';

/** What follows from a trip: what to bring, what is spent. */

interface Party {
  trip: GuestTrip;
  /** What stands on its days, in one text. */
  does: string;
}

const RAMADAN = 9;

/**
 * The rows keep their order in the answer, so the order here is the order on the screen. The row
 * that holds for everybody keeps the list from being empty.
 */
const READY: [when: (party: Party) => boolean, bring: Word][] = [
  [({ does }) => /sail|boat|sea/i.test(does), 'Sunscreen, a hat and a light top for the boat'],
  [({ does }) => /snorkel/i.test(does), 'Reef shoes'],
  [
    ({ does, trip }) =>
      trip.area === 'Zandrel Old Town' || /old town|museum|mosque|ruins|heritage|takwa|fort/i.test(does),
    'Something to cover shoulders and knees in the Old Town and at mosques',
  ],
  [() => true, 'Some cash for tips and the market: cash machines are in Zandrel town'],
  [({ trip }) => trip.kids > 0, 'Children’s life jackets: ask the captain, most boats carry them'],
  [
    ({ trip }) => trip.older || trip.wheel,
    'Sand lanes in Shela: a donkey ride or a porter helps; ask for ground-floor rooms',
  ],
  [
    ({ trip }) => hijri(trip.arrive).m === RAMADAN,
    'It is Ramadan: some kitchens open only after sunset; streets are quieter by day',
  ],
];

export function k32Ready(trip: GuestTrip): Word[] {
  // The kind counts as well as the title: an item of kind sail brings the sunscreen row even when
  // its title names no boat.
  const does = itemsOf(trip)
    .map(({ item }) => `${item.t} ${item.kind}`)
    .join('\n');
  return READY.filter(([when]) => when({ trip, does })).map(([, bring]) => bring);
}

function priceOf(line: CartLine): number {
  // A cart line whose item is not found adds nothing to the sum.
  const item = v30Item(line.id);
  return item ? costOf(line, item) : 0;
}

/** What lies in both carts. */
export const k32Spent = (): number =>
  V30.cart.reduce((sum, line) => sum + (line.tick === false ? 0 : priceOf(line)), 0) +
  K26.seats.reduce((sum, { price, seats }) => sum + price * (seats || 1), 0);
