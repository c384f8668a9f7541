/*
 * Runs the package screens against a test market and its server, from finding and pricing a plan
 * to sending it, confirming it and keeping it in the cart. The tests drive the real operations
 * through `run` and button presses, then read either the page or the shared state in `K25`, `SV`
 * and `V42`. Since that state outlives a single test, the cart, the open choice and the list of
 * plans are set up again before each one, and tests that change the clock, visit or user put them
 * back themselves.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, put, screen, seen } from '../../../test/market';
import type { InterestKey } from '../../explore/interest/state';
import { V42 } from '../../market/state';
import type { ServerNote } from '../../me/types';
import { k25MarksLoad } from '../../places/marks/load';
import { packageCart } from '../../places/package-cart';
import { V30 } from '../../places/state';
import { sayFlight } from '../../places/visit';
import { SV } from '../../server/state';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { loadWhole } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { newDay } from '../../shell/new-day';
import { call, run } from '../../shell/operations-table';
import { $, elementsOf } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { installPlan } from '../install';
import { k25Find } from './find';
import { k25Load } from './load';
import { K25 } from './state';
import { k25Total } from './total';
import type { Package, PackageRequest } from './types';

let town: Awaited<ReturnType<typeof guestWithCart>>['town'];

beforeAll(() => {
  openMarket();
  installPlan();
});

// The list is loaded again because the arrival test replaces `K25.pk` with a single plan of its
// own.
beforeEach(async () => {
  ({ town } = await guestWithCart());
  V30.cart = [];
  K25.cur = undefined;
  await k25Load();
  closeSheet();
});

const PLAN: Package = {
  slug: 'reef',
  title: 'Reef day',
  line: '',
  cat: 'boats',
  times: [],
  jetties: [],
  price: 1500,
  unit: 'person',
  menus: [{ k: 'fish', n: 'Fish', price: 800 }],
  extras: [
    { k: 'mask', n: 'Mask', price: 500, per: 'person' },
    { k: 'guide', n: 'Guide', price: 2000 },
  ],
};

// The first total is 3 × 1500 for the people, 2 × 800 for the servings, 3 × 500 for the masks and
// 2000 once for the guide, which makes 9600. In the second the price counts once, whatever the
// number of people.
test.each([
  ['each person, menus by the serving, extras each or once', {}, 9600],
  ['one price for the group', { unit: 'group', menus: [], extras: [] } as Partial<Package>, 1500],
])('%s', (_, more, total) => {
  // `gone` is no extra of the plan and must add nothing. In the group case the same holds for the
  // menu and the other extras, as that plan has none.
  const chosen = { people: 3, servings: 2, menu: 'fish', extras: ['guide', 'mask', 'gone'] };
  expect(k25Total(chosen, { ...PLAN, ...more })).toBe(total);
});

// "the" is dropped before matching, while "dinner" and "boats" must both be answered by the title
// or the words of one plan.
test.each([
  ['the dinner boats', ['Sunset sail with dinner']],
  ['massages', ['Massage and henna in the shade']],
  ['submarine', []],
])('"%s" finds %j', (typed, titles) => {
  const found = k25Find(typed).map(({ title }) => title);
  // Only the leading results are compared, so further ones may follow. With no titles expected,
  // one result is still looked at: a slice of length 0 would pass whatever was found.
  expect(found.slice(0, titles.length || 1)).toEqual(titles);
});

test('who feels like food today sees the plans for it and what families liked, first', async () => {
  await k25MarksLoad();
  const { k24IntBody } = await loadWhole(() => import('../../explore/interest/today'));
  const shown = (key: InterestKey): string => elementsOf(html`<div>${k24IntBody(key)}</div>`)[0]!.innerText;
  expect(shown('food')).toMatch(/^Ready-made plans.*Families liked.*(Happening today|No )/s);
  expect(shown('ev')).not.toMatch(/Ready-made plans|Families liked/);
});

test('who arrives later begins with the day of arrival, as soon as they have landed', async () => {
  Object.assign(V42, { a: townDay(6), b: townDay(9) });
  // Opens the walk for somebody who lands at the given hour on day 6, and tells which day and time
  // were chosen for them.
  const begins = async (lands: string): Promise<string[]> => {
    sayFlight('arrive', { flight: '', at: `${townDay(6)}T${lands}` });
    K25.cur = undefined;
    await run(call('k25Open', walk.slug));
    return [K25.cur!.day, K25.cur!.time];
  };
  // As its category is not `boats`, no forecast can keep it in and move the first day.
  const walk: Package = { ...PLAN, slug: 'walk', cat: 'exp', times: ['08:30', '15:00'] };
  K25.pk = [walk];
  // Landing at 06:00 leaves 08:30 free, landing at 12:00 leaves only 15:00, and landing at 16:00
  // leaves nothing that day, so day 7 is taken.
  expect(await begins('06:00')).toEqual([townDay(6), '08:30']);
  expect(await begins('12:00')).toEqual([townDay(6), '15:00']);
  expect(await begins('16:00')).toEqual([townDay(7), '08:30']);
  Object.assign(V42, { a: '', b: '' });
});

test('"Tomorrow" is today once a night has gone by, and what is over has to be chosen anew', async () => {
  const time = vi.spyOn(clock, 'now').mockReturnValue(townMoment(townDay(), '10:00'));
  await run(call('k25Open', 'sunset-sail-with-dinner'));
  await run(call('k25Set', 'day', townDay(1)));
  // The select is looked up once, so `says` can follow only if redrawing keeps this very element.
  const [day] = document.querySelectorAll<HTMLSelectElement>('#k25s select');
  const says = (): string => day!.selectedOptions[0]!.text;
  expect(says()).toBe('Tomorrow');
  time.mockReturnValue(townMoment(townDay(1), '08:00'));
  newDay();
  await vi.waitFor(() => expect(says()).toBe('Today'));
  // `townDay(1)` counts from the mocked clock, which already stands a day later, so this goes one
  // night further. The chosen day is then yesterday, no longer among the options.
  time.mockReturnValue(townMoment(townDay(1), '08:00'));
  newDay();
  await vi.waitFor(() => expect(says()).toBe('Pick a date'));
  await run(call('k25Add'));
  expect($('toast')).toHaveTextContent('That time is over');
  time.mockRestore();
});

test('a day at the reef ends when its boat is back', async () => {
  put('stay-fort-house', 2);
  await run(call('k25Open', 'reef-day-with-lunch'));
  // The day goes first, since setting it may replace a time that the new day does not offer.
  for (const [what, to] of Object.entries({ day: townDay(9), time: '08:00' }))
    await run(call('k25Set', what as 'day', to));
  expect(document.querySelector('#k25s .pn-l')).toHaveTextContent(/14:00.*Back to /);
});

test('a menu for three is sent, confirmed on another phone, and read as a note', async () => {
  await run(call('k25Open', 'dinner-at-your-house'));
  // The sheet has two counters: 0 is the people, 1 the servings.
  const more = (at: number): void =>
    document.querySelectorAll<HTMLElement>('#k25s [aria-label="More"]')[at]!.click();
  more(0);
  await seen('KES 8,300');
  // Servings that were changed by hand no longer follow the people.
  more(1);
  // People go from 3 to 4 and, by the first "Fewer", back to 3, while servings stay at 4. The one
  // serving more makes 9,900 out of 8,300.
  more(0);
  document.querySelector<HTMLElement>('#k25s [aria-label="Fewer"]')!.click();
  await seen('KES 9,900');
  expect(K25.cur).toMatchObject({ people: 3, servings: 4 });
  await press('Send request');
  await press('Show me');
  await press('Send request');
  await screen('Waiting for the team');
  // `true` keeps the choice with its `sent` mark. Without it a new choice would begin, and "Send
  // request" would be offered again.
  await run(call('k25Open', 'dinner-at-your-house', true));
  await seen('Request sent');
  expect(document.querySelector('#k25s')).not.toHaveTextContent('Send request');

  const agent = await town.as('agent@zandrel.example');
  const read = async () =>
    ((await agent.ask('GET', 'admin/packages/requests')) as { requests: PackageRequest[] }).requests;
  const [request, ...others] = await read();
  // The newer wish took the place of the one that still waited.
  expect(others).toEqual([]);
  expect(request).toMatchObject({ who: 'Amina Yusuf', total: 11_700, choices: { extras: ['cake'] } });
  await agent.ask('POST', `admin/packages/requests/${request!.id}`, { status: 'confirmed' });
  const guest = await town.as('guest@zandrel.example');
  const { notes } = (await guest.ask('GET', 'me/notes')) as { notes: ServerNote[] };
  expect(notes[0]).toMatchObject({ title: 'Your package is confirmed', link: '?go=packages' });
});

test('the cart keeps one line for a package and day, and a removed one comes back', async () => {
  for (const _ of [1, 2]) {
    await run(call('k25Open', 'market-walk-and-cooking'));
    await press('Add to cart');
    await press('No');
    // Forgets that the question was asked, so that it comes up again for the next "No".
    localStorage.removeItem('qz25-asked');
  }
  expect(packageCart()).toHaveLength(1);
  await run(call('openPackageLine', 0));
  // `openPackageLine` noted the day under which the line lies, so adding it with another day moves
  // that line instead of making a second one.
  K25.cur!.day = townDay(9);
  await press('Add to cart');
  await press('No');
  expect(packageCart().map(({ day }) => day)).toEqual([townDay(9)]);
  await run(call('v30Cart'));
  await screen('Nothing is charged until the team confirms');
  // Who has to sign in for it need not tap again.
  const { user } = SV;
  // Without a user, sending must leave its call in `SV.after`, with the place of the line in the
  // cart.
  SV.user = null;
  document.querySelector<HTMLElement>('#k25cb .btn')!.click();
  await expect.poll(() => SV.after).toEqual(call('k25Send', 0));
  SV.user = user;
  closeSheet();
  await press('Remove');
  await expect.poll(packageCart).toHaveLength(0);
  await press('Undo');
  await expect.poll(packageCart).toHaveLength(1);
});
