/*
 * Checks how a booked key finds its match among the wanted ones, and what stays wanted when a cart
 * is shared anew.
 */
import { expect, test } from 'vitest';
import { isSameThing, thingKey, wantedNow } from './same-thing';

const at = (time?: string, day = '2099-12-24'): string => thingKey(7, day, time);
const [early, late] = [at('07:00'), at('16:00')];

test.each<[what: string, booked: string, wanted: string[], means: boolean[]]>([
  ['one of two boats', early, [early, late], [true, false]],
  ['one whose hour was changed', at('08:30'), [early, late], [true, false]],
  ['one of which nobody knows the hour', at(), [early, late], [true, true]],
  ['the only one, whenever it leaves', at('15:30'), [early], [true, true]],
  ['one of another day', at('07:00', '2099-12-25'), [early, late], [false, false]],
])('%s is booked', (_, booked, wanted, means) => {
  // 08:30 lies 90 minutes from 07:00 and 450 from 16:00, so it means the early boat. With only
  // 07:00 wanted, both keys fall to that one.
  expect([early, late].map(key => isSameThing(booked, key, () => wanted))).toEqual(means);
});

test('a changed hour takes the place of the old one; a boat that is paid and no longer shared stays another', () => {
  expect(wantedNow([early], [late])).toEqual([late]);
  // One key now against two before keeps both old ones.
  expect(wantedNow([early, late], [late])).toEqual([early, late]);
});
