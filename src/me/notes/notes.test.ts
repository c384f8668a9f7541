/*
 * Tries the notifications as people meet them: notes of the phone and of the server in one list,
 * the panel, the strip for urgent calls, and the way back. Each test gets a new town and a first
 * read, but hooks, the clock, words and V38 belong to the whole file, so a test that changes them
 * puts them back. v38Load(true) stands for the next look at the server; what the panel says is
 * read from its visible text.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { townDay } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { around } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { addOperations, call, ready, run } from '../../shell/operations-table';
import { qzwPanel, removePanel } from '../../shell/panel/panel';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { setWords } from '../../shell/text/words';
import { installMe } from '../install';
import { pushAlert, startNotes, v38Load } from './notes';
import { V38 } from './state';

openWith(installServer, installMe);
startNotes();

let town: ReturnType<typeof freshTown>;
// The new town comes first, so that the start and the first read already speak to it and not to
// the one before.
beforeEach(async () => {
  town = freshTown();
  await svInit();
  await v38Load(true);
});

const { now } = clock;
/**
 * A panel that is not there reads as empty text, which is how the tests below tell that it is
 * closed.
 */
const panel = (): string => document.querySelector<HTMLElement>('#v38N')?.innerText ?? '';
const seen = (text: string): Promise<void> => vi.waitFor(() => expect(panel()).toContain(text));

test.each([
  ['✅ Prenotazione QZAB23CD4 — Fort Lane House', '/app/?order=QZAB23CD4', 'bookings'],
  ['🏴 Your boat has the treasure', '/app/?go=treasure', 'zandrel'],
  ['⏰ Booking with the captain', undefined, 'zandrel'],
])('“%s” becomes a note of this phone, which leads where its link says', (told, link, grp) => {
  pushAlert(told, link);
  // The title loses its first word, here the sign: '✅ Prenotazione …' is kept as 'Prenotazione …'.
  // The third case speaks of a booking but has no link to an order, and is expected under zandrel.
  expect(V38.notes[0]).toMatchObject({
    grp,
    title: told.replace(/^\S+ /, ''),
    link: link ?? '',
    is_read: false,
    local: 1,
  });
});

test('back closes the notifications before it leads through the questions under them', async () => {
  // The hook set below stays on qzBack for the rest of the file. This flag lets it pass every
  // press on once the test is over.
  let asks = true;
  const back = vi.fn((): 0 | 1 => 1);
  around('qzBack', 'day wizard', next => (asks ? back() : next()));
  await run(call('openAlerts'));
  await seen('Notifications');
  qzBack();
  // The first press may only close the panel. The hook that plays the questions must not have been
  // called yet; the second press reaches it.
  expect([panel(), back.mock.calls.length]).toEqual(['', 0]);
  qzBack();
  expect(back).toHaveBeenCalledOnce();
  asks = false;
});

test('the same note within a minute is one, and every change is counted at once', () => {
  pushAlert('Reminder set');
  pushAlert('Reminder set');
  expect([V38.total, S.alerts]).toEqual([1, [{ t: 'Reminder set', read: false }]]);
  // 61 seconds on, just past the minute in which the same words count as one note.
  clock.now = () => now() + 61_000;
  pushAlert('Reminder set');
  // Put back before the last check, so that a failure there does not leave later tests a minute
  // ahead.
  clock.now = now;
  expect(V38.total).toBe(2);
});

test('one booking has one note: the last of this phone, and instead of it that of the server', async () => {
  const titles = (): string[] => V38.notes.map(({ title }) => title);
  pushAlert('⏳ Request QZAB23CD4 — Fort Lane House', '/app/?order=QZAB23CD4');
  pushAlert('✅ Booking QZAB23CD4 — Fort Lane House', '/app/?order=QZAB23CD4');
  // Both notes carry the same order in their link, so the later one takes the place of the request
  // instead of standing beside it.
  expect(titles()).toEqual(['Booking QZAB23CD4 — Fort Lane House']);
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  const note = { id: 7, grp: 'bookings', title: 'Your booking is confirmed', body: '', is_read: false };
  // The server writes its link without '/app/', and its title does not name the order. Still it is
  // the same booking, known by the order in the link.
  await town.set({
    notes: [{ ...note, person: guest.user.id, link: '?order=QZAB23CD4', created_at: '2026-12-25 10:00' }],
  });
  await v38Load(true);
  // Other notes may be in the list; only those that could be about this booking are compared.
  expect(titles().filter(title => /QZAB|confirmed/.test(title))).toEqual(['Your booking is confirmed']);
});

