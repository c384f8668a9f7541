/*
 * Checks what later events make of notes that were left before. The first test calls noteTo and
 * sinceThen directly on a bare town; the others send requests to a fresh town as a guest, captains
 * or an agent, and read each bell through `read`. They compare `since`, the link and the read
 * mark, which come partly from what overtaken stored on the note and partly from what is worked
 * out at reading. The order of the requests matters, as each one changes what the notes before it
 * say.
 */
import { expect, test } from 'vitest';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { noteTo } from './notes';
import { type Lasting, sinceThen } from './since';

/** Notes about one boat, and what becomes of them once its guest reads that it comes at another hour, or not at all. */
test.each<[string, Lasting & { grp?: 'business' }, moved: string | undefined, off: string | undefined]>([
  ['how it stood', { about: 'BT1', holds: 'now' }, 'Moved', 'Off'],
  ['a question that is still open', { about: 'BT1', asks: 'had BT1' }, undefined, 'Off'],
  ['money', { about: 'BT1' }, undefined, 'Off'],
  ['another boat', { about: 'BT2', holds: 'now' }, undefined, undefined],
  ['its work', { about: 'BT1', holds: 'now', grp: 'business' }, undefined, undefined],
])('a note about %s', (_, lasts, ...since) => {
  const later = [['Moved', 'now'] as const, ['Off', 'over'] as const];
  const become = later.map(([title, holds]) => {
    // knowWaiting was never called for this town, so no set of waiting keys is known and `asks`
    // alone yields no `since`: only what overtaken writes can show up here.
    const town = { lastId: 0 } as Town;
    const note = { grp: 'bookings', body: '', link: '', about: 'BT1' } as const;
    // `lasts` is spread last, so that a case can put another `about` or `grp` in the place of the
    // usual ones.
    noteTo(town, { id: 1 }, { ...note, title: 'Earlier', ...lasts });
    noteTo(town, { id: 1 }, { ...note, title, holds });
    // Notes are pushed in order, so the first is the earlier one. noteTo runs overtaken before it
    // pushes, which is why a new note never marks itself.
    return sinceThen(town, town.notes![0]!);
  });
  expect(become).toEqual(since);
});

const HOUR = 3_600_000;
/**
 * The same words as the constant in since.ts, which is not exported: whoever changes one has to
 * change the other.
 */
const OVER = 'Nobody waits for this any more';

/** What each of them reads in their bell of something, the newest first: its title, and what has become of it. */
async function read() {
  const { ask, signIn } = freshTown('later');
  await ask('POST test/town', { playing: { host: 'silent', captains: 'silent', mode: 'mock' }, rides: [] });
  const as = async (name: string) => {
    const who = await signIn(`${name}@zandrel.example`);
    const own = async <T>(road: string, body?: object) => (await ask<T>(road, body, who)).body;
    // Notes are picked by words in their body, so a later note that tells of the same thing in
    // other words is not in the list.
    const notes = async (what: string) =>
      (await own<{ notes: ServerNote[] }>('GET api/me/notes')).notes.filter(({ body }) =>
        body.includes(what),
      );
    const told = async (what: string) => (await notes(what)).map(({ title, since }) => [title, since]);
    return { own, notes, told };
  };
  return { ask, as, wait: (ms: number) => ask('POST test/wait', { ms }) };
}

const TO_AIRPORT = {
  ...{ direction: 'depart', jetty: 'shela', people: 2, bags: 2, kind: 'private', class: 'slow' },
  ...{ sign: '', pay: 'cash', phone: '', flight: 'JM 8151' },
};
/**
 * It has to match the way as it is written in the body of the notes, arrow included.
 */
const WAY = 'Shela jetty → Manda airport jetty';

