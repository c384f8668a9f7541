/*
 * Drives the boat sheet in a browser against a practice town. The tests open the sheet, press
 * buttons by their words, and then compare what the screen says with what the town has received or
 * keeps in its records. The town can be told to fail, to lose an answer or to hold one back, which
 * is how bad signal is played. Each test gets a new town and a signed-in guest, but the modules of
 * the app stay loaded, so what a test replaces, such as the clock or a browser function, has to be
 * put back.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { yavoBrain } from '../../explore/yavo/rules';
import { setLang } from '../../lang/choice';
import { takeWishes } from '../../market/booking/typed-wishes';
import { installMarket } from '../../market/install';
import { besidesOrders, type OtherTrip } from '../../market/trips/other-trips';
import { nextToday } from '../../market/trips/trip-today';
import { installMe } from '../../me/install';
import type { Timeline } from '../../me/trips/types';
import type { ServerNote } from '../../me/types';
import { LETTERS } from '../../places/limits';
import { v38Go } from '../../places/sharing/start-links';
import { sayParty } from '../../places/visit';
import { clearAccount, signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { settings } from '../../server/link/settings';
import { svInit } from '../../server/link/start';
import { api } from '../../server/requests/api';
import { forgetReads } from '../../server/requests/layers/read-cache';
import { qzBack } from '../../shell/back/back';
import { nice, townClock, townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { newDay } from '../../shell/new-day';
import { type Action, call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { BT, btQuoteKey } from '../../town/boats/boat-quote';
import { btPrice } from '../../town/boats/fares';
import { btJ, jettyXY } from '../../town/boats/jetties';
import { walkFromPoint } from '../../town/streets/distance';
import { installBoats } from '../install';
import { captainReads } from './asked';
import { btFollowRide } from './follow-trip';
import { withRides } from './live-ride';
import { btBuy } from './pass';
import { keepOther, keepRide, otherRides, ownRide, sosBack, sosRide, sosWaits } from './ride';
import { rideCard } from './ride-card';
import { resumeRide } from './ride-poll';
import { btRideView } from './ride-view';
import { told } from './ride-words';
import { forgetSeats, keepSeat, seatTrips } from './run-seats';
import { openBoat } from './taxi';
import type { BoatRide } from './types';

openWith(installServer, installMe, installMarket, installBoats);

let town: ReturnType<typeof freshTown>;
let guest: Awaited<ReturnType<typeof town.as>>;

/**
 * Tries again until the words stand on the sheet, for 10 seconds at most, as answers and drawings
 * come in their own time.
 */
const seen = (text: string | RegExp) =>
  vi.waitFor(() => expect(document.querySelector<HTMLElement>('#sheet')!.innerText).toMatch(text), 10_000);

beforeEach(async () => {
  town = freshTown();
  // With a beat of an hour the town doesn't move a ride on by itself while a test looks at it. The
  // test of the Boat Pass sets a shorter one.
  await town.set({ playing: { beat: 3_600_000 } });
  guest = await town.as('guest@zandrel.example');
  clearAccount();
  signedIn(guest);
  await svInit();
  // BT outlives a test, so tab, class and seats would otherwise carry over into the next one. The
  // jetties are not reset here: a test that depends on them sets them itself.
  Object.assign(BT, { tab: 'now', cls: 'slow', kind: 'private', seats: 1, pay: 'cash', followed: null });
  BT.qc.clear();
});

test('after a ride the next one begins where somebody is now', async () => {
  openBoat('shela', 'zandrel-main');
  await seen(/Ride now/);
  const [from, to] = [btJ('shela')!, btJ('zandrel-main')!];
  // Over, paid and rated, so that nothing about it is left to do and the sheet is free for the
  // next ride. That one begins where this one ended: Shela to the main jetty becomes main jetty to
  // Shela.
  keepRide({ code: 'ZR1', status: 'completed', paid: true, rating: 5, from, to } as BoatRide);
  openBoat();
  expect([BT.from, BT.to]).toEqual(['zandrel-main', 'shela']);
});

