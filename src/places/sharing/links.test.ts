import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { V42 } from '../../market/state';
import { settings } from '../../server/link/settings';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { addOperations, ready } from '../../shell/operations-table';
import { useTown } from '../../town/streets/fixture';
import { loadCatalogue } from '../catalogue/catalogue';
import { DB } from '../catalogue/db';
import { qzItemUrl, shareLink } from './links';
import { openStartLink } from './start-links';

const { base, on } = SV;

beforeEach(() => {
  loadCatalogue();
  DB.items[0]!.srvId = 12;
  Object.assign(SV, { base: 'https://town.example/', on: true });
});

afterEach(() => {
  Object.assign(SV, { base, on });
  vi.useRealTimers();
});

test('Shared links lead to the public page of what has one, else into the app', () => {
  const web = settings.web || 'https://town.example';
  const [known, packaged] = DB.items.map(({ id }) => id);
  expect(shareLink('place', known!)).toBe(`${web}/i/12`);
  expect(shareLink('place', packaged!)).toBe(`${web}/app/?place=${packaged}`);
  expect(shareLink('shop', 'fort-house')).toBe(`${web}/fort-house`);
  expect(shareLink('walk', 'Nabahani ruins, Pate')).toBe(`${web}/app/?walk=Nabahani%20ruins%2C%20Pate`);
  // A copy of the app on another host links to itself.
  expect(qzItemUrl(known!)).toBe(`${location.origin}/i/12`);
  expect(qzItemUrl(packaged!)).toBe(`${location.origin}/app/?item=${packaged}`);
});

test.each([
  ['item=12', ['xPlace', 'item', () => DB.items[0]!.id]],
  ['place=v9-shela', ['k30V9Pop', 'shela']],
  ['shop=fort-house', ['k30Open', 'shop', 'fort-house']],
  ['sm=sh-010', ['flyToShela', 'sh-010']],
  ['b=s7', ['bldFly', 'S7']],
  ['walk=Takwa+Ruins', ['xDir', 'Takwa Ruins']],
  ['post=12', ['k30Linked', 12]],
])('The app opens with ?%s on that thing, once', async (query, [name, ...args]) => {
  const opened: unknown[][] = [];
  const note =
    (what: string) =>
    (...given: unknown[]) =>
      void opened.push([what, ...given]);
  const names = ['xPlace', 'k30V9Pop', 'k30Open', 'flyToShela', 'bldFly', 'xDir', 'k30Linked'];
  addOperations({ here: ready(Object.fromEntries(names.map(one => [one, note(one)]))) });
  useTown({});
  const before = location.href;
  history.replaceState(null, '', `?${query}&ref=friend`);
  vi.useFakeTimers();
  const opening = openStartLink();
  expect(location.search).toBe('?ref=friend');
  await vi.advanceTimersByTimeAsync(1000);
  await opening;
  history.replaceState(null, '', before);
  expect(opened).toEqual([[name, ...args.map(arg => (typeof arg === 'function' ? arg() : arg))]]);
});

const [soon, later] = [townDay(3), townDay(7)];

test.each([
  [`date=${soon}&out=${later}&n=4`, [soon, later, 4]],
  [`date=${later}&out=${soon}&n=31`, [later, '', undefined]],
  [`date=${townDay(-1)}&out=${later}&n=2.5`, ['', '', undefined]],
  ['date=2099-02-31', ['', '', undefined]],
])('Days and people of a link count when they are real: %s', async (query, [a, b, n]) => {
  Object.assign(V42, { a: '', b: '', n: 2, nSet: false });
  const before = location.href;
  history.replaceState(null, '', `?${query}`);
  await openStartLink();
  history.replaceState(null, '', before);
  expect([V42.a, V42.b, V42.nSet ? V42.n : undefined]).toEqual([a, b, n]);
});
