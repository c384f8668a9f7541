import { beforeAll, expect, test } from 'vitest';
import { freshTown } from '../../test/town';
import { lacksTime, readStarts } from '../places/catalogue/start-times';
import type { CatalogueItem } from '../places/types';
import { installServer } from '../server/install';
import { svInit } from '../server/link/start';
import { townDay } from '../shell/calendar/dates';
import { datesPlan } from './dates/fill-dates';
import type { PlanEntry } from './dates/types';
import { beginsIn, hourFits, isProposed, partsOf, suitsAt } from './hours';

const thing = (name: string, srvId?: number): CatalogueItem =>
  ({ id: name, srvId, name, desc: '', cat: 'experience', price: 100 }) as CatalogueItem;

const sail = thing('Sandbank sail', 31);
const day = townDay(3);

beforeAll(async () => {
  const town = freshTown();
  const listing = { id: 31, title: sail.name, cat: 'experience', price: 100, status: 'live', changed: 0 };
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] }],
    items: [{ ...listing, business: 1, more: { times: ['08:00', '09:30'] } }],
  });
  installServer();
  await svInit();
  await readStarts([sail]);
});

test.each([
  ['Sunset sail', '10:30', false],
  ['Breakfast on the dune', '08:30', true],
  ['Breakfast on the dune', '13:00', false],
  ['Lane walk', '13:00', true],
])('%s at %s: %s', (name, time, suits) => expect(suitsAt(name, time)).toBe(suits));

test('what names its hour is offered for no other, whatever else is said of it', () => {
  const beach = { ...thing('Beach morning for children'), desc: 'Shells, crabs and lunch' };
  expect(partsOf(beach)).toEqual(['morning']);
});

test('a boat is planned at a time when it sails, and not paid without one', () => {
  const entry = { key: sail.id, it: sail, tab: 'exp', sk: 'snork', title: sail.name } as PlanEntry;
  const [planned] = datesPlan([entry], [day]).days;
  expect(planned!.slots.map(({ t }) => t)).toEqual(['09:30']);
  expect([partsOf(sail), beginsIn(sail, day, 'morning')]).toEqual([['morning'], '09:30']);
  expect(hourFits(sail, 'evening')).toBe(Number.NEGATIVE_INFINITY);
  expect([undefined, '10:30', '08:00'].map(time => lacksTime({ date: day, time }, sail))).toEqual([
    true,
    true,
    false,
  ]);
});

test.each<[string, Partial<CatalogueItem>, proposed: boolean, luxury?: boolean]>([
  ['Sandbank sail', { minutes: 360, price: 6500 }, true],
  ['Guide from the jetty to your door', { cat: 'service' }, false],
  ['Overnight sail', { minutes: 1080 }, false],
  ['Silver earrings', { cat: 'shop', stock: 0 }, false],
  ['Deep-sea charter', { price: 35_000 }, false],
  ['Deep-sea charter', { price: 35_000 }, true, true],
])('two people who asked for nothing are proposed: %s %j %s', (name, more, proposed, luxury) =>
  expect(isProposed({ ...thing(name), ...more }, 2, luxury)).toBe(proposed),
);