test('prices stand there before any answer, and the button asks for the boat that it names', async () => {
  // Without a quote from the town, the price on the button can only come from the phone's own
  // fares.
  await town.fail({ path: 'boats/quote', status: 503 });
  BT.tab = 'runs';
  // As long as its field takes, and the landing comes on top of it.
  captainReads.set({ comes: null, guardian_phone: '', note: 'x'.repeat(LETTERS.toCaptain) });
  openBoat('shela', 'zandrel-main', { cls: 'speed', kind: 'shared', landing: 'Tanvari' });
  await seen(/Tanvari/);
  const button = (): string => document.getElementById('btGo')!.innerText;
  expect(button()).toMatch(/^Request speed boat · KES/);
  // The server's quote lacks the chosen class.
  const fare = btPrice(btJ('shela')!, btJ('zandrel-main')!, 'slow');
  // Put straight into the kept quotes, under the key of what is chosen now, as if it had just been
  // heard. As it offers only the slow boat, the button has to change from speed to slow.
  const slow = { class: 'slow', name: 'Slow boat', boats_online: 1, ...fare };
  const q = { options: [slow], runs: [], night_pct: 0, km: 4 } as never;
  BT.qc.set(btQuoteKey(), { q, at: Date.now(), busy: false });
  // Goes from one seat to two. A shared boat is paid by the seat, so the button must show twice
  // the fare of one.
  await press('One more');
  await vi.waitFor(() => expect(button()).toBe(`Request slow boat · KES ${2 * fare.seat}`));
  await press('Request slow boat');
  await seen('Finding your boat');
  const sent = (await town.received()).findLast(({ path }) => path === 'boats/rides');
  // The class is the one that the button named last, not the one the sheet was opened with. The
  // landing stands before the note and makes it longer than its field allows, and the request must
  // get through all the same.
  expect(JSON.parse(sent!.body!)).toMatchObject({
    class: 'slow',
    kind: 'shared',
    seats: 2,
    note: expect.stringMatching(/^Tanvari · x+$/),
  });
});

// Each row has the tab, the path that fails, what must be said then, and words that would be a
// false claim until the read succeeds.
test.each([
  ['pass', 'boats/pass', /Out of order\s+Try again/, 'KES 0'],
  ['runs', 'boats/runs', 'could not be read', 'seats left'],
] as const)('%s: what could not be read is not told as nothing', async (tab, path, says, claims) => {
  // A pass left from before would be shown in place of the failed read.
  BT.pass = null;
  await town.fail({ path, status: 500 });
  openBoat('zandrel-main', 'mokowe', { tab });
  await seen(says);
  expect(document.querySelector<HTMLElement>('#sheet')!.innerText).not.toContain(claims);
  await town.mend();
  // The words that were missing a moment ago must now come. That shows the check above looked for
  // something the tab does say once it has been read.
  await press('Try again');
  await seen(claims);
});

test('whoever comes back to the shared boats of a day that they have chosen still finds those', async () => {
  const day = townDay(5);
  openBoat('zandrel-main', 'mokowe', { tab: 'runs', day });
  const days = (): (string | undefined)[] =>
    [...document.querySelectorAll<HTMLElement>('.bt-at small')].map(({ innerText }) => innerText);
  await vi.waitFor(() => expect(days()).toContain(nice(day)));
  // The change of day must not take away the day that was chosen by hand.
  newDay();
  await press('One more');
  // The fare for one seat is written out only from two seats on, so these words prove that the
  // list was drawn again before the days are compared.
  await seen('a seat');
  expect(new Set(days())).toEqual(new Set([nice(day)]));
  closeSheet();
});

test('a boat comes to where the person is by now, unless they have chosen another jetty', () => {
  const opens = (jetty: string, from?: string): string | null => {
    // Puts the person at the jetty itself, so that it is the nearest one.
    walkFromPoint.give(() => jettyXY(btJ(jetty)!));
    openBoat(from);
    return BT.from;
  };
  // A jetty left from an earlier test could pass for one that was chosen.
  BT.from = null;
  expect(opens('shela')).toBe('shela');
  expect(opens('manda-airport')).toBe('manda-airport');
  expect(opens('manda-airport', 'takwa')).toBe('takwa');
  // The person stands at Shela again, but Takwa was chosen by hand in the call before, and that
  // choice holds.
  expect(opens('shela')).toBe('takwa');
});

test('a seat on a boat with fixed times stands among My trips, also on another phone', async () => {
  const title = expect.stringMatching(/^Zandrel main jetty → /);
  const booked = () => vi.waitFor(() => expect(seatTrips()).toMatchObject([{ title, tab: 0 }]));
  openBoat('zandrel-main', 'mokowe', { tab: 'runs' });
  await press('Book');
  await booked();
  // The emptied list stands for another phone: what appears after resumeRide can only have come
  // from the town.
  forgetSeats();
  await resumeRide();
  await booked();
  const [{ code, action }] = seatTrips() as [OtherTrip];
  // The seat's sheet asks the town first. With that read failing it has to open from what the
  // phone has kept.
  await town.fail({ path: 'boats/my', status: 503 });
  run(action);
  await seen(code);
});

