/*
 * Drives the search overlay in a real browser, from typed text to results and on to what they
 * open, against a town that is made anew for each test. The text goes into xqIn and the answers
 * are read from xqRes, while overlayOpen and isOpen tell which layer is up. The app is installed
 * only once, so module state such as the party size or the chosen dates outlives a test unless it
 * is put back.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installDiscover } from '../../discover/install';
import { installMarket } from '../../market/install';
import { V42 } from '../../market/state';
import { PV, shopsArrived } from '../../places/catalogue/providers';
import { dropFilter, QZF } from '../../places/feed/filter';
import { installPlaces } from '../../places/install';
import { k25MarksLoad } from '../../places/marks/load';
import { sayPeople } from '../../places/visit';
import { installPlan } from '../../plan/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { qzBack } from '../../shell/back/back';
import { overlayOpen } from '../../shell/back/overlays';
import { nice, townDay } from '../../shell/calendar/dates';
import { k28Bar } from '../../shell/desk/desk-bar';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { addOperations, call, operations, run } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { installExplore } from '../install';

let town: ReturnType<typeof freshTown>;

beforeAll(() => {
  openWith(installServer, installPlaces, installMarket, installPlan, installDiscover, installExplore);
});

// The filter is dropped first, since a test below sets one. svInit comes after freshTown so that
// the app starts on the new town, and the search is opened last, so each test begins with it open.
beforeEach(async () => {
  dropFilter();
  town = freshTown();
  await svInit();
  await run(call('xSearchOpen'));
});

/**
 * Finds the results anew for each expectation. expect.element tries again until the expectation
 * holds or time runs out, so the tests need no waits of their own for rows that are drawn in
 * turns.
 */
const results = () => expect.element($('xqRes'));

/**
 * Types as a thumb does, with one input event for each letter: "room" sends r, ro, roo and room.
 * The first letter replaces whatever the box held before.
 */
function type(text: string): void {
  const box = $<HTMLInputElement>('xqIn')!;
  for (let length = 1; length <= text.length; length++) {
    box.value = text.slice(0, length);
    box.dispatchEvent(new Event('input', { bubbles: true }));
  }
}

test('what was picked stands first the next time, until it is cleared', async () => {
  type('riyadha');
  await results().toHaveTextContent('Riyadha Mosque');
  $('xqRes')!.querySelector<HTMLElement>('.x-row')!.click();
  // Picking a result closes the search, so it has to be opened again to see what it remembers.
  await vi.waitFor(() => expect($('xsrch')!.classList).not.toContain('on'));
  await run(call('xSearchOpen'));
  await results().toHaveTextContent(/Recent.*Riyadha Mosque/);
  await press('Clear all');
  await results().not.toHaveTextContent('Riyadha Mosque');
});

test('the filter that holds everything back can be reset on the spot', async () => {
  // Set straight in the state, without the filter sheet: only stays are let through, which henna
  // is not.
  QZF.now = { cat: 'stay', until: 0 };
  type('henna');
  await results().toHaveTextContent('Nothing fits the filter.');
  await press('Reset the filter');
  await results().toHaveTextContent('Henna and stories');
});

test('what the town does not have is reported once, when the text stands still', async () => {
  type('helicopter');
  await results().toHaveTextContent('Nothing by that name yet.');
  const missed = async () => (await town.received()).filter(({ path }) => path === 'search-miss');
  // Ten letters send ten input events, but only one report may arrive, and its body must hold the
  // whole word and not a beginning of it.
  await vi.waitFor(async () => expect(await missed()).toHaveLength(1));
  expect((await missed())[0]!.body).toBe('{"q":"helicopter"}');
});

test('whoever needs help finds whom to call above all that is found, and who names a thing only that', async () => {
  for (const text of ['help, my son is drowning', 'allergic to prawns, dinner', 'Mein Kind hat Fieber']) {
    type(text);
    // The ^ ties the numbers to the very top of the results. The words run together because
    // textContent puts nothing between elements.
    await results().toHaveTextContent(/^Call 999Call 112.*EmergencyDoctor & hospitalPharmacy/);
  }
  // A text that names a thing must not bring up the emergency numbers, although nothing else about
  // the typing differs.
  type('Harbour Suite');
  await results().toHaveTextContent('Harbour Suite');
  expect($('xqRes')!.textContent).not.toContain('999');
  // Both at once: the help stands first, and the rooms still follow below it.
  type('sick, room for 2');
  await results().toHaveTextContent(/^Call 999.*[Rr]oom/);
  await press('Doctor & hospital');
  expect(overlayOpen('xsrch')).toBe(false);
});

test('what the town does not have can be asked for, and a table is called one', async () => {
  type('20 roses for friday');
  await results().toHaveTextContent('Ask the town for it');
  type('table for 4 tomorrow at 8pm');
  await results().toHaveTextContent('Table at Makaa Seafood Grill');
});

