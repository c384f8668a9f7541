/*
 * Finishes a town whose boats, sailors, items and businesses are already in place. Boats get their
 * business first, because sailors then take over owner and business from a boat they work on.
 * Listings get their seats and times next, since the bookings made at the end choose a departure
 * from those times.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { roleOn } from '../../boats/kept-boats';
import { canLeave } from '../../market/seats/seats-and-tides';
import type { Details, Town } from '../../store/town';
import { byPhone } from '../market/sample-departures';
import { KEPT_BY } from './sample-boat-pages';

/** What depends on the sea and on the boat: seats, tides and the least that a trip costs. */
const ON_BOARD: Record<string, { more?: Details; min_charge?: number; min_people?: number }> = {
  'Island hopping to Kiwayu bay': {
    more: {
      per_day: 14,
      times: ['06:30', '08:00', '09:30', '11:00', '12:30'],
      tide_from: -0.3,
      seats: { rows: 7, cols: 2, gap: [1] },
      attrs: { capacity: 14, duration: 540, jetty: 'Shela' },
    },
  },
  'Snorkelling at Manda Toto': { more: { seats: { rows: 5, cols: 2, gap: [] } } },
  'Night fishing with lamps': { more: { per_day: 6, times: ['19:30'] }, min_charge: 11_200, min_people: 4 },
};

/** Who sits where already: the listing, in how many days, and the seats of each party. */
const SITTING: [title: string, ahead: number, ...parties: string[][]][] = [
  ['Island hopping to Kiwayu bay', 1, ['3A'], ['4A', '4B']],
  ['Island hopping to Kiwayu bay', 3, ['2A', '2B'], ['7B']],
  ['Snorkelling at Manda Toto', 4, ['1A', '1B'], ['2A']],
];

export function fitOutBoats(town: Town): void {
  for (const boat of town.boats)
    boat.business = town.businesses.find(({ slug }) => slug === KEPT_BY[boat.id])?.id;
  for (const sailor of town.sailors) {
    // The first boat on which the sailor has a role decides, even if he works on several; without
    // one, both fields become undefined.
    const { owner, business } = town.boats.find(boat => roleOn(boat, sailor.id)) ?? {};
    Object.assign(sailor, { owner, business });
  }
  for (const item of town.items) {
    const { more, ...charge } = ON_BOARD[item.title] ?? {};
    // The merge is shallow: new "attrs" replace the old ones as a whole, while other details of
    // the listing stay.
    if (more) Object.assign(item, charge, { more: { ...item.more, ...more } });
  }
  for (const [title, ahead, ...parties] of SITTING) {
    const item = town.items.find(one => one.title === title);
    const day = townDay(ahead);
    // Takes the first departure that the tide allows on that day; it stays undefined if there is
    // none.
    const time = item?.more?.times?.find(one => canLeave(item, day, one));
    // Each party becomes one order, for as many people as it has seats.
    if (item)
      town.orders.push(...parties.map(seats => byPhone(town, item, day, seats.length, { seats, time })));
  }
}
