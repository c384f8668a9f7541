/*
 * Checks which plan is put aside when another takes its place, and that it comes back whole. The
 * tests save a plan, send others through `replacing`, and read `ownPlan`; the last one checks how
 * a pick is cleared from other days.
 */
import { expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import { changePlan, leaveOtherDays, thePlan, v30PlanNew, v30PlanSave } from './plan';
import { ownPlan, replacing, takeOwnPlan } from './replace';
import type { TripPlan } from './types';

const DAY = { date: '2026-12-24', slots: {}, ev: [] };
/**
 * The day matters: `isOwn` does not count a plan without days.
 */
const put = (more: Partial<TripPlan>): Promise<void> =>
  replacing(
    () => v30PlanSave({ ...v30PlanNew(), days: [DAY], ...more }),
    () => {},
  );

test('the own plan can be opened again after any number of ready-made days and plans of friends', async () => {
  readPage();
  v30PlanSave({ ...v30PlanNew(), days: [DAY], title: 'Ours' });
  await put({ preset: 'sun' });
  await put({ lent: true });
  await put({ preset: 'rain' });
  expect(ownPlan()?.title).toBe('Ours');
  // The rainy day has no `filled`, so it is not put aside after `takeOwnPlan` has emptied that
  // place.
  await replacing(takeOwnPlan, () => {});
  expect([thePlan()?.title, ownPlan()]).toEqual(['Ours', null]);
});

test('a ready-made day that somebody has changed is their own', async () => {
  readPage();
  v30PlanSave({ ...v30PlanNew(), days: [DAY], preset: 'sun', filled: '[{}]' });
  await put({ preset: 'rain', filled: '[{}]' });
  expect(ownPlan()).toBeNull();
  // With a morning the content no longer equals `filled`, so the rainy day now counts as own.
  changePlan(plan => {
    plan.days[0]!.slots.morning = { id: 'walk' };
  });
  await put({ preset: 'calm' });
  expect(ownPlan()?.preset).toBe('rain');
});

test('what is picked for a day leaves the other days of the plan', () => {
  const day = (date: string, morning: string) => ({ ...DAY, date, slots: { morning: { id: morning } } });
  const [first, second, third] = ['2026-12-24', '2026-12-25', '2026-12-26'] as const;
  v30PlanSave({ ...v30PlanNew(), days: [day(first, 'sail'), day(second, 'sail'), day(third, 'walk')] });
  leaveOtherDays('sail', second);
  expect(thePlan()?.days.map(({ slots }) => slots.morning)).toEqual([null, { id: 'sail' }, { id: 'walk' }]);
});