test('what families liked costs what it comes to for all of them, as its page says', async () => {
  await k25MarksLoad();
  // The price is expected for four people, as the row says beside it. The number is put back to
  // one at the end, because it would change prices in the tests that follow.
  sayPeople(4);
  type('things to do with kids');
  await results().toHaveTextContent(/say guests.*A beach day at Kipungani.*KES 12,000\s*4 people/);
  sayPeople(1);
});

test('"See all" shows all that was found, and nothing else', async () => {
  type('room');
  await results().toHaveTextContent(/See all \d+ in Stays/);
  // The number is read from the button and not written down here, so the test holds when the town
  // gets more stays. It then has to equal the number of rows.
  const all = Number(/See all (\d+) in Stays/.exec($('xqRes')!.textContent!)![1]);
  await press(`See all ${all} in Stays ›`);
  // Counts rows by the operation and the kind in their data-tap, so headings and other rows do not
  // count.
  const stays = () => document.querySelectorAll('#xqRes [data-tap*=\'"v343Go","stay"\']').length;
  await vi.waitFor(() => expect(stays()).toBe(all));
  expect(overlayOpen('xsrch')).toBe(true);
});

test('closed by its key, the search gives the keyboard back', async () => {
  // Closes the search that beforeEach opened, so that the button can take the focus before the
  // search is opened the second time. Only then is there something to give the keyboard back to.
  qzBack();
  const opener = insert($('views')!, 'append', html`<button>Search</button>`);
  opener.focus();
  await run(call('xSearchOpen'));
  expect(document.activeElement).toBe($('xqIn'));
  qzBack();
  expect(document.activeElement).toBe(opener);
});

test('a typed day and number of people serve the booking, unless others were picked', async () => {
  // Opens, types and leaves, and gives what the booking then holds: the day, and the number of
  // people only if nSet says that one was set.
  const search = async (text: string): Promise<unknown[]> => {
    await run(call('xSearchOpen'));
    type(text);
    await run(call('searchLeave'));
    return [V42.a, V42.nSet && V42.n];
  };
  expect(await search('room tomorrow for 4')).toEqual([townDay(1), 4]);
  expect(await search('sail today for 3')).toEqual([townDay(), 3]);
  // Dates and people as if picked by hand: the typed "tomorrow" and 5 must not replace them. nSet
  // is not assigned here; it is still set from the searches before, so this part cannot stand
  // alone.
  Object.assign(V42, { a: townDay(9), b: townDay(12), n: 2 });
  expect(await search('sail tomorrow for 5')).toEqual([townDay(9), 2]);
});

test('what cannot be had on the named day or at the named hour comes last and says so, and a row has the price of that day', async () => {
  // Makes a listing with its start times; the closed days are given as days from today, so the
  // test does not depend on the date.
  const trip = (id: number, title: string, times: string[], ...closed: number[]) => ({
    ...{
      id,
      title,
      business: 1,
      status: 'live',
      changed: 0,
      area: 'Shela',
      price: 900,
      book_type: 'instant',
    },
    ...{ cat: 'experience', unit: 'per person', lat: -2.29, lng: 40.91 },
    more: { times, closed_days: closed.map(day => townDay(day)) },
  });
  // Takes the place of the town from beforeEach with one that has only these two trips, which is
  // why svInit has to run again below.
  town = freshTown();
  await town.set({
    businesses: [{ id: 1, slug: 'host', name: 'Host', status: 'live', owners: [1] }],
    items: [trip(1, 'Zorbing', ['08:00', '17:30'], 1, 2), trip(2, 'Zorbing by the old sea wall', [], 2)],
    offers: {
      deals: [{ item_id: 2, kind: 'lastminute', pct: -20, label: '', starts: '', ends: '' }],
      rules: {},
    },
  });
  await svInit();
  type('zorbing tomorrow');
  // "Zorbing" is the closer match by name but is closed tomorrow, so it has to fall behind the one
  // that can be had.
  await results().toHaveTextContent(/Zorbing by the old sea wall.*Zorbing.*Not available/);
  // The offer is over by then.
  await results().toHaveTextContent(/sea wall.*KES 720/);
  // Tomorrow's 720 was 900 less the 20 percent of the last-minute offer; five days ahead the full
  // 900 stands.
  type('zorbing in 5 days');
  await results().toHaveTextContent(/sea wall.*KES 900/);
  // The first trip starts at 08:00 and 17:30, which answers neither wish, so it goes last and
  // shows its times. The second has no fixed times and fits any hour.
  for (const hour of ['at 11:00', 'afternoon']) {
    type(`zorbing in 5 days ${hour}`);
    await results().toHaveTextContent(/Zorbing by the old sea wall.*Zorbing.*08:00, 17:30/);
  }
  // Day 2 is closed for both trips, so no row is left to go first and a line above says so.
  type('zorbing in 2 days');
  await results().toHaveTextContent(`None of these is free on ${nice(townDay(2))}`);
  // What comes at any hour may be free at another one.
  type('by the old sea wall in 2 days at 11:00');
  await results().toHaveTextContent(`None of these is free on ${nice(townDay(2))} · 11:00`);
});

