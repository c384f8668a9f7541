/*
 * Follows the samples of one town from being shown to being gone, through the same routes that the
 * app asks. The order counts: a sample sail has to be tried and the extra samples added before
 * everything is removed, and only then is each place read again.
 */
import { expect, test } from 'vitest';
import type { Airlines } from '../../../src/boats/airport/types';
import type { CaptainList } from '../../../src/boats/captains/types';
import type { SailList } from '../../../src/boats/sails/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Samples } from '../../../src/staff/upkeep/types';
import type { Parcel } from '../../../src/town/parcels/types';
import { freshTown } from '../../testing/fresh-town';

test('when the samples go, no sail, package, airline, captain, land or story of theirs is left, and what still bears the name is told', async () => {
  const { ask, signIn } = freshTown('samples');
  const admin = await signIn('admin@zandrel.example');
  // Asks afresh each time, so the same helper shows that there are samples at the start and none
  // at the end.
  const sails = async () =>
    (await ask<SailList>(`GET api/sails?day=${townDay(1)}`)).body.sails.filter(({ sample }) => sample);
  // Without such a sail the test fails here on its token, so the empty list at the end cannot pass
  // for want of samples.
  const example = (await sails()).find(({ has_captain }) => !has_captain)!;
  const pay = { lines: [{ token: example.token, seats: 1, care: 0 }], phone: '0712345678' };
  expect((await ask<{ error: string }>('POST api/sails/pay', pay, admin)).body.error).toContain(
    'only an example',
  );

  await ask('POST api/admin/packages/samples', { action: 'add' }, admin);
  // Only its title says sample. The removal does not touch events, so it has to be named under
  // what is left.
  const event = { title: 'Sample night', kind: 'music', starts: townDay(1), price: 0 };
  await ask('POST api/team/events', event, admin);
  await ask('POST api/team/samples/all/remove', {}, admin);
  expect((await ask<Samples>('GET api/team/samples/all', undefined, admin)).body).toEqual({
    businesses: 0,
    listings: 0,
    people: 0,
    sails: 0,
    packages: 0,
    airlines: 0,
    left: ['Sample night'],
  });
  expect(await sails()).toEqual([]);
  expect((await ask<Airlines>('GET api/airlines', undefined, admin)).body.airlines).toEqual([]);
  const { captains } = (await ask<CaptainList>('GET api/captains')).body;
  const parcels = (await ask<Parcel[]>('GET api/parcels')).body;
  // Real captains and parcels may stay, so only those marked as samples are counted.
  expect([...captains, ...parcels].filter(({ sample }) => sample)).toEqual([]);
  expect((await ask('GET api/heritage')).body).toEqual([]);
});
