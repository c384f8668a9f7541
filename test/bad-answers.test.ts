/*
 * Puts the app through refusals, lost answers and ended sessions, and checks that nothing typed is
 * lost, nothing counts twice and nothing of one person is left for the next. The town is told to
 * fail at a path, a button is pressed, the message is read from the toast or the open sheet, and
 * the town is mended before the next try. Many tests go on through the sign-in, which v34Done
 * finishes in place of the person, and then look whether the form or tool is there again. The
 * tests share one page, so sheets and mocks are cleared before each.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installBoats } from '../src/boats/install';
import { installCommunity } from '../src/community/install';
import { installConditions } from '../src/conditions/install';
import { xqPick, xRecent } from '../src/explore/search-screen/picked';
import { saveCart } from '../src/market/cart/cart';
import { lastPlace } from '../src/market/delivery/last-place';
import { keptGift } from '../src/market/gifts/gift-code';
import { installMarket } from '../src/market/install';
import { installMe } from '../src/me/install';
import { v34Done } from '../src/me/sign-in/signed-in';
import { keep } from '../src/places/card/saved';
import { V31 } from '../src/places/card/social';
import { hideEntry } from '../src/places/hidden/hidden';
import { installPlaces } from '../src/places/install';
import { keepArea, V9 } from '../src/places/pop/kept-areas';
import { V30 } from '../src/places/state';
import { signedIn } from '../src/server/account/account';
import { signInOver, tellSessionOver } from '../src/server/account/session-over';
import { installServer, startServer } from '../src/server/install';
import { api } from '../src/server/requests/api';
import { RequestFailure } from '../src/server/requests/failure';
import { sendForm } from '../src/server/requests/send-form';
import { SV } from '../src/server/state';
import { html } from '../src/shell/markup';
import { type Action, call, run } from '../src/shell/operations-table';
import { draw } from '../src/shell/page';
import { qzwPanel, removePanel } from '../src/shell/panel/panel';
import { closeSheet, openSheet } from '../src/shell/sheets/sheets';
import { S } from '../src/shell/state';
import { openWith, press } from './frame';
import { freshTown } from './town';

openWith(
  installServer,
  installPlaces,
  installMarket,
  installBoats,
  installCommunity,
  installConditions,
  installMe,
);

const GUEST = 'guest@zandrel.example';
/** What the screen says now: its messages and its sheets. */
const page = (): string =>
  [...document.querySelectorAll<HTMLElement>('#toast.on, #k26un.on, .sheet.on')]
    .map(({ innerText }) => innerText.replace(/\s+/g, ' '))
    .join(' ');
/**
 * A string has to be found somewhere in the text, a pattern has to match it; either is tried again
 * until the message has come.
 */
const reads = (text: string | RegExp) => vi.waitFor(() => expect(page()).toMatch(text));

/**
 * Looks only into sheets that are open, so an empty list means that the form has gone from view,
 * whether it was closed or covered by the sign-in.
 */
const fields = (): HTMLInputElement[] => [
  ...document.querySelectorAll<HTMLInputElement>('.sheet.on form :is(input, textarea)'),
];
const standsIn = (): string[] => fields().map(({ value }) => value);

/**
 * A value set by script fires no events, so input and change are sent by hand for whatever listens
 * to them. A name that is not in an open form makes this throw.
 */
function write(words: Record<string, string>): void {
  for (const [name, text] of Object.entries(words)) {
    const field = fields().find(one => one.name === name)!;
    field.value = text;
    for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  }
}

beforeEach(() => {
  // A test that was broken off has left its clock in place: the next try would put one upon the other, without end.
  vi.restoreAllMocks();
  closeSheet('sheet2');
  closeSheet();
  // The phone moves on between two taps.
  let latitude = -2.27;
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(found => {
    // The first call gives -2.269 and the next -2.268, so a form that sends the position has a
    // different body when it is sent again. It must still count as the same request.
    latitude += 0.001;
    found({ coords: { latitude, longitude: 40.9, accuracy: 9 } } as GeolocationPosition);
  });
});

