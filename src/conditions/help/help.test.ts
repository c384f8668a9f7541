/*
 * Drives the help sheets in a browser against a local town whose signal, clock and records the
 * tests change as they go. A test starts an operation as a tap would, then reads the sheet's text
 * and its phone links. HELP, HOME, the clock and the browser's storage are shared by the whole
 * run, so tests set back what they depend on or have changed. Where a server is needed, freshTown
 * comes before svInit, and changes to the starting records come between the two.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { Town } from '../../../local-server/store/town';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMe } from '../../me/install';
import { itemBySrv } from '../../places/catalogue/find';
import { readProviders } from '../../places/catalogue/providers';
import { plRefresh } from '../../places/catalogue/public-places';
import { openDetail } from '../../places/page/detail';
import { readWords } from '../../places/search/fits';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run, self } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { installConditions } from '../install';
import { hospitals, pharmacies } from './nearby';
import { onShelves } from './pharmacy';
import { HELP } from './state';
import type { HealthNow, PharmacyProduct } from './types';
import { goOnHome, HOME } from './walk-home';

openWith(installServer, installMe, installConditions);

/**
 * The app's own position callback, caught below, through which the walk home is fed its positions.
 */
let fix: PositionCallback;
beforeEach(() => {
  // Failing at once spares each opening of "Help now" the four seconds that v335Where would
  // otherwise wait; the place then comes from saidPlace.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, failed) =>
    failed?.({ code: 2 } as GeolocationPositionError),
  );
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    fix = ok;
    return 1;
  });
});
// Restoring covers the spies only. A test that replaces clock.now by hand has to put it back
// itself.
afterEach(() => {
  closeSheet();
  vi.restoreAllMocks();
});

const sheet = (): string => $('sheetInner')!.innerText;
/**
 * Six seconds is longer than the four that the phone may take to find its place before "Help now"
 * even asks the town.
 */
const shows = (text: string): Promise<void> =>
  vi.waitFor(() => expect(sheet()).toContain(text), { timeout: 6000 });
/**
 * Links come in the order of the page, so a test can also check which number stands first.
 */
const numbers = (): string[] =>
  [...$('sheetInner')!.querySelectorAll('a')].map(({ href }) => href.replace('tel:', ''));

test('whoever has no signal can call at once, and nobody claims that there is no hospital', async () => {
  const town = freshTown();
  await svInit();
  // Here the request never reaches the town. With 'after', used further down, it gets through and
  // only the answer is lost.
  await town.fail({ drop: 'before' });
  // No code has to come for it.
  void run(['v335Health', 'sos']);
  // Nothing is awaited between the tap and this line, so the numbers must be drawn in the same
  // turn. The match is exact: no town number is known yet.
  expect(numbers()).toEqual(['999', '112']);
  // The position is kept to compare at the end, when the news has arrived.
  const top = $('sheetInner')!.offsetTop;
  // The other lists need theirs: until it is here, the numbers stand in their place.
  void run(['v335Health', 'rx']);
  expect(numbers()).toEqual(['999', '112']);
  await press('Doctor & hospital');
  await shows('No connection');
  expect(sheet()).not.toContain('No hospital has a page yet');
  // On a slow line a list comes when another tab is open.
  const doctors = $('k335l')!;
  await press('Pharmacy');
  // Changing tabs put an empty copy in place of the old list element. Drawing the doctors into the
  // old one therefore must leave the open sheet untouched.
  await run(call('drawDoctors', self), doctors);
  expect(sheet()).not.toContain('Go to a hospital');
  await town.mend();
  closeSheet();
  await run(['v335Health', 'doc']);
  await shows('Doctor at your door');
  await press('Emergency');
  expect(numbers()).toContain('+254700000901');
  // What has come since pushes no button away from a thumb.
  expect($('sheetInner')!.offsetTop).toBe(top);
});

/**
 * Only the entry at index 0 gets the changed fields; the others stay whole, so one bad entry must
 * not cost the list its good ones.
 */
const first = (list: 'hospitals' | 'doctors', fields: object) => (answer: HealthNow) => ({
  ...answer,
  [list]: answer[list].map((one, at) => (at ? one : { ...one, ...fields })),
});