test('a seat of the list that stands there from before is one of My trips, too', async () => {
  const runs = (day: string): Promise<void> => openBoat('zandrel-main', 'mokowe', { tab: 'runs', day });
  runs('');
  await seen('today');
  runs(townDay(5));
  await seen(nice(townDay(5)));
  const book = async () => {
    await press('Book');
    await vi.waitFor(() => expect(seatTrips()).toHaveLength(1));
  };
  // Otherwise the list of today, read a moment ago, could be drawn without asking the town, and
  // there would be no wait to book in.
  forgetReads();
  // Today's list is held back while the seat is booked from the one for the fifth day, still on
  // the screen. The booking must find its boat among the rows drawn last, or no seat would be
  // kept.
  await town.late('boats/runs', () => runs(''), book);
});

test('a seat that is booked while the rides are still being read stays', async () => {
  const seat = {
    code: 'ZS1',
    from: 'zandrel-main',
    to: 'mokowe',
    date: townDay(1),
    depart: '07:00',
    seats: 1,
  };
  // The town knows nothing of this seat, so the answer held back comes without it. Taken as the
  // whole truth, that answer would wipe out a seat kept while it was on its way.
  await town.late('boats/my', resumeRide, () => keepSeat({ ...seat, pay: 'cash', price: 100 }));
  expect(seatTrips()).toMatchObject([{ code: 'ZS1' }]);
});

test('whoever has said a day finds its shared boats, with seats for everybody; another tap means now', async () => {
  takeWishes('boat to the mainland in 3 days for 4', false);
  openBoat('zandrel-main', 'mokowe');
  // The middle of the pattern is a date such as “Sat 14 Jun”. For a boat of today the word “today”
  // would stand there, so the pattern also proves the day.
  await seen(/07:00\s+\S+ \d+ \S+\s+Zandrel main jetty → Mokowe jetty/);
  await press('Book');
  await vi.waitFor(() => expect(seatTrips()).toMatchObject([{ day: townDay(3) }]));
  const sent = (await town.received()).findLast(({ path }) => path.endsWith('/book'));
  // Four people in three days: both have to arrive in the booking itself, not only on the screen.
  expect(JSON.parse(sent!.body!)).toMatchObject({ date: townDay(3), seats: 4 });
  takeWishes('boat to the mainland in 3 days at 8am', false);
  openBoat('zandrel-main', 'mokowe');
  await seen('No shared boat leaves at 08:00: the nearest one leaves at 07:00.');
  takeWishes('boat to the mainland in 3 days for 12', false);
  openBoat('zandrel-main', 'mokowe');
  // How many seats are left depends on the town's timetable, so either sentence will do. The way
  // out by asking the town must follow it.
  await seen(/(Only \d+ seats? (is|are)|No seat is) left\..*Ask the town for it/s);
  // Any other tap ends the wish that was typed, so the same opening now leads to a boat for right
  // now.
  document.body.click();
  openBoat('zandrel-main', 'mokowe');
  await seen('Request slow boat');
  // The answer to the question carries an action, which is run here as a tap on it would.
  const { opens } = await yavoBrain('a boat to the mainland in 3 days');
  run(opens as Action);
  await seen(/07:00\s+\S+ \d+ \S+\s+Zandrel main jetty → Mokowe jetty/);
});

test('what comes along beside people is said to the captain, or that nobody says it; who need two boats read that', async () => {
  takeWishes('boat to the mainland in 3 days for 2 with a goat', false);
  await openBoat('zandrel-main', 'mokowe');
  await seen(/Nobody tells the captain.*Ask the town for it/s);
  takeWishes('boat to the mainland for 31', false);
  await openBoat('zandrel-main', 'mokowe');
  // With 31 people one is too many for a boat of 30, so two are needed, at KES 4,000 each. One
  // fewer fits into a single boat, and the sentence has to go.
  await seen('This boat takes 30 people: 2 boats cost KES 8,000.');
  await press('One fewer');
  await vi.waitFor(() => expect(document.getElementById('sheet')).not.toHaveTextContent('This boat takes'));
  takeWishes('boat to Shela', false);
  await openBoat('zandrel-main', 'shela');
  // Those of the visit.
  expect(BT.seats).toBe(2);
  await press('Travelling child, or a note');
  // Written by hand before the next wish comes. The note that is sent must hold both, the
  // hand-written part first and the goat after it.
  await page.getByLabelText('Note for the captain').fill('Wheelchair');
  takeWishes('boat to the mainland for 2 with a goat', false);
  await openBoat('zandrel-main', 'mokowe');
  await press('Request slow boat');
  await seen('Finding your boat');
  const sent = (await town.received()).findLast(({ path }) => path === 'boats/rides');
  expect(JSON.parse(sent!.body!).note).toMatch(/^Wheelchair · .*with a goat$/);
});