/** Forms and buttons that write, with what is typed there, the button, and where it goes. */
test.each<[string, Action, Record<string, string>, string, string, RegExp?]>([
  [
    'an airport boat',
    call('airportOpen'),
    { flight: 'JM 8151' },
    'Book the boat',
    'airport',
    /Price KES [\d,]+/,
  ],
  [
    'a runner',
    call('v346Errand', 'Makaa Grill'),
    { drop_text: 'Blue door' },
    'Book the runner',
    'errands',
    /Book the runner · KES/,
  ],
  ['a report', call('v3Report'), { note: 'A sore leg' }, 'Send report', 'reports/field'],
  ['a profile', call('xProfileEdit'), { name: 'Amina Two' }, 'Save', 'me'],
])(
  '%s: every bad answer says what it is, keeps what was typed, and counts once',
  async (_, opens, words, button, path, price) => {
    const town = freshTown();
    signedIn(await town.as(GUEST));
    SV.on = true;
    await run(opens);
    await vi.waitFor(() => expect(fields().length).toBeGreaterThan(0));
    // The price has to be on the screen before the first tap, because without it the booking is
    // held back, as the test after this one shows.
    if (price) await reads(price);
    write(words);
    // Taken from the form after writing, so that fields which were filled in beforehand are
    // compared too.
    const typed = standsIn();
    const holds = (): void => {
      expect(standsIn()).toEqual(typed);
      expect(document.querySelector('.sheet.on .field-e')).toBeNull();
    };
    const badly = async (fault: object, says: string | RegExp): Promise<void> => {
      // Hides the messages of the try before, which could otherwise satisfy reads before the new
      // answer has come.
      for (const said of document.querySelectorAll('#toast, #k26un')) said.classList.remove('on');
      // The fault is set before the press and taken away only after the form was checked, so that
      // each try meets just its own.
      await town.fail({ path, ...fault });
      await press(button);
      await reads(says);
      holds();
      await town.mend();
    };

    await badly({ status: 500 }, /Out of order|in a moment|No answer has come yet/);
    await badly({ status: 401, error: 'Sign in first' }, 'You were signed out');
    await reads('Continue with email');
    // As whoever signs in by phone does.
    await v34Done(await town.as(GUEST), ['sheet2', 'sheet']);
    // The sign-in lay over the form in between; now the same values must stand in it again.
    holds();
    // Nobody waits longer than half a minute; here it is over as soon as the town has the request.
    const later = window.setTimeout.bind(window);
    // Only a timer of exactly 30,000 ms is changed: its work runs once town.met() resolves. The
    // others keep their delay.
    const hurries = vi
      .spyOn(window, 'setTimeout')
      .mockImplementation(((work: () => void, ms = 0) =>
        ms === 30_000 ? later(() => void town.met().then(work)) : later(work, ms)) as typeof setTimeout);
    await badly({ held: true }, 'No answer has come yet');
    hurries.mockRestore();
    // The request reaches the town and only the answer is lost. The app cannot know whether it
    // counted, so the next press has to repeat it under the same key.
    await badly({ drop: 'after' }, 'it counts only once');
    await press(button);
    await vi.waitFor(() => expect(fields()).toEqual([]));
    // Reads are left out, as a path like 'me' is also fetched with GET. Of the writes that were
    // accepted, the lost one and its repeat must share one key. With none accepted the set would
    // have size 0, and the test would fail as well.
    const came = (await town.received()).filter(
      one => one.path === path && one.method !== 'GET' && one.status === 200,
    );
    expect(new Set(came.map(({ key }) => key)).size).toBe(1);
  },
);

test('what costs money is not sent before its price was read', async () => {
  const town = freshTown();
  signedIn(await town.as(GUEST));
  SV.on = true;
  const booked = async () => (await town.received()).filter(one => one.path === 'airport');
  // Held before the screen opens, so that no price can be there at the first tap.
  await town.fail({ path: 'airport/quote', held: true });
  await run(call('airportOpen'));
  await press('Book the boat');
  await town.mend();
  await reads('Look at the price, then tap again');
  expect(await booked()).toEqual([]);
  await press('Book the boat');
  await reads('Boat asked for');
  expect(page()).toContain('in cash to the captain');
  // The path is compared whole, so requests to airport/quote are not counted as bookings.
  expect(await booked()).toHaveLength(1);
});

test('where no field is to blame, a refusal is said all the same', async () => {
  openSheet(html`<form><button>Next step</button></form>`);
  const form = document.querySelector<HTMLFormElement>('.sheet.on form')!;
  // No field here is called last4, so the message cannot be put beside one and has to be shown by
  // itself.
  await sendForm(form, 'last4', () => Promise.reject(new RequestFailure('refused', 'It has moved on', 409)));
  await reads('It has moved on');
});