// Each row spoils a different part of a real answer, from null entries and absent fields down to
// an empty object.
test.each<[what: string, change: (answer: HealthNow) => object]>([
  ['no numbers', answer => ({ ...answer, numbers: null, general: [] })],
  ['a number of nobody', answer => ({ ...answer, numbers: [null, { name: 'Police' }] })],
  ['a hospital without licences or roles', first('hospitals', { licensed: null, roles: undefined })],
  ['a doctor without hours', first('doctors', { who: undefined, hours: null })],
  ['no products', ({ hospitals, doctors }) => ({ hospitals, doctors })],
  ['nothing', () => ({})],
])('"Help now" has its numbers and its lists when the town answers with %s', async (_, change) => {
  freshTown();
  await svInit();
  const answer = change(await api<HealthNow>('GET', 'health/now'));
  // Kept before the spy goes in: calling window.fetch from inside the mock would call the mock
  // again.
  const { fetch } = window;
  const line = vi
    .spyOn(window, 'fetch')
    .mockImplementation((url, init) =>
      String(url).includes('health/now') ? Promise.resolve(Response.json(answer)) : fetch(url, init),
    );
  // As on a first start: with the line at 'asked', v335Health counts the news as old and asks the
  // town again.
  Object.assign(HELP, { last: undefined, at: 0, line: 'asked' });
  await run(['v335Health', 'sos']);
  // If reading the spoilt answer threw, read() would set the line to 'silent' and this wait would
  // run out.
  await vi.waitFor(() => expect(HELP.line).toBe('answered'), 6000);
  // So does the next start, which has only what was kept.
  for (const last of [HELP.last, undefined]) {
    HELP.last = last;
    await run(['v335Health', 'sos']);
    // Only the first two are fixed, since the town's own numbers may follow them.
    expect(numbers().slice(0, 2)).toEqual(['999', '112']);
    await run(['v335Health', 'doc']);
    await shows('Go to a hospital or clinic');
    await run(['v335Health', 'rx']);
    await expect.element(page.getByLabelText('Search the pharmacies')).toBeVisible();
    expect(sheet()).not.toContain('Finding who is nearest');
  }
  line.mockRestore();
});

test('without signal the numbers of "Help now" stand in the other list too, and an old forecast says its day', async () => {
  const town = freshTown();
  await svInit();
  // HELP may still hold recent news from an earlier test. A time of 0 is older than the two
  // minutes allowed, so the town is asked again.
  HELP.at = 0;
  await run(['v335Health', 'sos']);
  await vi.waitFor(() => expect(HELP.line).toBe('answered'));
  await vi.waitFor(() => expect(numbers()).toContain('+254700000901'));
  await run(['v315Sea']);
  await shows('The sea today');
  // The original clock is kept, and daysLater counts from it each time: one day and then five
  // gives day five, not day six.
  const { now } = clock;
  const daysLater = (days: number): void => {
    clock.now = () => now() + days * 24 * 3_600_000;
  };
  // A day without a forecast takes nothing from what the phone knows.
  daysLater(1);
  const none = vi
    .spyOn(window, 'fetch')
    .mockImplementation(() => Promise.resolve(Response.json({ none: true })));
  await run(['v315Sea']);
  await shows('not available right now');
  // The spy has to go before the signal does, or the next requests would still be answered with
  // "none" instead of failing.
  none.mockRestore();
  await town.fail({ drop: 'before' });
  await run(['v313Sos']);
  expect(numbers()).toContain('+254700000901');
  daysLater(5);
  await run(['v315Sea']);
  await shows('The sea on');
  // The s flag lets the dot cross line breaks, as the notice and the forecast stand on different
  // lines.
  expect(sheet()).toMatch(/saw last.*Morning/s);
  clock.now = now;
});

