/*
 * Checks the addresses that are built for sharing, and what opens when an address is followed.
 * Before each test the link rows and the catalogue are loaded and the shared server state is set
 * as if the town had answered. Where links are followed, recorders replace the operations that
 * would open something, and the tests compare what these noted. The same queries go through the
 * start of the app and through a link inside it, and both must end alike.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { V42 } from '../../market/state';
import { settings } from '../../server/link/settings';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { addOperations, ready } from '../../shell/operations-table';
import { useTown } from '../../town/streets/fixture';
import { loadCatalogue } from '../catalogue/catalogue';
import { DB } from '../catalogue/db';
import { addLinks, linkModules, linkUp } from './link-table';
import { qzItemUrl, shareLink } from './links';
import { openStartLink, v38Go } from './start-links';
import { linkWish } from './wish-link';

/**
 * Copied before any test changes the shared state, so that it can be put back after each.
 */
const { base, on } = SV;

// This only stores the loaders. They must all be there before linkModules first runs, since it
// keeps its result and would pass over later ones.
addLinks(() => import('./place-links'));
addLinks(() => import('../../market/links'));
addLinks(() => import('../../explore/links'));
addLinks(() => import('../../boats/links'));
addLinks(() => import('../../community/links'));

beforeEach(async () => {
  await linkModules();
  loadCatalogue();
  // Both "/i/12" and "item=12" depend on this number.
  DB.items[0]!.srvId = 12;
  Object.assign(SV, { base: 'https://town.example/', on: true });
  Object.assign(linkUp, { asked: true, whole: true });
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

/** Notes what is opened instead of opening it. */
function watch(): unknown[][] {
  const opened: unknown[][] = [];
  const names =
    'xPlace k30V9Pop v31Biz flyToShela bldFly xDir openLinkedPost btRideOpen btRideView v42Results v42Review openExt linkGone v3SplitOpen v40Buy followToo';
  // Gives pairs for Object.fromEntries; void keeps the new length that push returns from becoming
  // the operation's answer.
  const note = (name: string) => [name, (...given: unknown[]) => void opened.push([name, ...given])];
  addOperations({
    linkWish: ready({ linkWish }),
    here: ready(Object.fromEntries(names.split(' ').map(note))),
  });
  return opened;
}

/**
 * A function, because the table below is built before beforeEach has loaded the catalogue; the
 * test calls it when it compares.
 */
const first = (): string => DB.items[0]!.id;

test.each<[query: string, ...opens: unknown[]]>([
  ['item=12', 'xPlace', 'item', first],
  ['place=v9-shela', 'k30V9Pop', 'shela'],
  ['shop=fort-house&walk=Takwa', 'v31Biz', 'fort-house'],
  ['sm=sh-010', 'flyToShela', 'sh-010'],
  ['sm=gone', 'linkGone'],
  ['b=s7', 'bldFly', 'S7'],
  ['walk=Takwa+Ruins', 'xDir', 'Takwa Ruins'],
  ['post=12', 'openLinkedPost', 12],
  // The first one decides, and what only adds to it is no link of its own.
  ['item=12&ride=BT4K7', 'btRideOpen', 'BT4K7'],
  ['ride=1', 'btRideView'],
  // The end of the sentence in which it was sent.
  ['ride=BT4K7).', 'btRideOpen', 'BT4K7'],
  ['go=search&q=pool', 'v42Results'],
  ['go=stay&i=12', 'xPlace', 'item', first],
  ['buy=1&item=12', 'v40Buy', first],
  ['follow&buy&biz=fort-house', 'followToo', 'fort-house'],
])('?%s opens one thing, at the start of the app and in it', async (query, ...opens) => {
  const opened = watch();
  useTown({});
  const before = location.href;
  history.replaceState(null, '', `?${query}&ref=friend`);
  vi.useFakeTimers();
  // Not awaited yet: the clock is a fake one, and what waits for it goes on only when the next
  // line moves it.
  const opening = openStartLink();
  await vi.advanceTimersByTimeAsync(5000);
  await opening;
  vi.useRealTimers();
  // Who sent it stays in the address; a reload opens nothing again.
  expect(location.search).toBe('?ref=friend');
  // The old address returns first, so that v38Go has the query from its argument alone.
  history.replaceState(null, '', before);
  expect(await v38Go(`/app/?${query}`)).toBe(true);
  const expected = opens.map(arg => (typeof arg === 'function' ? arg() : arg));
  // Once from the start and once from the link; a third opening would fail, too.
  expect(opened).toEqual([expected, expected]);
});

// In the last row the app's own host stands only in the query, so the link must still open a
// window.
test.each([
  ['', false],
  ['/app/?nothing=1', false],
  [`${location.origin}/app/?walk=Takwa`, true, 'xDir'],
  ['/app/#split=abc', true, 'v3SplitOpen'],
  [`https://elsewhere.example/?from=${location.host}`, true, 'window'],
])('The app follows the link "%s": %s', async (link, handled, ...opens) => {
  const opened = watch();
  const page = { opener: window, location: { href: '' } } as unknown as Window;
  const open = vi.spyOn(window, 'open').mockReturnValue(page);
  expect(await v38Go(link)).toBe(handled);
  expect([...opened.map(([name]) => name), ...(open.mock.calls.length ? ['window'] : [])]).toEqual(opens);
  open.mockRestore();
});

const [soon, later] = [townDay(3), townDay(7)];

// An end before its start is dropped and the start stays, but a start that has passed takes the
// end with it. Of the numbers 4 counts, while 31 and 2.5 do not.
test.each([
  [`date=${soon}&out=${later}&n=4`, [soon, later, 4]],
  [`date=${later}&out=${soon}&n=31`, [later, '', undefined]],
  [`date=${townDay(-1)}&out=${later}&n=2.5`, ['', '', undefined]],
  ['date=2099-02-31', ['', '', undefined]],
])('Days and people of a link count when they are real: %s', async (query, [a, b, n]) => {
  // With nSet false the 2 is read below as undefined, so a refused number shows.
  Object.assign(V42, { a: '', b: '', n: 2, nSet: false });
  const before = location.href;
  history.replaceState(null, '', `?${query}`);
  await openStartLink();
  history.replaceState(null, '', before);
  expect([V42.a, V42.b, V42.nSet ? V42.n : undefined]).toEqual([a, b, n]);
});
