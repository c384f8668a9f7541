/*
 * Plays a captain's phone against a fresh test town and checks which buttons the page offers, what
 * it says and what the server was told. Before each test the phone's GPS is replaced, and a
 * captain is signed in. Positions then come only from the tests, through the callbacks that the
 * latest watch left in fix and refuse. The chosen boat and its online state live in BT.cap, which
 * outlasts a single test, so some tests set it back before they begin.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installMe } from '../../me/install';
import { readAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { closeSheet, isOpen, panelOf } from '../../shell/sheets/sheets';
import { BT } from '../../town/boats/boat-quote';
import { installBoats } from '../install';
import type { BoatRide } from '../taxi/types';
import { btCapPoll, runButtons } from './feed';

openWith(installServer, installMe, installBoats);

let town: ReturnType<typeof freshTown>;
/**
 * Set only once a watch has begun, that is after a boat went online.
 */
let fix: PositionCallback;
let refuse: PositionErrorCallback;
beforeEach(async () => {
  // The single request for a position never answers, so no report goes out that a test did not
  // cause with a fix.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {});
  // A later watch replaces both callbacks, so fix and refuse speak to the one that was started
  // last.
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation((ok, failed) => {
    fix = ok;
    refuse = failed!;
    return 1;
  });
  town = freshTown();
  await svInit();
  signedIn(await town.as('captain@zandrel.example'));
  await readAccount();
});

/** What this phone has told the server of its boats. */
const reports = async () =>
  (await town.received()).filter(({ path }) => path.endsWith('/live')).map(({ path, body }) => [path, body]);
/**
 * The longitude stays the same, so reports can be told apart by their latitude. A heading of null
 * is sent on as 0.
 */
const at = (lat: number): void =>
  fix({ coords: { latitude: lat, longitude: 40.916, heading: null } } as GeolocationPosition);

// Around a departure at 06:45: 35 minutes before, the captain can only decline; 25 minutes before,
// they can depart as well; 15 minutes after, declining is gone and arriving is offered. A status
// of onboard leaves only the arrival, and a completed run, or one more than five hours old, offers
// nothing.
test.each<[clock: string, status: 'onboard' | 'completed' | undefined, buttons: string[]]>([
  ['06:10', undefined, ['I can’t sail it']],
  ['06:20', undefined, ['Depart', 'I can’t sail it']],
  ['07:00', undefined, ['Depart', 'Arrived']],
  ['07:00', 'onboard', ['Arrived']],
  ['07:20', 'completed', []],
  ['12:00', undefined, []],
])('at %s the shared boat of 06:45, %s, offers %j', (time, status, buttons) => {
  // The offset is written out, so the moment is the same in whatever time zone the tests run.
  vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`2026-12-24T${time}:00+03:00`));
  // Within this test the name hides the imported run.
  const run = { id: 1, depart: '06:45', status } as Parameters<typeof runButtons>[0];
  expect(runButtons(run).map(([text]) => text.text)).toEqual(buttons);
  vi.mocked(clock.now).mockRestore();
});

test('a boat is reported once it has a position, at most every 12 seconds, and goes offline before its captain', async () => {
  // Read before the clock is held still; the spy lets the real time through until its first
  // mockReturnValue.
  const began = clock.now();
  const time = vi.spyOn(clock, 'now');
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  await press('ZNU 204');
  await press('Go online with this boat');
  await vi.waitFor(() => expect(document.body.innerText).toContain('Riders don’t see your boat yet'));
  // Going online asks for a report at once, but report returns before it calls the server while
  // there is no position.
  expect(await reports()).toEqual([]);
  // The fix at 0 s is sent. At 11 s only 11,000 ms have passed, less than the 12,000 of MOVING, so
  // that one is kept back; at 12 s the limit is reached and the third goes out. That makes two
  // reports.
  for (const [seconds, lat] of [
    [0, -2.295],
    [11, -2.294],
    [12, -2.293],
  ] as const) {
    time.mockReturnValue(began + seconds * 1000);
    at(lat);
  }
  await vi.waitFor(async () => expect(await reports()).toHaveLength(2));
  // Another boat: the one that is online is taken off the water first.
  await press('ZNU 101');
  // The new boat has no fix yet, so the third report is the first boat going offline.
  await press('Go online with this boat');
  await vi.waitFor(async () => expect(await reports()).toHaveLength(3));
  // The hook on signing out tells the server first and lets the sign-out go on afterwards, which
  // gives the fourth report.
  await run(call('signOut'));
  // Nobody who signs out waits for a slow answer to it.
  await vi.waitFor(async () => expect(await reports()).toHaveLength(4));
  const told = await reports();
  // A report of going offline carries no latitude, and so reads as 'offline' here.
  expect(told.map(([path, body]) => `${path} ${JSON.parse(body!).lat ?? 'offline'}`)).toEqual([
    'boats/20/live -2.295',
    'boats/20/live -2.293',
    'boats/20/live offline',
    'boats/11/live offline',
  ]);
});

