/*
 * Checks which sentences faultsOf gives, and in which order, by laying a few changed fields over
 * one good listing.
 */
import { expect, test } from 'vitest';
import type { Listing } from '../../store/town';
import { faultsOf } from './listing-faults';

/**
 * This one has to be without faults, as the first row proves; otherwise its own fault would turn
 * up in the other rows.
 */
const GOOD: Listing = {
  ...{ id: 1, business: 1, title: 'Sunset sail', cat: 'experience', area: 'Shela', lat: -2.29, lng: 40.91 },
  ...{ price: 2000, book_type: 'instant', photos: ['/uploads/sail.webp'], status: 'live', changed: 0 },
  description: 'Out with the wind, back with the stars.',
};

// Two rows expect silence: a price of 0 is no fault where nothing can be booked, and an unknown
// area gives the pin nothing to be measured against.
test.each<[Partial<Listing>, string[]]>([
  [{}, []],
  [{ photos: [], area: '' }, ['No photo', 'No area']],
  [{ price: 0 }, ['It can be booked, but has no price']],
  [{ price: 0, book_type: 'info' }, []],
  [{ resident: 2500 }, ['Residents pay more than guests']],
  [{ min_people: 8, max_people: 6 }, ['It needs more people than it takes']],
  [{ area: 'Kiwayu' }, ['The pin lies far from the area']],
  [{ area: 'Somewhere else' }, []],
])('a listing with %o has these faults: %o', (more, faults) => {
  expect(faultsOf({ ...GOOD, ...more }).map(({ why }) => why)).toEqual(faults);
});