test('notes that are known are not sent again, and stay', async () => {
  const captain = await town.as('captain@zandrel.example');
  signedIn(captain);
  await v38Load(true);
  const { server } = V38;
  // Without a note to begin with, the last comparison would hold for two empty lists and prove
  // nothing.
  expect(server.length).toBeGreaterThan(0);
  const { mark } = (await captain.ask('GET', 'me/notes')) as { mark: string };
  // Asked with the mark it gave, the server answers with the mark alone. The page must take that
  // as nothing new, not as an empty list.
  expect(await captain.ask('GET', `me/notes?mark=${mark}`)).toEqual({ mark });
  await v38Load(true);
  expect((await town.received()).map(({ path }) => path)).toContain(`me/notes?mark=${mark}`);
  expect(V38.server).toEqual(server);
});

test('the newest notes come first, with all that count, and older ones as somebody scrolls', async () => {
  const guest = await town.as('guest@zandrel.example');
  const note = { person: guest.user.id, grp: 'zandrel', body: '', link: '', created_at: '2026-01-01 10:00' };
  // Made so that the older ones matter: of News 0 to News 129 only News 5 is unread, and only News
  // 3 belongs to the bookings. Both are far from the newest.
  const notes = Array.from({ length: 130 }, (_, at) => ({
    ...note,
    id: at + 1,
    title: `News ${at}.`,
    is_read: at !== 5,
    ...(at === 3 && { grp: 'bookings' }),
  }));
  await town.set({ notes });
  signedIn(guest);
  await v38Load(true);
  // One unread note is counted although it is old, and 52 of the 130 are held before anybody
  // scrolls.
  expect([V38.total, V38.notes.length]).toEqual([1, 52]);
  await run(call('openAlerts'));
  await seen('Bookings');
  expect(panel()).not.toContain('News 0.');
  // Scrolls again at each try, because older notes put a new last element at the end of the list.
  await vi.waitFor(() => {
    document.querySelector('#v38L')!.lastElementChild!.scrollIntoView();
    expect(panel()).toContain('News 0.');
  });
  expect(V38.notes).toHaveLength(130);
  await press('Close');
  await v38Load(true);
  // After the panel is closed, the next read goes back to the short list instead of keeping all
  // 130.
  expect(V38.notes).toHaveLength(52);
});

test('a note is read in the language of the app, and the name of a listing as it is', async () => {
  // The name fits the pattern 'Airport boat to {1}' set below, so translating the body blindly
  // would give 'Barca per Shela'. As the name of a listing it must stay, while the reason after it
  // is translated.
  const name = 'Airport boat to Shela';
  DB.items = [{ name } as CatalogueItem];
  setWords({ 'Airport boat to {1}': 'Barca per {1}', 'Too windy': 'Troppo vento' });
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  const note = { id: 7, person: guest.user.id, grp: 'bookings', title: 'Money sent back', is_read: false };
  await town.set({
    notes: [{ ...note, body: `${name} · Too windy`, link: '', created_at: '2026-12-25 10:00' }],
  });
  await run(call('openAlerts'));
  await seen(`${name} · Troppo vento`);
  qzBack();
  // Words and catalogue are shared by the whole file, so both are emptied again for the tests that
  // follow.
  setWords();
  DB.items = [];
});

test('of what is over by now a note says only what it was about, and what holds instead', async () => {
  const guest = await town.as('guest@zandrel.example');
  signedIn(guest);
  const note = {
    id: 7,
    person: guest.user.id,
    grp: 'bookings',
    title: 'Your boat is booked',
    is_read: false,
  };
  // Of these three parts only the first, the way, is expected to remain. The captain and the
  // number are of no use once the ride is cancelled.
  const body = 'Shela → Airport · Captain Omar · +254700000302';
  await town.set({
    notes: [{ ...note, body, since: 'Ride cancelled', link: '', created_at: '2026-12-25 10:00' }],
  });
  await run(call('openAlerts'));
  await seen('Shela → Airport\nSince then: Ride cancelled');
  // The note is unread, and yet it is not counted, as what it told no longer holds.
  expect([panel().includes('+254'), V38.total]).toEqual([false, 0]);
  qzBack();
});