test('at night the hospital that answers stands first, and who closes before they are there says when they can come', async () => {
  const town = freshTown();
  await svInit();
  // Waits for the difference up to 21:50 of the town's day: from 09:50 that is twelve hours. 21:50
  // lies past the 21:00 from which nightLine shows a hospital whoever else is awake.
  await town.wait(townMoment(townDay(), '21:50') - clock.now());
  // The phone goes by the town's clock.
  await api('GET', 'tides');
  HELP.at = 0;
  await run(['v335Health', 'doc']);
  await shows('Doctor at your door');
  // The night line stands above the lists, so its number must be the first link of the sheet.
  expect(numbers()[0]).toBe('+254700000303');
  const [awake, later] = sheet().split('They come later');
  expect(awake).toContain('Nobody comes at this hour');
  // Checks the order too: the one with a checked licence must stand before those whose licences
  // are not yet checked.
  expect(later).toMatch(/Clinic licence.*Can come from .*, 07:00\s+Licences not yet checked/s);
  // Their own page says the same.
  const { id } = HELP.last!.doctors.find(({ home, vet }) => home && !vet)!;
  // The town's id is not the one openDetail takes, so itemBySrv has to find the item first.
  await readProviders();
  openDetail(itemBySrv(id)!.id);
  // The words must come before the first "›" on the page, not just somewhere below.
  await vi.waitFor(() => expect(sheet()).toMatch(/^[^›]*Can come from /));
  // The map has it by itself and as a business.
  expect(pharmacies().filter(({ name }) => name === 'Seafront Pharmacy')).toHaveLength(1);
});

test('in a town where nobody has a page yet, the map knows who treats people and sells medicine', async () => {
  const town = freshTown();
  // Emptied before svInit, so that the start already finds a town without pages. The hospital and
  // the pharmacy below can then come only from the map.
  await town.set({ businesses: [], items: [] });
  await svInit();
  Object.assign(HELP, { last: undefined, at: 0 });
  await run(['v335Health', 'doc']);
  await shows('No home-visit service is listed yet');
  await vi.waitFor(() => expect(numbers()).toContain('+254700000303'));
  await press('Pharmacy');
  await shows('Seafront Pharmacy');
  expect(numbers()).toContain('+254700000301');
});

test('a place is called by its number, with or without the "+" of its server', async () => {
  freshTown();
  await svInit();
  const clinic = { name: 'Clinic', kind: 'Clinic', cat: 'health', lat: -2.27, lng: 40.9 };
  // The two differ only in ref and in the "+" of the number. Unlike pharmacies(), hospitals() does
  // not join map places of one name, so both stay in the list.
  const places = ['+254700000777', '254700000777'].map((phone, id) => ({ ...clinic, ref: `${id}`, phone }));
  const line = vi.spyOn(window, 'fetch').mockImplementation(() => Promise.resolve(Response.json(places)));
  await plRefresh(true);
  line.mockRestore();
  // Both spellings must come out the same, with the "+" and in groups.
  expect(hospitals().flatMap(one => (one.name === 'Clinic' ? one.phone : []))).toEqual([
    '+254 700 000 777',
    '+254 700 000 777',
  ]);
});

test('shelves stand in their order, others after them by name, and a search looks at shelf and pharmacy too', async () => {
  // The pharmacy is the same unless given, so a search that matches by pharmacy can find only the
  // soap.
  const product = (title: string, sub?: string, by = 'Mwanga'): PharmacyProduct => ({
    id: 1,
    title,
    sub,
    by,
    slug: '',
    rx: false,
    out: false,
  });
  // Put in out of order on purpose. Balms is no shelf of the fixed order, and the comb has no
  // shelf at all, which puts it under "Other".
  const all = [
    product('Comb'),
    product('Balm', 'Balms'),
    product('Plasters', 'First aid'),
    product('Soap', 'Hygiene', 'Plaster House'),
    product('Cream', 'Skin care'),
  ];
  const found = (search: string) => onShelves(all, search).map(([shelf]) => shelf);
  expect(found('')).toEqual(['Skin care', 'Hygiene', 'First aid', 'Balms', 'Other']);
  // Space and capitals do not count. Hygiene is found through the pharmacy "Plaster House", First
  // aid through the product "Plasters".
  expect(found(' PLASTER')).toEqual(['Hygiene', 'First aid']);
  // The foreign words and synonyms tried below need this word list; the searches before it match
  // the products' own text.
  await readWords();
  expect(found('first')).toEqual(['First aid']);
  // A German and an Italian word for plaster find what "plaster" found, and "sunscreen" finds a
  // shelf on which no product bears that word.
  expect([found('Pflaster'), found('cerotti'), found('sunscreen')]).toEqual([
    ['Hygiene', 'First aid'],
    ['Hygiene', 'First aid'],
    ['Skin care'],
  ]);
  expect(found('umbrella')).toEqual([]);
});

