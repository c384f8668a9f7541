import { beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { readDays } from './auto-days';
import { changePlan, thePlan, v30PlanNew, v30PlanSave } from './plan';
import { planFriends, tellBooked, v30PlanStore } from './stored';
import type { TripPlan } from './types';

const DAY = townDay(2);
let token: string;
let friend: Awaited<ReturnType<ReturnType<typeof freshTown>['as']>>;
const there = async () => ((await friend.ask('GET', `plans/t/${token}`)) as { data: Partial<TripPlan> }).data;

beforeEach(async () => {
  readPage();
  installServer();
  friend = await freshTown().as('guest@zandrel.example');
  await svInit();
  DB.items = [{ id: 'walk', srvId: 71, name: 'Lane walk', cat: 'experience' } as CatalogueItem];
  const days = [{ date: DAY, slots: { morning: { id: 'walk' } }, ev: [] }];
  v30PlanSave({ ...v30PlanNew(), from: DAY, to: DAY, title: 'Ours', days });
  token = (await v30PlanStore())!;
});

test('all screens that ask at once what friends have changed are drawn by the answer', async () => {
  const title = 'Our week';
  await friend.ask('PUT', `plans/${token}`, { title, data: { ...(await there()), title } });
  const screens = [vi.fn(), vi.fn()];
  await Promise.all(screens.map(planFriends));
  expect(thePlan()?.title).toBe(title);
  expect(screens.map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test('what a friend is known to have booked leaves the cart, also when their link brings it again', async () => {
  const booked = { [`71@${DAY}`]: { by: 'Ali' } };
  await friend.ask('PUT', `plans/${token}`, { title: 'Ours', data: { ...(await there()), booked } });
  await planFriends();
  V30.cart = [{ id: 'walk', sid: 71, qty: 1, date: DAY, tick: true, note: '', copied: 1 }];
  await planFriends();
  expect(V30.cart).toEqual([]);
});

test('a plan that is opened before the server is there keeps what is on that day', async () => {
  const ev = ['Taarab night'];
  changePlan(({ days }) => Object.assign(days[0]!, { ev }));
  SV.on = false;
  await readDays(() => {});
  SV.on = true;
  expect(thePlan()?.days).toMatchObject([{ ev }]);
});

test('a booking that is told while the plan is saved leaves it as it was saved', async () => {
  changePlan(plan => Object.assign(plan, { title: 'Our day' }));
  const saved = v30PlanStore();
  keepOrders([{ code: 'A', date_for: DAY, status: 'paid', item: { id: 71, title: 'Lane walk' } } as Order]);
  await Promise.all([saved, tellBooked()]);
  expect(await there()).toMatchObject({ title: 'Our day', booked: { [`71@${DAY}`]: {} } });
  keepOrders([]);
});

test('what a friend sends between reading the plan and sending it stays', async () => {
  const { fetch } = window;
  const title = 'Our week';
  const theirs = { title, data: { ...(await there()), title } };
  changePlan(plan => Object.assign(plan, { pace: 'full' }));
  window.fetch = async (what, how) => {
    if (how?.method === 'PUT') {
      window.fetch = fetch;
      await friend.ask('PUT', `plans/${token}`, theirs);
    }
    return fetch(what, how);
  };
  await v30PlanStore();
  expect(await there()).toMatchObject({ pace: 'full', title });
});