test('a boat that was taken and given back: its guest reads one captain, and the others whether it is still wanted', async () => {
  const { ask, as } = await read();
  const [guest, captain, other] = [await as('guest'), await as('bakari'), await as('hamisi')];
  const { boats, people } = (await ask<Town>('GET test/town')).body;
  const free = boats.filter(one => one.class === 'slow' && one.status === 'live' && !one.owner);
  const [own, second] = ['bakari', 'hamisi'].map((name, i) => {
    const { id: owner } = people.find(({ email }) => email === `${name}@zandrel.example`)!;
    // Object.assign changes the boats inside `boats` itself; that is why the whole list is sent
    // back afterwards.
    return Object.assign(free[i]!, { owner, captain_phone: '' }).id;
  });
  await ask('POST test/town', { boats });
  const wish = { ...TO_AIRPORT, at: `${townDay(2)} 12:30` };
  const { ride } = await guest.own<{ ride: BoatRide }>('POST api/airport', wish);
  const says = (who: typeof captain, what: string, boat = own) =>
    who.own(`POST api/boats/rides/${ride.code}/${what}`, { boat });

  await says(captain, 'accept');
  // This text is worked out at reading, when the key in `asks` is no longer waited for; it is not
  // stored on the note.
  expect(await other.told(WAY)).toEqual([['A boat is wanted', OVER]]);
  await says(captain, 'giveback');
  // The same note is open again without anybody having touched it, because the ride is waited for
  // once more.
  expect(await other.told(WAY)).toEqual([['A boat is wanted', undefined]]);
  // Whoever gave the ride back has a stored `since`, and sinceThen takes that before it looks at
  // who is waiting.
  expect(await captain.told(WAY)).toEqual([['A boat is wanted', 'This request is off: you need not go']]);
  await says(other, 'accept', second);
  const booked = 'Your boat is booked';
  // Newest first. overtaken writes over an earlier `since`, so the oldest note points to the
  // latest word, the second booking, and not to the captain's refusal between them.
  expect(await guest.told(WAY)).toEqual([
    [booked, undefined],
    ['Your captain cannot come', booked],
    [booked, booked],
  ]);
  await guest.own(`POST api/boats/rides/${ride.code}/cancel`, {});
  // The Set folds equal values together: one value left means that every note about this way, the
  // newest booking too, says that the ride is cancelled.
  expect(new Set((await guest.notes(WAY)).map(({ since }) => since))).toEqual(new Set(['Ride cancelled']));
});

test('nobody calls a guest whose answer has come, and whoever has paid is not asked to pay', async () => {
  const { ask, as, wait } = await read();
  const [guest, captain, agent] = [await as('guest'), await as('captain'), await as('agent')];
  const title = 'Sunset dhow sail from Shela';
  const item_id = (await ask<{ id: number }>('POST test/item', { title, book_type: 'request' })).body.id;
  const phone = '0712345678';
  const wish = { item_id, qty: 2, date_for: townDay(5), time: '16:30', phone };
  const { code } = (await guest.own<OrderAnswer>('POST api/orders', wish)).order;
  await wait(4 * HOUR);
  const [waits] = await agent.notes(title);
  expect(waits).toMatchObject({ link: expect.stringContaining('desk=cases'), is_read: false });
  await captain.own(`POST api/orders/${code}/status`, { status: 'awaiting_payment' });
  // asOfNow makes the note read and points it to the whole list only in the answer; the stored
  // note keeps its own link and read mark.
  expect(await agent.notes(title)).toMatchObject([{ since: OVER, link: '?go=waits', is_read: true }]);
  await guest.own(`POST api/orders/${code}/pay`, { phone });
  await wait(HOUR);
  // The newest note, the confirmation, still holds; the one before it carries the title of the
  // confirmation, so it no longer asks for money.
  expect((await guest.told(title)).map(([, since]) => since)).toEqual([
    undefined,
    'Your booking is confirmed',
  ]);
});

test('a flight that was late is on time again: an older word of it moves no boat', async () => {
  const { as } = await read();
  const [guest, agent] = [await as('guest'), await as('agent')];
  const wish = { ...TO_AIRPORT, at: `${townDay(2)} 12:30` };
  const { ride } = await guest.own<{ ride: BoatRide }>('POST api/airport', wish);
  const late = async (delay: number) => {
    // The flight is reported by its number alone, while the ride was booked with "JM 8151"; the
    // two still have to find each other.
    await agent.own('POST api/team/flights/notes', { day: townDay(2), flight: '8151', delay });
    return (await guest.own<BoatRide>(`GET api/boats/rides/${ride.code}`)).flight_late;
  };
  // The awaits in the list run from left to right, so each delay is reported only after the one
  // before it was read back.
  expect([await late(30), await late(90), await late(0)]).toEqual([30, 90, 0]);
  const notes = await guest.notes('boat');
  const link = `?ride=${ride.code}&late=0`;
  // All three open the last word: overtaken copies the new link onto the older notes, so those of
  // 30 and 90 minutes lead to `late=0` as well.
  expect(notes.filter(({ title }) => title.includes('8151')).map(note => note.link)).toEqual([
    link,
    link,
    link,
  ]);
});
