import { expect, test } from 'vitest';
import { readPage } from '../../../test/frame';
import type { TripPlan } from '../types';
import { thePlan, v30PlanNew, v30PlanSave } from './plan';
import { ownPlan, replacing, takeOwnPlan } from './replace';

const DAY = { date: '2026-12-24', slots: {}, ev: [] };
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
  await replacing(takeOwnPlan, () => {});
  expect([thePlan()?.title, ownPlan()]).toEqual(['Ours', null]);
});