test('a whole boat is asked for with everybody of the visit; who are too many for one ask for two', async () => {
  // Ten and four make 14, which is more than the 12 that a slow boat takes. Two boats are asked
  // for, with 7 people in each.
  sayParty({ adults: 10, kids: 4 });
  await openBoat('shela', 'matondoni');
  await seen('This boat takes 12 people: 2 boats cost KES');
  await press('Request 2 × slow boat');
  await seen('whole boat · 7 people');
  await seen('Another boat for 7 people');
  const asked = (await town.received()).filter(({ path }) => path === 'boats/rides');
  expect(asked.map(({ body }) => JSON.parse(body!).seats)).toEqual([7, 7]);
  // One of the two is the ride under way and the other stands beside it. Two different codes show
  // that neither has taken the other's place.
  expect(new Set([ownRide()!.code, ...otherRides().map(({ code }) => code)]).size).toBe(2);
});

test('the boat that was opened last is followed, and those whose boat nobody takes ask for another one', async () => {
  // Sixteen people are split into two boats of 8, so the button for the other one names 8 as well.
  await openBoat('shela', 'matondoni', { seats: 16 });
  await press('Request 2 × slow boat');
  await seen(/Finding your boat.*Another boat for 8 people/s);
  const [{ code }] = otherRides() as [BoatRide];
  // From here on the phone follows this boat, and the one followed until now moves among the
  // others.
  await press('Another boat for 8 people');
  const { rides } = (await town.records()) as { rides: BoatRide[] };
  // Only the boat that is followed runs out, and only in the town's records: the phone has to find
  // out by asking.
  await town.set({ rides: rides.map(one => (one.code === code ? { ...one, status: 'expired' } : one)) });
  await seen('No boat answered');
  await press('Try again');
  await press('Request slow boat');
  await seen('Another boat for 8 people');
  // The new request takes the place of the expired ride, which must still be kept among the
  // others.
  expect(otherRides().some(one => one.code === code)).toBe(true);
});

test('whoever cannot have all their boats reads which are on their way, and for how many one is missing', async () => {
  await openBoat('shela', 'matondoni', { seats: 6 });
  await press('Request slow boat');
  await seen('Finding your boat');
  // Thirty people need three boats of 10, but one boat for 6 is on its way already.
  await openBoat('shela', 'matondoni', { seats: 30 });
  await press('Request 3 × slow boat');
  await vi.waitFor(() =>
    expect(document.getElementById('toast')).toHaveTextContent('You have asked for 3 boats'),
  );
  // The first boat and two of the new ones make the three that are listed. The third new one is
  // refused, so the stepper stands at the 10 people who still have none.
  await seen(/(Another boat for \d+ people\s+›\s+){3}How many come\?\s+−\s+10/);
});

test('a ride is its rider’s: the next person on this phone does not see it, and its rider finds it again', async () => {
  openBoat('shela', 'matondoni');
  await press('Request slow boat');
  await seen('Finding your boat');
  const { code } = ownRide()!;
  // The Me button counts it, among what else they have booked.
  await vi.waitFor(() => expect(XS.others).toBeGreaterThan(0));
  expect(besidesOrders().map(trip => trip.code)).toContain(code);
  clearAccount();
  signedIn(await town.as('field@zandrel.example'));
  openBoat();
  await seen('Ride now');
  // The ride in memory belongs to the guest. ownRide notices that somebody else is signed in and
  // reads what is kept under that person instead.
  expect(ownRide()).toBeNull();
  clearAccount();
  signedIn(guest);
  openBoat();
  // Signing out took the ride from the screen only, so it is there again for its own rider.
  await seen(`Ride ${code}`);
});

/**
 * Asks for a real boat, then changes its status in the phone's memory alone. For the town it stays
 * as it was requested, which some of the tests below rely on.
 */
const ride = async (status: BoatRide['status']): Promise<void> => {
  openBoat('shela', 'matondoni');
  await press('Request slow boat');
  await seen('Finding your boat');
  BT.ride = { ...ownRide()!, status };
  btRideView();
};

test('who cancels a ride of which a part has gone back is promised the rest', async () => {
  await ride('requested');
  // Of KES 1,500 the rider has had 500 back, so the promise must name the remaining 1,000 and not
  // the price.
  BT.ride = { ...ownRide()!, paid: true, price: 1500, still_paid: 1000 };
  btRideView();
  await press('Cancel ride');
  await seen('KES 1,000 comes back to you');
});

