/*
 * Puts two trips that differ in little but their state straight into the store, then reads the
 * boat's records to see that only the one that sailed counts.
 */
import { expect, test } from 'vitest';
import type { BoatRecords } from '../../../src/boats/captains/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('a trip of several businesses is in the records of the boat that has sailed it, unless it was off', async () => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  const { items, businesses, people } = (await ask<Town>('GET test/town?items&businesses&people')).body;
  const { id: person } = people.find(({ email }) => email === 'captain@zandrel.example')!;
  const { id: business, slug } = businesses.find(({ owners }) => owners.includes(person))!;
  // The item must have a boat_id, since that is the only link from a trip's part to the boat whose
  // records are read.
  const { id: item, boat_id } = items.find(one => one.business === business && one.boat_id)!;
  const sail = { day: 1, what: 'Sail', business: slug, normal: 900, partner: 700, agreed: true, item };
  const days = { starts: townDay(-1), ends: townDay(-1), min: 1, max: 9, others: 0, intro: '', goes: true };
  // Both trips ran yesterday with the same part, so day and price cannot explain why one is
  // missing.
  const trips = [9001, 9002].map(id => ({ id, token: `t${id}`, title: 'Pate', parts: [sail], ...days }));
  const place = { person: 1, people: 2, amount: 1400, paid: 1400, link: '' };
  await ask('POST test/town', {
    partner_trips: [trips[0], { ...trips[1], off: true }],
    places: [
      { ...place, trip: 9001 },
      { ...place, trip: 9002, back: true },
    ],
    prompts: [{ person: 1, total: 1400, status: 'paid', pays: { places: { trip: 9001 } }, steps: [] }],
  });
  const records = (await ask<BoatRecords>(`GET api/boats/${boat_id}/records`, undefined, captain)).body;
  const sailed = records.days.find(({ day }) => day === townDay(-1));
  // Two people at the partner price of 700 make 1400, and a tenth less is 1260; the normal price
  // of 900 plays no part. Had the trip that was off counted, trips would be 2.
  expect(sailed).toEqual({ day: townDay(-1), trips: 1, passengers: 2, takings: 1260 });
});