test('a captain is online when the town says so, and reads for how long no rider sees the boat', async () => {
  // Waits up to six seconds, as the default of one second can be too short for this page.
  const reads = (text: string) =>
    vi.waitFor(() => expect(document.body.innerText).toContain(text), { timeout: 6000 });
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  await press('ZNU 204');
  await press('Go online with this boat');
  // Code 1 differs from TIMEOUT, so the boat counts as hidden. With code 3 the last position would
  // still hold and nothing would change.
  refuse({ code: 1, TIMEOUT: 3 } as GeolocationPositionError);
  await reads('this phone doesn’t say where it is');
  // The message has to outlast a poll as well.
  await btCapPoll();
  await reads('this phone doesn’t say where it is');
  expect(document.body.innerText).not.toMatch(/● Online|no requests right now/);
  await press('Try again');
  at(-2.295);
  await reads('● Online');
  expect(document.querySelector<HTMLElement>('#btBody')!.innerText).not.toContain('this phone doesn’t say');
  await press('● Online — go offline');
});

test('a phone that wakes up days later does not take its boat out again', async () => {
  const began = clock.now();
  const time = vi.spyOn(clock, 'now');
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  await press('ZNU 204');
  await press('Go online with this boat');
  at(-2.295);
  await vi.waitFor(async () => expect(await reports()).toHaveLength(1));
  // Three days are far more than the four hours of NIGHT, so the next fix ends the reporting
  // instead of being sent, and the count stays at one.
  time.mockReturnValue(began + 3 * 86_400_000);
  at(-2.295);
  await vi.waitFor(() => expect(document.body.innerText).toContain('Go online with this boat'));
  expect(await reports()).toHaveLength(1);
  // Gives the real time back, or the tests that follow would run three days ahead.
  time.mockRestore();
});

test('a step whose answer was lost is not asked for again once the next one stands in its place', async () => {
  await town.set({ playing: { captains: 'silent' } });
  const guest = await town.as('guest@zandrel.example');
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  await press('ZNU 204');
  await press('Go online with this boat');
  at(-2.295);
  // The guest asks for a ride only after the page shows that the boat is online.
  await vi.waitFor(() => expect(document.body.innerText).toContain('Online — go offline'));
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = (await guest.ask('POST', 'boats/rides', wish)) as BoatRide;
  await btCapPoll();
  const says = (text: string) =>
    vi.waitFor(() => expect(document.querySelector<HTMLElement>('#toast.on')?.innerText).toContain(text));
  const path = `boats/rides/${code}/accept`;

  // Here the request is lost on its way, so the step is still to be done and the captain is told
  // to tap again.
  await town.fail({ path, drop: 'before' });
  await press('Accept');
  await says('Tap again');
  await town.mend();
  // This time only the answer is lost: the step has been taken, and the button for the next one
  // follows.
  await town.fail({ path, drop: 'after' });
  await press('Accept');
  await says('The screen shows how it stands now');
  await press('At the jetty');
  await vi.waitFor(async () =>
    expect(await guest.ask('GET', `boats/rides/${code}`)).toMatchObject({ status: 'arriving' }),
  );
  // Accept was pressed twice, yet the guest may have been told only once.
  const { notes } = (await guest.ask('GET', 'me/notes')) as { notes: { title: string }[] };
  expect(notes.filter(({ title }) => title === 'Your boat is coming')).toHaveLength(1);
});