test('whoever has asked for a boat for somebody else does not write that they are on it', async () => {
  // The boat is for another person, so the shared text must speak of their boat and not say that
  // the sender is on it.
  captainReads.set({ comes: { name: 'Zuhura', phone: '0712345678' }, guardian_phone: '', note: '' });
  await ride('accepted');
  const shared = vi.fn();
  // Laid over the browser's own share function, which would open a window of the system. It has to
  // be configurable, or the delete at the end would fail.
  Object.defineProperty(navigator, 'share', {
    value: async ({ text }: ShareData) => shared(text),
    configurable: true,
  });
  await press('Share trip');
  await vi.waitFor(() =>
    expect(shared).toHaveBeenCalledWith(expect.stringContaining('Your boat: Shela jetty')),
  );
  delete (navigator as Partial<Navigator>).share;
});

test('stars that the server refuses are taken back', async () => {
  // Only the phone takes this ride for completed. The town doesn't, and so it refuses the stars.
  await ride('completed');
  await press('3 stars');
  await vi.waitFor(() => expect(document.getElementById('toast')).toHaveTextContent('rides that have ended'));
  const given = () => document.querySelectorAll('.rd-stars [aria-pressed="true"]');
  // The stars are shown at once when tapped, so the refusal has to take them off the screen again.
  await vi.waitFor(() => expect(given()).toHaveLength(0));
});

test('a call for help goes out by itself when there is signal, and the team hears who calls from where', async () => {
  // Holds the callback that the app gives to watchPosition. Calling it is how this test moves the
  // rider.
  let found: PositionCallback = () => {};
  const hoursAgo = Date.now() - 3 * 3_600_000;
  // Three hours old, which is too old to say where the rider is now. That is why the call first
  // goes out without a position.
  S.gps = { lat: -2.2955, lng: 40.9165, acc: 9, at: hoursAgo };
  vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(ok => {
    found = ok;
    return 1;
  });
  await ride('onboard');
  await town.fail({ path: `boats/rides/${ownRide()!.code}/sos`, status: 500 });
  await press('SOS');
  await seen('Call 999');
  await seen('is NOT alerted yet');
  // Nothing is pressed after this: the call waits on the phone and has to get through by itself.
  await town.mend();
  await seen('say where you are');
  const agent = await town.as('agent@zandrel.example');
  const calls = async () => {
    const { notes } = (await agent.ask('GET', 'me/notes')) as { notes: ServerNote[] };
    return notes.filter(({ link }) => link === `?ride=${ownRide()!.code}`);
  };
  const [call] = await calls();
  expect(call!.body).toMatch(/^Amina Yusuf · \+254/);
  await agent.ask('POST', `me/notes/${call!.id}/answer`);
  const real = clock.now;
  // Accurate to 3,000 metres only, so the sheet says “roughly”. It is sent at once, because no
  // position went along with the call.
  found({ coords: { latitude: -2.28, longitude: 40.9, accuracy: 3000 } } as GeolocationPosition);
  await seen('only roughly where you are');
  // Positions that follow within 10 seconds of the last one sent are passed over. Half a minute
  // later the better one goes out.
  clock.now = () => real() + 30_000;
  found({ coords: { latitude: -2.28, longitude: 40.9, accuracy: 5 } } as GeolocationPosition);
  await seen('alerted with your ride and your position');
  // From then on the team sees where the rider is, and is not called again.
  expect(await calls()).toHaveLength(1);
  clock.now = () => real() + 60_000;
  const { code } = ownRide()!;
  const ridden = () => agent.ask('GET', `boats/rides/${code}`);
  // Also while they look at the other boat of their party.
  keepOther({ ...ownRide()!, code: 'OTHER' });
  // The other boat is now the ride under way, so the position must be sent for the ride that
  // called for help and not for the one on the screen.
  await run(['btOtherRide', 'OTHER']);
  found({ coords: { latitude: -2.27, longitude: 40.9, accuracy: 5 } } as GeolocationPosition);
  await vi.waitFor(async () => expect(await ridden()).toMatchObject({ sos: { lat: -2.27, acc: 5 } }));
  clock.now = real;
  // It stands on the ride until its rider takes it back, and whoever was called hears of that.
  await run(['btOtherRide', code]);
  await seen('You have called for help');
  await press('I need no help any more');
  // The first tap only makes the button ask again. The call is taken back with the second.
  await press('Tap again to cancel');
  await vi.waitFor(async () => expect(await ridden()).not.toHaveProperty('sos'));
  const { notes } = (await agent.ask('GET', 'me/notes')) as { notes: ServerNote[] };
  expect(notes[0]!.title).toBe('This request is off: you need not go');
  await vi.waitFor(() => expect(document.getElementById('sheet')).not.toHaveTextContent('You have called'));
});

