/*
 * Sets the trips back to the ride alone after keepPlan, as at a new start, and expects listPlans
 * to add the kept day.
 */
import { expect, test } from 'vitest';
import { S } from '../../shell/state';
import { keepPlan, listPlans } from './saved-plans';

test('a saved day is among the trips again when the app starts anew', () => {
  const day = { id: 'abc', name: 'One day', kind: 'plan' as const, members: ['You'], joined: 1, seats: 2 };
  const ride = { id: 'ride', kind: 'fishing' };
  S.trips = [ride];
  keepPlan(day);
  S.trips = [ride];
  listPlans();
  expect(S.trips).toEqual([ride, day]);
});