test('businesses that come late are found without typing again', async () => {
  type('jahazi kitchen');
  // Read at once and without waiting, as proof that the name is not there before the businesses
  // arrive.
  expect($('xqRes')!.textContent).not.toContain('Jahazi Kitchen');
  // The list is filled before shopsArrived announces it. Nothing is typed in between, so the new
  // row can only come from the search running again by itself.
  PV.list = [{ id: 900, slug: 'jahazi-kitchen', name: 'Jahazi Kitchen', area: 'Shela' }];
  shopsArrived();
  await results().toHaveTextContent('Jahazi Kitchen');
  expect($<HTMLInputElement>('xqIn')!.value).toBe('jahazi kitchen');
});

test('back closes what was opened from a result, and then the search; only the top one is in reach', async () => {
  openSheet(html`<h2>Kikoi Kona</h2>`);
  // Two views of the same layers: which are open, and which are inert and so out of reach of taps
  // and focus.
  const open = (): boolean[] => [isOpen('sheet'), overlayOpen('xsrch')];
  const covered = (): boolean[] => [$('xsrch')!.inert, $('views')!.inert];
  await vi.waitFor(() => expect(covered()).toEqual([true, true]));
  // One step back takes away only the top layer: the sheet goes, the search is in reach again, and
  // the page below stays covered until the second step.
  qzBack();
  expect(open()).toEqual([false, true]);
  expect(covered()).toEqual([false, true]);
  qzBack();
  expect(open()).toEqual([false, false]);
  expect(covered()).toEqual([false, false]);
});

test.each([
  ['mosque', 'Riyadha Mosque'],
  ['forte', 'Zandrel Fort'],
])('what "%s" finds can be planned, and back leads to the results', async (typed, name) => {
  // Nothing was opened yet, and its page comes late: so it is after each start.
  Object.assign(XS, { mode: 'home', place: null, hist: [] });
  // Registers the page of a place as an operation that is loaded when it is first asked for, so
  // the search has to wait for it before it gives way.
  addOperations({ late: operations(() => import('../../places/page/place-sheet'), ['xPlace']) });
  type(typed);
  await results().toHaveTextContent(name);
  [...document.querySelectorAll<HTMLElement>('#xqRes .x-row')]
    .find(row => row.textContent!.includes(name))!
    .click();
  await vi.waitFor(() => expect([XS.mode, overlayOpen('xsrch')]).toEqual(['place', false]));
  await press('Add to plan');
  // The click is part of the retry: while the button is missing, the call on undefined throws, and
  // waitFor tries again.
  await vi.waitFor(() => document.querySelector<HTMLElement>('#askDays button')!.click());
  await expect.element(page.getByText('Added to My days')).toBeVisible();
  qzBack();
  await vi.waitFor(() => expect(overlayOpen('xsrch')).toBe(true));
  expect($<HTMLInputElement>('xqIn')!.value).toBe(typed);
  // One step back has to undo both: the place is closed in the explore sheet and the search is up
  // again with its text.
  expect(XS.mode).toBe('home');
});

// isThere is a function because it is asked twice, once after going there and once after coming
// back.
test.each([
  ['your cart', 'Your cart', () => S.tab === 'cart'],
  ['my days', 'My days', () => isOpen('sheet')],
])('back from the screen that "%s" offers leads to the results', async (typed, name, isThere) => {
  type(typed);
  await press(name);
  await vi.waitFor(() => expect([isThere(), overlayOpen('xsrch')]).toEqual([true, false]));
  qzBack();
  await vi.waitFor(() => expect([isThere(), overlayOpen('xsrch')]).toEqual([false, true]));
  expect($<HTMLInputElement>('xqIn')!.value).toBe(typed);
});

test('back from Yavo leads to the results from which it was asked', async () => {
  type('mosque');
  await results().toHaveTextContent('Riyadha Mosque');
  await press('Ask Yavo');
  await vi.waitFor(() => expect(overlayOpen('xyavo')).toBe(true));
  // The search stays open below Yavo and is only put out of reach, so back has nothing to rebuild
  // and the state can be read at once.
  expect($('xsrch')!.inert).toBe(true);
  qzBack();
  expect([overlayOpen('xyavo'), overlayOpen('xsrch'), $('xsrch')!.inert]).toEqual([false, true, false]);
  await results().toHaveTextContent('Riyadha Mosque');
});

test('on a desk the search covers the bar that opens it', async () => {
  await page.viewport(1366, 800);
  // Changes the class by hand, since the app was started as a phone, and then draws the desk bar,
  // which is what could lie above the search box.
  document.documentElement.classList.replace('qz-phone', 'qz-desk');
  k28Bar();
  await vi.waitFor(() => {
    const { x, y, height } = $('xqIn')!.getBoundingClientRect();
    // elementFromPoint gives the topmost element at that spot, 20 pixels into the box and at half
    // its height. If the bar lay above, it would be found instead of the input.
    expect(document.elementFromPoint(x + 20, y + height / 2)).toBe($('xqIn'));
  });
});