test('without signal the notes stay, and nothing says that there are none', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  await town.fail({ path: 'me/notes', status: 500 });
  await run(call('openAlerts'));
  // Read at once, before the request can have failed: an open question is not yet a missing
  // signal.
  expect(panel()).not.toContain('No signal');
  await seen('No signal');
  expect(panel()).not.toContain('caught up');
  await town.mend();
  await v38Load(true);
  await seen('Fort Lane House has free nights');
  await town.fail({ path: 'me/notes', status: 500 });
  await v38Load(true);
  // A failed read after a good one leaves the notes on the screen as they were.
  expect(panel()).toContain('Fort Lane House has free nights');
  // Back answers 1 because it had a panel to close.
  expect([qzBack(), panel()]).toEqual([1, '']);
});

test('a new message says so once', async () => {
  const captain = await town.as('captain@zandrel.example');
  const [chat] = (await captain.ask('GET', 'chats')) as { id: number }[];
  signedIn(await town.as('guest@zandrel.example'));
  const strip = document.querySelector('#toast')!;
  // Two messages in one chat with no reading between them: the first is told, the second only
  // takes its place in the note.
  for (const [body, told] of [
    ['The tide is early', 'New message'],
    ['Come at four', ''],
  ]) {
    await captain.ask('POST', `chats/${chat!.id}`, { body });
    // Emptied before each read, so that a text found afterwards comes from this read.
    strip.textContent = '';
    await v38Load(true);
    expect(strip.textContent).toContain(told);
    // One note for the messages, with the newest body, and not one for each message.
    expect(V38.notes.filter(({ grp }) => grp === 'messages').map(note => note.body)).toEqual([body]);
  }
  // Each text contains the empty one, so the check in the loop says nothing about the second
  // message. That it made no sound is proved here.
  expect(strip.textContent).toBe('');
});

test('whoever is asked hears it once on any screen, and a tap opens the answer', async () => {
  const guest = await town.as('guest@zandrel.example');
  await town.set({ playing: { host: 'silent' } });
  const workers = (await guest.ask('GET', 'hire/workers?service=babysitter')) as {
    id: number;
    name: string;
  }[];
  const { id: worker_id } = workers.find(({ name }) => name === 'Mwanaidi Bakari')!;
  const when = { date_from: townDay(1), days: 1, hours: '20:00', people: 2, place: 'Blue door' };
  await guest.ask('POST', 'hire', {
    service: 'babysitter',
    worker_id,
    phone: '0712345678',
    rate_id: 1,
    ...when,
  });
  signedIn(await town.as('nanny@zandrel.example'));
  await v38Load(true);
  const said = () => document.querySelector<HTMLElement>('#wanted');
  await vi.waitFor(() => expect(said()?.innerText).toContain('Somebody asks for you'));
  // What it opens does not lie under the panel in which they work just now.
  qzwPanel(html`Fleet`, html``, removePanel);
  // The tap has to clear the panel opened just before as well as lead to the answer.
  said()!.querySelector('button')!.click();
  expect(document.querySelector('#qzw')).toBeNull();
  // Opening the answer also counts as having read the note, so the strip goes and the count falls
  // to 0.
  await vi.waitFor(() => expect([said(), V38.total]).toEqual([null, 0]));
  await v38Load(true);
  // Another look at the server must not bring back what has been opened.
  expect(said()).toBeNull();
});