test('a call for help that is taken back while it is on its way is off for the team, too', async () => {
  await ride('onboard');
  const path = `boats/rides/${ownRide()!.code}/sos`;
  // The first function makes the call, and the second runs while the town's answer is held back.
  await town.late(
    path,
    () => press('SOS'),
    async () => {
      await vi.waitFor(() => expect(rideCard.markup!.text).toContain('does not know yet'));
      await press('I need no help any more');
      await press('Tap again to cancel');
      // On the phone the call has ended, though the request is still under way and may yet reach
      // the town.
      await vi.waitFor(() => expect(sosWaits.get()).toBeNull());
    },
  );
  // The mark that the call was taken back goes only when the town has answered that too, so an
  // empty one means that both sides agree.
  await vi.waitFor(() => expect(sosBack.get()).toBe(''));
  const { help_calls } = (await town.records()) as { help_calls?: unknown[] };
  expect([help_calls ?? [], sosRide.get()]).toEqual([[], '']);
});

test('the team is called by WhatsApp in its own language, and only where it has a number', async () => {
  await ride('onboard');
  await press('SOS');
  await seen('Call 999');
  expect(document.getElementById('sheetInner')).not.toHaveTextContent('WhatsApp');
  // Stands in for the window that would open, and catches the address that is written into it.
  const chat = { opener: null, location: { href: '' } };
  vi.spyOn(window, 'open').mockReturnValue(chat as unknown as Window);
  settings.whatsapp = '254700000999';
  await setLang('de');
  // The sheet is opened again, since the one on the screen was drawn without a number and in
  // English.
  await run(['btSOS']);
  S.gps = { lat: -2.27, lng: 40.9, acc: 9, at: Date.now() };
  const hour = townClock(S.gps.at);
  await press('WhatsApp');
  // Language, number and position are put back before anything is compared: a failed comparison
  // ends the test, and the next ones would inherit them.
  await setLang('en');
  settings.whatsapp = '';
  S.gps = null;
  const { pathname, searchParams } = new URL(chat.location.href);
  // The app spoke German at the tap, but the message is in English and gives the ride, the
  // position and the hour it was measured.
  expect([pathname, searchParams.get('text')]).toEqual([
    '/254700000999',
    `SOS — I am on Marhalo Zandrel boat ride ${ownRide()!.code}. Please help. I am at -2.27, 40.9 (${hour}).`,
  ]);
});

test('a call for help goes out however late it is, whatever the clock says, and the team reads when it was made', async () => {
  await ride('onboard');
  const { code } = ownRide()!;
  const agent = await town.as('agent@zandrel.example');
  const teamReads = async () => {
    const { notes } = (await agent.ask('GET', 'me/notes')) as { notes: ServerNote[] };
    return notes.find(({ link }) => link === `?ride=${code}`)?.body;
  };
  const real = clock.now;
  // An empty phone begins anew in 2020, and is put right with the signal. What it sends gets through, and no answer comes.
  clock.now = () => real() - 6 * 365 * 86_400_000;
  // The town takes the call, but its answer is lost. The phone must count it as not arrived, and
  // try again.
  await town.fail({ path: `boats/rides/${code}/sos`, drop: 'after' });
  await press('SOS');
  await seen('is NOT alerted yet');
  clock.now = real;
  await town.mend();
  await resumeRide();
  await seen('Marhalo Zandrel is alerted');
  // The clock jumped by years between the tap and the second try, so the team is told only a time
  // before which it was made.
  expect(await teamReads()).toMatch(/Tapped before \d\d:\d\d/);
  await press('I need no help any more');
  await press('Tap again to cancel');
  const calls = async () => ((await town.records()) as { help_calls?: { what: string }[] }).help_calls;
  await vi.waitFor(async () => expect(await calls()).toEqual([]));
  // The app was closed meanwhile, and the ride is over.
  await guest.ask('POST', `boats/rides/${code}/cancel`, {});
  const at = real() - 3 * 3_600_000;
  // Written as a closed app would have left it: a call from three hours ago that is still waiting,
  // for a ride that is over by now.
  sosWaits.set({ code, at });
  closeSheet();
  await resumeRide();
  await seen('Marhalo Zandrel is alerted');
  // No sheet was open and the ride has ended, so the sheet for help has to open by itself.
  // Otherwise its rider would have no button to take the call back.
  await seen('I need no help any more');
  // Phone and town may be in two minutes.
  const [first, second] = [at, at + 60_000].map(
    moment => `By the phone’s clock tapped at ${townClock(moment)}`,
  );
  // This time no jump of the clock was noticed, so the team gets the hour of the tap itself.
  expect((await calls())![0]!.what).toMatch(new RegExp(`${first}|${second}`));
});

