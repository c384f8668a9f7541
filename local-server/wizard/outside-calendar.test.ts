/*
 * Checks how calendars of other sites close days of a listing, both through the server's routes
 * and by calling busyIn directly on calendar text. Small builders make that text, and the town's
 * calendars record serves it in place of the network. Each test that needs a server starts its own
 * fresh town, so nothing carries over between them. Steps within a test depend on their order,
 * because the hourly reading and the three hours of patience are reached by moving time on with
 * test/wait.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../src/market/types';
import type { NotesAnswer, ServerNote } from '../../src/me/types';
import type { ServerItem } from '../../src/places/types';
import { add, daysBetween, townDay } from '../../src/shell/calendar/dates';
import type { ListingDraft, OutsideCalendar } from '../../src/wizard/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';
import { busyIn } from './ical';

const compact = (day: string): string => day.replaceAll('-', '');
/**
 * Start and end bring their own separator, ":" or ";VALUE=DATE:", so one builder makes both forms.
 * The summary is folded on purpose: a line that begins with a space continues the one before it,
 * and the reader has to cope with that.
 */
const event = (start: string, end: string, more = ''): string =>
  `BEGIN:VEVENT\r\nDTSTART${start}\r\nDTEND${end}\r\n${more}SUMMARY:Taken by some\r\n body\r\nEND:VEVENT\r\n`;
const calendar = (...events: string[]): string => `BEGIN:VCALENDAR\r\n${events.join('')}END:VCALENDAR\r\n`;

const LINK = 'https://letting.example/cal.ics';
/**
 * Counted from today, so that the periods lie ahead whenever the tests run.
 */
const [soon, later] = [townDay(5), townDay(8)];

/**
 * Signs in an owner with a new draft villa. sync saves a link as that owner and returns what the
 * route answers after its first reading.
 */
async function listing() {
  const { base, ask, signIn } = freshTown();
  const headers = await signIn('captain@zandrel.example');
  const { body } = await ask<ListingDraft>('POST api/wiz/items', { kind: 'stay.villa' }, headers);
  const road = `api/provider/items/${body.id}/calendar`;
  const sync = async (import_url: string) => ask<OutsideCalendar>(`POST ${road}`, { import_url }, headers);
  return { base, ask, signIn, headers, road, sync };
}

test('the periods of another site’s calendar are read, again every hour, and forgotten with its link', async () => {
  const { ask, headers, road, sync } = await listing();
  const days = event(`;VALUE=DATE:${compact(soon)}`, `;VALUE=DATE:${compact(later)}`);
  // Late evening in UTC is already the next day in the town, so this one hour takes the day after
  // "later".
  const hours = event(`:${compact(later)}T220000Z`, `:${compact(later)}T230000Z`);
  const gone = event(`:${compact(soon)}`, `:${compact(later)}`, 'STATUS:CANCELLED\r\n');
  // The later event stands first and the cancelled one last: the answer must come sorted by day
  // and without the cancelled one.
  await ask('POST test/town', { calendars: { [LINK]: calendar(hours, days, gone) } });
  const next = add(later, 1);
  // The record knows the https address only, so this also shows that webcal: is rewritten before
  // the calendar is looked up.
  expect((await sync(LINK.replace('https', 'webcal'))).body.busy).toEqual([
    [soon, later],
    [next, add(next, 1)],
  ]);

  await ask('POST test/town', { calendars: { [LINK]: calendar(days) } });
  const busy = async () => (await ask<OutsideCalendar>(`GET ${road}`, undefined, headers)).body.busy;
  // Less than an hour has passed, so the two periods of the first reading still stand.
  expect(await busy()).toHaveLength(2);
  // A little more than the hour after which a calendar is read again.
  await ask('POST test/wait', { ms: 3_700_000 });
  expect(await busy()).toHaveLength(1);
  expect((await sync('')).body).toMatchObject({ import_url: null, busy: [] });
});

/**
 * The first event begins on Friday 4 January 2030 and ends before the 6th, so each repetition
 * takes two days.
 */
const repeated = (rule: string, more = ''): string =>
  calendar(event(';VALUE=DATE:20300104', ';VALUE=DATE:20300106', `UID:1\r\nRRULE:${rule}\r\n${more}`));

// Some rows hold a rule of their own. The excluded 14 January still uses up one of COUNT=3, so
// nothing follows the 24th. UNTIL includes its own day, 1 February. The first event counts even
// where the rule doesn't fit it, as with the last Sundays. The yearly row shows 01-04 twice
// because the year is cut off.
test.each([
  ['FREQ=WEEKLY;COUNT=3', '', '01-04 01-11 01-18'],
  ['FREQ=WEEKLY;INTERVAL=2;BYDAY=MO,FR;UNTIL=20300201', '', '01-04 01-14 01-18 01-28 02-01'],
  ['FREQ=DAILY;INTERVAL=10;COUNT=3', 'EXDATE;VALUE=DATE:20300114\r\n', '01-04 01-24'],
  ['FREQ=MONTHLY;COUNT=3', '', '01-04 02-04 03-04'],
  ['FREQ=MONTHLY;BYDAY=1FR;COUNT=3', '', '01-04 02-01 03-01'],
  ['FREQ=MONTHLY;BYDAY=-1SU;UNTIL=20300301', '', '01-04 01-27 02-24'],
  ['FREQ=YEARLY;COUNT=2', '', '01-04 01-04'],
])('an event that repeats by %s %s takes the days from %s on', async (rule, more, begins) => {
  const busy = await busyIn(repeated(rule, more), '2030-01-01');
  expect(busy.map(([from]) => from.slice(5)).join(' ')).toBe(begins);
  expect(busy.map(([from, to]) => daysBetween(from, to))).toEqual(busy.map(() => 2));
});