test('whoever has called a mechanic reads how it stands after a restart, without signal, and takes it back', async () => {
  const town = freshTown();
  await svInit();
  const { hire_workers: workers } = (await (await fetch(`${SV.base}/test/town`)).json()) as Town;
  await town.set({ hire_workers: workers!.map(one => ({ ...one, account: 1002 })) });
  await run(['v315Mech']);
  await page.getByLabelText('Your phone').fill('0712345678');
  await page.getByLabelText('Mechanics may see').click();
  await press('Call a mechanic');
  await shows('Nobody has answered yet');
  expect(sheet()).toContain('They don’t know where you are');
  expect(numbers()).toContain('999');
  closeSheet();
  // Six minutes without an answer are enough for the sheet to stop asking for patience and send
  // people to 999 or sea rescue.
  await town.wait(6 * 60_000);
  await run(['v315Mech']);
  await shows('Nobody has answered: call 999 or sea rescue');
  await town.fail({ drop: 'before' });
  await run(['v315Mech']);
  await shows('you would not read it here');
  await town.mend();
  // Cancelling takes two taps: the first only changes the words of the button, and the second
  // takes the call back.
  for (const text of ['I need no help any more', 'Tap again to cancel']) await press(text);
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
  await run(['v315Mech']);
  await shows('Mechanics registered');
  await town.fail({ drop: 'before' });
  // An empty phone begins in 2020, and is put right with the signal.
  const real = clock.now;
  clock.now = () => real() - 6 * 365 * 86_400_000;
  await page.getByLabelText('Your phone').fill('0712345678');
  await page.getByLabelText('Mechanics may see').click();
  await press('Call a mechanic');
  await shows('do NOT know yet');
  // The call has not reached the town, so no time may be shown that would read as if it had.
  expect(sheet()).not.toContain('Called at');
  closeSheet();
  clock.now = real;
  await town.mend();
  // Set before the sheet is opened again, so that the waiting call carries the position when it
  // goes out.
  S.gps = { lat: -2.27, lng: 40.9, acc: 9, at: clock.now() };
  await run(['v315Mech']);
  await shows('Nobody has answered yet');
  S.gps = null;
  // The last such request is meant: the first call of this test went out without a position.
  expect((await town.received()).findLast(({ path }) => path === 'sos/mechanic')!.body).toContain('-2.27');
  expect(((await town.records()) as Town).help_calls!.at(-1)!.what).toMatch(/Tapped before/);
  const takesBack = async (): Promise<void> => {
    for (const text of ['I need no help any more', 'Tap again to cancel']) await press(text);
  };
  await takesBack();
  // It gets through, and only the answer is lost.
  await town.fail({ path: 'sos/mechanic', drop: 'after', times: 1 });
  await vi.waitFor(() => expect(isOpen('sheet')).toBe(false));
  await run(['v315Mech']);
  await page.getByLabelText('Your phone').fill('0712345678');
  await page.getByLabelText('Mechanics may see').click();
  await press('Call a mechanic');
  await shows('do NOT know yet');
  const calls = async () => ((await town.records()) as Town).help_calls;
  // The town holds the call although the phone says it does not know, and it holds it once.
  expect(await calls()).toHaveLength(1);
  await takesBack();
  // Taking back must reach the town too, even for a call whose answer the phone never got.
  await vi.waitFor(async () => expect(await calls()).toEqual([]));
  expect(localStorage.getItem('qz-mechanic')).toBeNull();
  // Nobody can be called: then nobody reads that somebody was.
  await town.fail({ drop: 'before' });
  await run(['v315Mech']);
  await page.getByLabelText('Your phone').fill('0712345678');
  await page.getByLabelText('Mechanics may see').click();
  await press('Call a mechanic');
  await shows('do NOT know yet');
  // The mechanics go before the signal returns, so the waiting call arrives in a town where nobody
  // can take it.
  await town.set({ hire_workers: [] });
  await town.mend();
  await run(['v315Mech']);
  await shows('nobody was called');
  expect(sheet()).not.toMatch(/Called at|don’t know where|No connection/);
});

