/*
 * Empties the trips of the saved day after keepPlan, then expects listPlans to bring it back from
 * what was kept, behind the shared ride.
 */
import { expect, test } from 'vitest';
import { S } from '../../shell/state';
import { keepPlan, listPlans } from './saved-plans';

test('a saved day is among the trips again when the app starts anew', () => {
  const day = { id: 'abc', name: 'One day', kind: 'plan' as const, joined: 1, seats: 2 };
  const ride = { id: 'ride', name: 'Dawn', kind: 'share' as const, joined: 1, seats: 6 };
  S.trips = [ride];
  keepPlan(day);
  S.trips = [ride];
  listPlans();
  expect(S.trips).toEqual([ride, day]);
});