test('one of several events that was moved takes its new days and not the old ones', async () => {
  // The shared UID and the RECURRENCE-ID name the repetition of 11 January, which moves to the
  // 13th and shrinks to one day; the one of the 4th stays as it was.
  const moved = event(
    ';VALUE=DATE:20300113',
    ';VALUE=DATE:20300114',
    'UID:1\r\nRECURRENCE-ID;VALUE=DATE:20300111\r\n',
  );
  const text = repeated('FREQ=WEEKLY;COUNT=2').replace('END:VCALENDAR', `${moved}END:VCALENDAR`);
  expect(await busyIn(text, '2030-01-01')).toEqual([
    ['2030-01-04', '2030-01-06'],
    ['2030-01-13', '2030-01-14'],
  ]);
});

// Besides plain addresses there are a shortened loopback address and a private IPv4 address
// written as IPv6. The link is still saved: the answer carries an error beside it instead of a
// refusal.
test.each([
  'http://localhost:4173/ical/1.ics',
  'http://127.1/cal.ics',
  'http://[::ffff:10.0.0.1]/cal.ics',
  'http://192.168.1.1/cal.ics',
])('nothing is fetched from the machine’s own network: %s', async address => {
  const { sync } = await listing();
  expect((await sync(address)).body).toMatchObject({
    import_url: address,
    error: 'This address cannot be reached',
  });
});

test('only its owners see and change the calendars of a listing', async () => {
  const { ask, signIn, road, sync } = await listing();
  const guest = await signIn('guest@zandrel.example');
  expect((await ask(`GET ${road}`, undefined, guest)).status).toBe(404);
  // Only http and https links fit once webcal: is rewritten, so this one is refused before
  // anything of the listing changes.
  expect((await sync('file:///etc/passwd')).status).toBe(400);
});

test('while the calendar of another site cannot be read, its nights stay closed, its host hears of it, and guests ask first', async () => {
  const { ask, signIn } = freshTown();
  const [host, guest] = await Promise.all(
    ['captain', 'guest'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { items, businesses, people } = (await ask<Town>('GET test/town?items&businesses&people')).body;
  const captain = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  const house = items.find(({ cat, book_type }) => cat === 'stay' && book_type === 'instant')!;
  for (const one of businesses) if (one.id === house.business) one.owners = [captain];
  const calendars = { [LINK]: calendar(event(`:${compact(soon)}`, `:${compact(later)}`)) };
  await ask('POST test/town', { businesses, calendars, playing: { mode: 'mock', host: 'silent' } });
  const road = `api/provider/items/${house.id}/calendar`;
  // This reading succeeds, and the three hours of patience count from it.
  expect((await ask<OutsideCalendar>(`POST ${road}`, { import_url: LINK }, host)).body.error).toBeNull();
  const wait = (hours: number) => ask('POST test/wait', { ms: hours * 3_600_000 });
  const booked = async () => (await ask<ServerItem>(`GET api/items/${house.id}`)).body.book_type;

  await ask('POST test/town', { calendars: { [LINK]: 'This page has moved' } });
  // After two hours the last good reading is still recent enough; after four it is older than
  // three hours, and the listing goes over to requests.
  for (const hours of [2, 2]) await wait(hours);
  expect(await booked()).toBe('request');
  await wait(1);
  const { notes } = (await ask<NotesAnswer & { notes: ServerNote[] }>('GET api/me/notes', undefined, host))
    .body;
  expect(notes).toContainEqual(
    expect.objectContaining({ link: expect.stringContaining(`?listing=${house.id}`) }),
  );
  const book = (date_for: string) =>
    ask<{ order: Order }>(
      'POST api/orders',
      { item_id: house.id, qty: 1, date_for, phone: '0712345678' },
      guest,
    );
  // A failed reading leaves the known periods in place, so a day within them is still refused,
  // while a free day further on becomes a request.
  expect((await book(soon)).status).toBe(409);
  expect((await book(townDay(20))).body.order.status).toBe('requested');
  // The same link, saved once more, opens nothing either.
  expect((await ask<OutsideCalendar>(`POST ${road}`, { import_url: LINK }, host)).body.busy).toEqual([
    [soon, later],
  ]);

  await ask('POST test/town', { calendars });
  // Longer than an hour, so the calendar is read again; one good reading ends the stop, and guests
  // book at once as before.
  await wait(2);
  expect(await booked()).toBe('instant');
});

test('where nobody of a house has an account, the team reads that its calendar has stopped, and whom to call', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  const house = items.find(({ cat, status }) => cat === 'stay' && status === 'live')!;
  const at = Date.now();
  // Puts the stopped state in place directly. With "read" set to now, no new reading falls due
  // during the short wait below, which could otherwise change it.
  house.more = { outside: { url: LINK, busy: [], read: at, stopped: at } };
  for (const one of businesses)
    if (one.id === house.business) Object.assign(one, { name: 'Dune', owners: [] });
  await ask('POST test/town', { items, businesses });
  await ask('POST test/wait', { ms: 1000 });
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, agent)).body;
  expect(notes.map(({ body }) => body)).toContainEqual(
    expect.stringContaining(`${house.title} · Pass it on to Dune · +`),
  );
});