test('a ride that another phone has asked for is there, and its note opens it', async () => {
  const wish = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  // Asked of the town directly, past the app, as another phone would do it. The app learns the
  // code only through the link.
  const { code } = (await guest.ask('POST', 'boats/rides', wish)) as BoatRide;
  await v38Go(`?ride=${code}`);
  await seen(`Ride ${code}`);
  await seen('Cancel ride');
  // Emptied in memory and in storage, so that the ride can only come back from the town.
  BT.ride = null;
  localStorage.removeItem(`qz-ride:${guest.user.id}`);
  await resumeRide();
  expect(ownRide()).toMatchObject({ code, status: 'requested' });
});

test('the start screen has one card for a ride, which leads to its jetty, and none when it is over', async () => {
  const wish = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = (await guest.ask('POST', 'boats/rides', wish)) as BoatRide;
  const cards = async (isOn: boolean) => {
    await resumeRide();
    await vi.waitFor(() => expect(rideCard.markup !== null).toBe(isOn));
    // The timeline must be read anew; a kept one would not show whether the ride is in it now.
    forgetReads();
    const { events = [] } = await api<Timeline>('GET', 'me/timeline');
    expect(events.map(step => step.code)).toContain(code);
    // The second value must be null in both cases: the ride has its own card and must not stand
    // there a second time as the next thing of the day.
    return [rideCard.markup?.text.includes('Show me the way'), nextToday()];
  };
  expect(await cards(true)).toEqual([true, null]);
  const { rides } = (await town.records()) as { rides: object[] };
  await town.set({ rides: rides.map(one => ({ ...one, status: 'completed' })) });
  expect(await cards(false)).toEqual([undefined, null]);
});

test('a boat whose request got no answer is found beside the one that was asked for next', async () => {
  openBoat('shela', 'matondoni');
  // Once only: the town books the boat and its answer is lost. The request for the speed boat
  // after it goes through as usual.
  await town.fail({ path: 'boats/rides', method: 'POST', drop: 'after', times: 1 });
  await press('Request slow boat');
  await vi.waitFor(async () =>
    expect(((await guest.ask('GET', 'boats/my')) as { rides: BoatRide[] }).rides).toHaveLength(1),
  );
  await vi.waitFor(() =>
    expect(document.querySelector('#toast')).toHaveTextContent('No answer has come yet'),
  );
  await press('Speed boat');
  await press('Request speed boat');
  await seen('Finding your boat');
  // The phone never got the code of the slow boat, so finding it here means that it was read from
  // the town.
  await vi.waitFor(() => expect(otherRides().map(({ class: kind }) => kind)).toEqual(['slow']));
  const [slow] = otherRides();
  qzBack();
  expect(document.querySelector('#btGo'), 'back leads to the request for one more').toBeNull();
  openBoat();
  for (const text of ['Cancel ride', 'Tap again to cancel']) await press(text);
  await seen('Cancelled');
  openBoat();
  // With the speed boat cancelled nothing else is under way, so the sheet takes up the slow one.
  await seen(`Ride ${slow!.code}`);
});

test('who buys a Boat Pass hears when the money has come, and when it has not', async () => {
  const toast = (text: string) =>
    vi.waitFor(() => expect(document.getElementById('toast')).toHaveTextContent(text), 10_000);
  const buy = async (prompt: string): Promise<void> => {
    await town.set({ playing: { beat: 60_000, prompt } });
    btBuy('day');
    await press('Pay with M-Pesa');
    await toast('Practice prompt');
    // Moves the town on by one beat, in which the payment prompt gets the outcome chosen above.
    await town.wait(60_000);
  };
  await buy('paid');
  await toast('It holds KES 300');
  await buy('cancelled');
  await toast('Your Boat Pass is not paid. The request was cancelled on the phone. Nothing was charged.');
});

test('who has no number gives it when M-Pesa is chosen, and then goes on', async () => {
  clearAccount();
  signedIn(await town.as('new@zandrel.example'));
  openBoat('shela', 'matondoni');
  const before = BT.pay;
  // The last fold holds the ways to pay. It is tried again until it has been drawn, since before
  // that there is nothing to click.
  await vi.waitFor(() => [...document.querySelectorAll<HTMLElement>('.bt-answer summary')].at(-1)!.click());
  await press('M-Pesa');
  await page.getByLabelText('Phone', { exact: true }).fill('0712 345 678');
  // Who goes back now pays as the sheet says.
  expect(BT.pay).toBe(before);
  await press('Send the code');
  await press('Save');
  await seen('Request slow boat');
  await press('Request slow boat');
  await seen('Finding your boat');
  // The choice that waited for a number must have been taken up after it was saved, and be what
  // the request was sent with.
  expect(ownRide()!.pay).toBe('mpesa');
});