test('a walk home ends by itself only where the phone is sure, and not before the host knows', async () => {
  const town = freshTown('stay');
  await svInit();
  // Somebody sits at the phone of the house.
  const { businesses } = (await (await fetch(`${SV.base}/test/town`)).json()) as { businesses: object[] };
  await town.set({ businesses: businesses.map(one => ({ ...one, owners: [1002] })) });
  signedIn(await town.as('guest@zandrel.example'));
  await readAccount();
  await run(['v330Walk']);
  await press('Start');
  await shows('Walking home');
  // Taken out now because HOME.walk is set to null further down; the token shows later that the
  // same walk goes on.
  const { to, token } = HOME.walk!;
  // Metres north become degrees of latitude, at 111,195 m each: 50 m is about 0.00045 degrees. The
  // longitude stays, so the distance left is just the metres given.
  const at = (north: number, accuracy: number): void =>
    fix({
      coords: { latitude: to.lat! + north / 111_195, longitude: to.lng!, accuracy },
    } as GeolocationPosition);
  const sent = async (path: string) => (await town.received()).filter(one => one.path.endsWith(path)).length;
  // Five metres away but sure only to within 60: that is too vague to end the walk.
  at(5, 60);
  await shows('5 m to go');
  await shows('last got your position');
  expect(HOME.walk).not.toBeNull();
  // Only what the phone sends is lost; reading from the town still works.
  await town.fail({ drop: 'before', method: 'POST' });
  at(50, 60);
  await shows('50 m to go');
  await town.mend();

  // The app is opened anew, and then the signal goes.
  HOME.walk = null;
  goOnHome();
  expect(HOME.walk).toMatchObject({ token });
  await run(['v330Walk']);
  await town.fail({ drop: 'before', method: 'POST' });
  // It lies under the thumb all the way: one touch ends nothing.
  at(1040, 10);
  await shows('1040 m to go');
  await press('I’m home');
  // The button gives a rounder figure than the line above it: 1000 m for 1040 m.
  await shows('Tap again: 1000 m to go');
  expect(HOME.walk!.home).toBeUndefined();
  await press('Tap again');
  await shows('does not know yet');
  // The signal comes back long after the link of the walk has ended.
  const { now } = clock;
  // Three hours on, while the arrival still waits on the phone to be sent.
  clock.now = () => now() + 3 * 3_600_000;
  await town.mend();
  await api('GET', 'tides');
  await vi.waitFor(() => expect($('toast')!.innerText).toBe('Your host knows you’re home'));
  // The walk is cleared only after the host knows, and the town has received a single arrival.
  expect([HOME.walk, await sent('arrived')]).toEqual([null, 1]);
  clock.now = now;

  await run(['v330Walk']);
  await press('Start');
  await vi.waitFor(() => expect(HOME.walk).not.toBeNull());
  // Farther off than the 5 m before, but sure to within 20 m instead of 60, so this time the walk
  // ends by itself.
  at(34, 20);
  await vi.waitFor(() => expect($('toast')!.innerText).toContain('your host was told'));
});

test('with letters twice as large the words of the calls for help are whole, and every tab is on the screen', async () => {
  const { style } = document.documentElement;
  // Each size is read as it stands and written back doubled on the root element, so 13px would
  // become 26px.
  for (const size of ['--small', '--note'])
    style.setProperty(
      size,
      `${2 * Number.parseFloat(getComputedStyle(document.body).getPropertyValue(size))}px`,
    );
  // The bar may not be drawn yet, so its three buttons are waited for before anything is measured.
  const [help, words] = await vi.waitFor(() => {
    const all = [...document.querySelectorAll<HTMLElement>('.hn-bar button')];
    expect(all).toHaveLength(3);
    return [all, all.map(button => button.querySelector('b')!)];
  });
  // A button counts as cut when either side lies beyond the screen; the main navigation is
  // measured along with the help bar.
  const cut = [...help, ...document.querySelectorAll('#nav button')].filter(button => {
    const { left, right } = button.getBoundingClientRect();
    return left < 0 || right > innerWidth;
  });
  expect(cut).toEqual([]);
  // A word taller than the inside of the element around it would not be whole.
  for (const word of words)
    expect(word.parentElement!.clientHeight).toBeGreaterThanOrEqual(word.offsetHeight);
  // Without the inline values the stylesheet's own sizes apply again.
  style.removeProperty('--small');
  style.removeProperty('--note');
});