test('a form on the upper sheet gives way to the sign-in, and is there again after it', async () => {
  const town = freshTown();
  SV.on = true;
  openSheet(html`<form><textarea name="note"></textarea><button>Send</button></form>`, 'sheet2');
  write({ note: 'A line to the captain' });
  // Nobody has signed in, so the town refuses this and the sign-in comes up.
  await sendForm(fields()[0]!.form!, 'note', () => api('POST', 'requests', {}));
  await reads('Continue with email');
  expect(fields()).toEqual([]);
  await v34Done(await town.as(GUEST));
  expect(standsIn()).toEqual(['A line to the captain']);
});

test('a sign-in that has ended is told on the way to the new one, also when that is loaded first', async () => {
  const town = freshTown();
  SV.on = true;
  signInOver();
  tellSessionOver();
  await reads('Continue with email');
  expect(page()).toContain('You were signed out');
  await v34Done(await town.as(GUEST));
});

test('the sign-in lies over a tool that fills the screen, which is there again after it', async () => {
  const town = freshTown();
  SV.on = true;
  const tool = qzwPanel(html`Size guides`, html``, removePanel);
  draw(tool, html`<form><textarea name="note"></textarea><button>Save</button></form>`);
  await sendForm(tool.querySelector('form')!, 'note', () => api('POST', 'requests', {}));
  // With visibilityProperty an element under visibility: hidden counts as unseen too. The same
  // element is asked before and after, so a tool drawn anew would not pass.
  const isSeen = (): boolean => tool.checkVisibility({ visibilityProperty: true });
  await press('Continue with email');
  expect(isSeen()).toBe(false);
  await v34Done(await town.as(GUEST));
  // Along with the tool, the page beneath it has to be inert again.
  expect([isSeen(), document.getElementById('frame')!.inert]).toEqual([true, true]);
  // The clearing before each test closes sheets only, so the panel has to be taken away here.
  removePanel();
});

test('what is open closes when somebody signs out on another page', async () => {
  await v34Done(await freshTown().as(GUEST));
  void startServer();
  openSheet(html`<p>Words of a chat</p>`);
  SV.token = '';
  // A browser sends this event to the other pages of an origin and not to the one that made the
  // change, so the test sends it by hand.
  dispatchEvent(new StorageEvent('storage', { key: 'qz-token' }));
  await vi.waitFor(() => expect(page()).not.toContain('Words of a chat'));
  expect(SV.user).toBeNull();
});

test.each([
  ['signing out', () => run(call('signOut'))],
  [
    'the end of a session',
    async (town: ReturnType<typeof freshTown>) => {
      await town.fail({ path: 'me/notes', status: 401 });
      // The failure is expected and dropped; what counts is that the 401 ends the session.
      await api('GET', 'me/notes').catch(() => {});
      await reads('You were signed out');
      await town.mend();
    },
  ],
])('after %s the next one finds nothing, and its person all that they had gathered', async (_, ends) => {
  const town = freshTown();
  // Makes new lists each time, so the copy kept in 'all' does not change when the cart or the sets
  // are emptied. Their order and number have to fit 'nothing'.
  const gathered = () => [
    V30.cart.map(({ id }) => id),
    [...S.saves],
    xRecent().map(({ n }) => n),
    [...V31.hide],
    Object.keys(V9.saved),
  ];
  // Kept apart from gathered: both must be empty for the next person, but the last check does not
  // ask for them back.
  const typedLately = () => [keptGift.get(), lastPlace.get()];
  const nothing = [[], [], [], [], []];
  await v34Done(await town.as(GUEST));
  SV.on = true;
  // Shows that the row before has left nothing behind, without which the later comparisons would
  // prove little.
  expect(gathered()).toEqual(nothing);
  V30.cart.push({ id: 'basket', qty: 1, date: '', note: '' });
  saveCart();
  keep('vendor', 'duka');
  hideEntry('item', 'basket');
  keepArea('shela', true);
  xqPick({ n: 'Doctor at your door', s: '', e: '📍' });
  keptGift.set('GIFTZNU1');
  lastPlace.set('Blue door');
  const all = gathered();

  await ends(town);
  await vi.waitFor(() => expect([gathered(), typedLately()]).toEqual([nothing, ['', '']]));
  await run(call('openAlerts'));
  expect(document.querySelector<HTMLElement>('#v38N')!.innerText).not.toContain('caught up');
  await press('Close');
  // Somebody else comes in between, so what the guest finds at the end must have been kept for
  // that person and not merely left on the phone.
  await v34Done(await town.as('captain@zandrel.example'));
  expect([gathered(), typedLately()]).toEqual([nothing, ['', '']]);
  await run(call('signOut'));
  await v34Done(await town.as(GUEST));
  expect(gathered()).toEqual(all);
});
