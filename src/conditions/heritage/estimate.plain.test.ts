/*
 * Checks the hours and the boat wording of the day-trip estimate against a table of zones and
 * chosen boats.
 */
import { expect, test } from 'vitest';
import type { DayTripBoat, HeritageSite } from '../../places/heritage/types';
import { dayTripTakes } from './estimate';

// The row 'pate manda' by dhow adds 2 at the sites, 9 under sail and 1.5 across: 12.5.
test.each<[string, DayTripBoat, number, string]>([
  ['town town', '', 2, 'No boat: on foot'],
  ['town shela', '', 3, 'No boat: on foot'],
  ['manda', 'slow', 2.5, 'Any licensed boat'],
  ['manda west', '', 5.5, 'Any licensed boat'],
  ['pate', 'speed', 6, 'A boat with 40 hp or more'],
  // Chosen before the site on Pate was.
  ['pate', 'slow', 6, 'A boat with 40 hp or more'],
  ['pate manda', 'dhow', 12.5, 'A sailing dhow, as a long day'],
  ['', 'dhow', 0, 'No boat: on foot'],
])('sites in %j with the boat %j take %j hours', (zones, boat, hours, needs) => {
  // An empty text splits into one empty piece; the filter drops it, so the last row has no sites.
  const sites = zones
    .split(' ')
    .filter(Boolean)
    .map(zone => ({ zone: zone as HeritageSite['zone'] }));
  expect(dayTripTakes(sites, boat)).toEqual({ hours, boat: needs });
});