test('a call for help stands above everything until somebody has answered, and its caller reads who', async () => {
  const guest = await town.as('guest@zandrel.example');
  const wish = { from: 'shela', to: 'matondoni', class: 'slow', kind: 'private', seats: 1, pay: 'cash' };
  const { code } = (await guest.ask('POST', 'boats/rides', wish)) as { code: string };
  await guest.ask('POST', `boats/rides/${code}/sos`, {});
  const strip = (): string => document.querySelector<HTMLElement>('#urgent')?.innerText ?? '';
  const comes = (text: string): Promise<void> => vi.waitFor(() => expect(strip()).toContain(text));
  signedIn(await town.as('agent@zandrel.example'));
  await v38Load(true);
  await comes('SOS on the water');
  // The place is sent after the call itself. The strip that already stands has to take it up with
  // the next read.
  await guest.ask('POST', `boats/rides/${code}/sos/place`, { lat: -2.28, lng: 40.9 });
  await v38Load(true);
  await comes('-2.28, 40.9');
  // To have read it is no answer.
  await run(call('openAlerts'));
  // Marks the notes as read in the list. The strip must outlast this, because it waits for an
  // answer and not for a reader.
  await press('Mark all as read');
  await press('Close');
  await comes('SOS on the water');
  await press('I answer this call');
  // It may have come under the finger: the way back stands there, and later in the list.
  await comes('I can’t come after all');
  // OK puts the strip away once the call is answered; the way to take the answer back is then
  // looked for in the list.
  await press('OK');
  await vi.waitFor(() => expect(strip()).toBe(''));
  await run(call('openAlerts'));
  await seen('I can’t come after all');
  await press('Close');
  // The same phone now belongs to the one who called, whose strip tells of the answer and goes
  // with OK.
  signedIn(guest);
  await v38Load(true);
  await comes('has answered your call for help');
  await press('OK');
  await vi.waitFor(() => expect(strip()).toBe(''));
});

test('a server that leaves no note for a message, and only counts it, is heard too', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  // The real fetch is kept before the spy covers it. Only the count of unread chats is made up, as
  // 2; all other requests go on to the town.
  const { fetch } = window;
  const counts = vi
    .spyOn(window, 'fetch')
    .mockImplementation((url, init) =>
      String(url).endsWith('chats/unread') ? Promise.resolve(Response.json({ n: 2 })) : fetch(url, init),
    );
  // Looks twice with the same count: the first gives a note, and an unchanged 2 must not give a
  // second one.
  for (let look = 0; look < 2; look++) await v38Load(true);
  expect(V38.notes.filter(({ title }) => title === 'New message')).toHaveLength(1);
  // Gives the page its own fetch back, without which the later tests would go on hearing of two
  // unread messages.
  counts.mockRestore();
});

test('the next person on this phone sees nothing of the one before', async () => {
  signedIn(await town.as('guest@zandrel.example'));
  await v38Load(true);
  pushAlert('✅ Booking QZAB23CD4 — Fort Lane House');
  // The note pushed here and one more. The second shows that signing out must clear more than what
  // this phone has added itself.
  expect(V38.total).toBe(2);
  await run(call('signOut'));
  // Person, notes and the shell's own list of alerts are emptied together; a list left over would
  // show the next person somebody else's notes.
  await vi.waitFor(() => expect([SV.user, V38.notes, S.alerts]).toEqual([null, [], []]));
  await run(call('openAlerts'));
  await seen('Sign in');
  await press('Close');
});

test('back from what a note tells of leads to the notes, unless somebody has gone on', async () => {
  // Puts a plain sheet in the place of the phrases, the operation to which 'go=phrases' leads, so
  // the test needs nothing but a sheet that opens.
  addOperations({ words: ready({ v330Phrases: () => openSheet(html`<h2>Karibu</h2>`) }) });
  pushAlert('💬 Five words', '/app/?go=phrases');
  const follow = async (): Promise<void> => {
    await run(call('openAlerts'));
    await press('Five words');
    // Waits for both: the sheet is open, and the panel from which it was opened has gone.
    await vi.waitFor(() => expect([isOpen('sheet'), panel()]).toEqual([true, '']));
  };
  await follow();
  qzBack();
  // One press closes the sheet and brings the notes back.
  expect([isOpen('sheet'), panel()]).toEqual([false, expect.stringContaining('Five words')]);
  await press('Close');
  await follow();
  closeSheet();
  // A tap elsewhere after closing the sheet counts as going on. From then on back belongs to what
  // is opened next, and must not lead to the notes.
  document.body.click();
  await run(call('openAccount', 'in'));
  qzBack();
  expect(panel()).toBe('');
});