test('a captain who loses signal in the middle of a ride keeps it, and reads on by themselves', async () => {
  await town.set({ playing: { captains: 'silent' } });
  const guest = await town.as('guest@zandrel.example');
  const opens = () => run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  Object.assign(BT.cap, { online: false, confirmed: false });
  await opens();
  await press('ZNU 204');
  await press('Go online with this boat');
  // While no watch has set fix, at throws, and waitFor tries it again.
  await vi.waitFor(() => at(-2.295));
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  await guest.ask('POST', 'boats/rides', wish);
  await btCapPoll();
  await press('Accept');
  await press('On board');
  const feed = () => document.querySelector<HTMLElement>('#capFeed')!.innerText;
  await vi.waitFor(() => expect(feed()).toContain('Arrived'));
  // No path is named, so the failure is not tied to one request.
  await town.fail({ drop: 'before' });
  await press('Arrived');
  await opens();
  await btCapPoll();
  await vi.waitFor(() => expect(feed()).toContain('No connection since'));
  // The phone number and the button must both still be there; [\s\S] lets the match run across
  // lines.
  expect(feed()).toMatch(/\+254700000001[\s\S]*Arrived/);
  await town.mend();
  // Nobody calls btCapPoll here: the feed has to recover by itself, and gets ten seconds for it.
  await vi.waitFor(() => expect(feed()).not.toContain('No connection'), 10_000);
  // The phone closed the app meanwhile.
  Object.assign(BT.cap, { boat: null, online: false, confirmed: false });
  await opens();
  const chosen = () => document.querySelector<HTMLElement>('.cp-b[aria-pressed="true"]')?.innerText;
  // No boat is pressed after BT.cap was emptied, so the page has to find the choice again itself.
  await vi.waitFor(() => expect(chosen()).toContain('ZNU 204'));
});

test('a captain who looks at something else hears that somebody waits, and a tap leads to it, above the boats', async () => {
  await town.set({ playing: { captains: 'silent' } });
  const guest = await town.as('guest@zandrel.example');
  Object.assign(BT.cap, { boat: null, online: false, confirmed: false });
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  await press('ZNU 204');
  // The button stands below the boats, and what it opens above them.
  const panel = panelOf('sheet')!;
  // Scrolled down on purpose, so that the 0 expected after the press proves a jump to the top.
  panel.scrollTop = 300;
  await press('Go online with this boat');
  expect(panel.scrollTop).toBe(0);
  at(-2.295);
  await vi.waitFor(() => expect(document.body.innerText).toContain('● Online'));
  closeSheet();
  const wish = { from: 'shela', to: 'zandrel-main', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  await guest.ask('POST', 'boats/rides', wish);
  await btCapPoll();
  const said = document.querySelector<HTMLElement>('#wanted')!;
  expect(said.innerText).toContain('Shela jetty → Zandrel main jetty');
  said.querySelector('button')!.click();
  // querySelector takes the first match in page order, so 'Accept' here means that the request
  // stands above the boats.
  const first = () => document.querySelector('#btBody .gold, #btBody .cp-b')?.textContent;
  await vi.waitFor(() => expect([isOpen('sheet'), first()]).toEqual([true, 'Accept']));
  // Whoever has it before them is not told of it once more.
  await btCapPoll();
  // The request is open in the sheet by now, so another poll must not announce it again.
  expect(document.querySelector('#wanted')).toBeNull();
});

test('what is typed about a first boat stays when the way to go changes above it', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  await run(call('openBoat', 'shela', undefined, { tab: 'captain' }));
  const number = () => document.querySelector<HTMLInputElement>('#btBody [name="number"]');
  await vi.waitFor(() => expect(number()).toBeTruthy());
  // Set without an input event, so the text stands in the field alone.
  number()!.value = 'ZNU 777';
  await run(call('btSwap'));
  // Looks the field up anew, so the check also holds if the swap has drawn another one.
  expect(number()?.value).toBe('ZNU 777');
});