test('a ride that is over stays among the trips', async () => {
  // Completed on the phone only; the new booking must not push it out of the trips.
  await ride('completed');
  await press('Book another boat');
  await run(call('v42Trips', 1));
  await vi.waitFor(() => expect(document.body.innerText).toContain('Shela jetty → Matondoni'));
});

/** What waits so many milliseconds is begun by the test. */
function held(time: number): (() => void)[] {
  // Timers with exactly this delay land here in the order they were set. All others run as usual,
  // so the rest of the app goes on.
  const later: (() => void)[] = [];
  const real = window.setTimeout;
  vi.spyOn(window, 'setTimeout').mockImplementation(((work: () => void, ms: number) =>
    ms === time ? later.push(work) : real(work, ms)) as typeof setTimeout);
  return later;
}

test('the phone asks how far its own ride is while it is in the hand, not in the pocket', async () => {
  const later = held(4000);
  await ride('accepted');
  const { code } = ownRide()!;
  const hidden = vi.spyOn(document, 'hidden', 'get');
  const looks = async (pocket: boolean): Promise<number> => {
    hidden.mockReturnValue(pocket);
    // Each look sets a timer for the next one. Once the list has grown, this look is over and the
    // requests can be counted.
    const waiting = later.length;
    later.at(-1)!();
    await vi.waitFor(() => expect(later.length).toBeGreaterThan(waiting));
    return (await town.received()).filter(({ path }) => path === `boats/rides/${code}`).length;
  };
  // The counts add up over the whole test: none in the pocket, one in the hand, and still one back
  // in the pocket.
  expect([await looks(true), await looks(false), await looks(true)]).toEqual([0, 1, 1]);
  vi.restoreAllMocks();
});

test('a ride whose link is opened twice is not asked for twice as often', async () => {
  const wish = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = (await guest.ask('POST', 'boats/rides', wish)) as BoatRide;
  const later = held(8000);
  for (const opened of [1, 2]) {
    void btFollowRide(code);
    await vi.waitFor(() => expect(later).toHaveLength(opened));
  }
  // Runs over a copy, because timers that are set meanwhile are added to the same list.
  for (const again of later.slice()) again();
  await vi.waitFor(() => expect(later).toHaveLength(3));
  vi.restoreAllMocks();
  // One request for each opening and one from the two timers together: that of the first opening
  // has been replaced, so it neither asks nor sets another.
  expect((await town.received()).filter(({ path }) => path === `boats/rides/${code}`)).toHaveLength(3);
});

test('without signal the minutes until the boat comes go by, also on a phone that was opened anew', () => {
  const from = { name: 'Shela jetty' };
  const boat = { live: {} };
  // keepRide notes when the ride was read, and the minutes are counted down from then.
  keepRide({ code: 'ZR-1', status: 'accepted', eta_min: 5, from, to: from, boat } as BoatRide);
  const { now } = clock;
  const after = (minutes: number): string => {
    // Counted from the real time and not from the last change: 5 minutes less 3 leaves 2, and
    // after 20 the boat should have come, so the line says where to meet.
    clock.now = () => now() + minutes * 60_000;
    return told(ownRide()!).line!.text;
  };
  expect([0, 3, 20].map(after)).toEqual([
    'About 5 min to Shela jetty',
    'About 2 min to Shela jetty',
    'Meet at Shela jetty',
  ]);
  clock.now = now;
});

test('a boat that is booked stays on the phone, however many rides come after it', () => {
  const ride = (code: string, status: BoatRide['status']): BoatRide => ({ code, status }) as BoatRide;
  keepOther(ride('FLIGHT', 'accepted'));
  // Twice as many as the 30 that stay. The booked boat is the oldest of them, and only its being
  // open keeps it from being cut.
  for (let many = 0; many < 60; many++) keepOther(ride(`ZR-${many}`, 'cancelled'));
  expect(otherRides().map(({ code }) => code)).toContain('FLIGHT');
  // The cancelled ones must have been cut, or the check above would prove nothing.
  expect(otherRides().length).toBeLessThan(60);
  // Of whatever an older app has kept, the list still shows what it can.
  expect(withRides([]).map(({ code }) => code)).toContain('FLIGHT');
});
