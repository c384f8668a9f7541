/*
 * These tests drive the hire server from the outside: they sign people in, send requests through
 * `ask`, and check the statuses, lists and notes that come back. Most of them start with `town`,
 * which makes a fresh town and returns short helpers bound to a guest, a nanny, an agent and a
 * captain. A request usually goes through `hire`, then a `reply` by whoever is asked, then `book`
 * by the guest, and the later steps depend on that order. Time moves on through `POST test/wait`,
 * and the town's stored lists are changed through `POST test/town`.
 */
import { expect, test } from 'vitest';
import type { HireAsks, HireServices, HireWorker, MyHireRequest } from '../../src/hire/types';
import type { OwnJob } from '../../src/hire/work/shift-types';
import type { CallOut } from '../../src/hire/work/types';
import type { Timeline } from '../../src/me/trips/types';
import type { ServerNote } from '../../src/me/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

/**
 * Milliseconds handed to `test/wait`. Two beats are enough for the office to find a cook, and nine
 * (36 seconds) are used to show that nothing more happens.
 */
const BEAT = 4000;

/**
 * `host` sets how the town's played people behave: with 'accepts' they answer by themselves, with
 * 'declines' they refuse, and with 'silent' nobody answers unless the test does. Tests that send
 * replies by hand mostly take 'silent', so that no automatic answer gets in between.
 */
async function town(host = 'accepts') {
  const { ask, signIn } = freshTown('hire');
  await ask('POST test/town', { playing: { host }, hires: [] });
  // The names on the left follow the order of the list below, so the captain becomes `other`,
  // somebody with an account who has no part in the guest's requests.
  const [guest, nanny, agent, other] = await Promise.all(
    ['guest', 'nanny', 'agent', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Read without signing in, so samples are left out. The first babysitter is Mwanaidi, the person
  // whom `nanny` answers for, and the tests rely on her being `people[0]`.
  const people = (await ask<HireWorker[]>('GET api/hire/workers?service=babysitter')).body;
  // The default request is for two days ahead, with `hours` left empty and the evening rate. Tests
  // that care about the hour or the day pass their own through `more`, which is spread last and
  // therefore wins.
  const wish = {
    service: 'babysitter',
    worker_id: people[0]!.id,
    rate_id: 1,
    date_from: townDay(2),
    days: 1,
    hours: '',
    people: 2,
    place: 'Blue door',
    note: '',
    phone: '+44 7700 900123',
    stay_ref: null,
  };
  const hire = (more: object = {}) =>
    ask<{ code: string; est_kes?: number }>('POST api/hire', { ...wish, ...more }, guest);
  const mine = async (who = guest) =>
    (await ask<{ requests: MyHireRequest[] }>('GET api/me/requests', undefined, who)).body.requests;
  const asks = async (who = nanny) => (await ask<HireAsks>('GET api/hire/asks', undefined, who)).body.asks;
  // Passing `undefined` for `who` falls back to the guest, which lets a test give a body without
  // naming the sender.
  const act = (code: string, what: string, who = guest, body = {}) =>
    ask(`POST api/hire/${code}/${what}`, body, who);
  // The newest note comes first, so the tests read `[0]` straight after the step that should have
  // caused it.
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  return { ask, guest, nanny, agent, other, people, hire, mine, asks, act, notes };
}

test('the person asked answers, the guest books, and then both have a number; a stranger sees nothing', async () => {
  const { ask, nanny, agent, other, hire, mine, asks, act, notes } = await town();
  const { code, est_kes } = (await hire()).body;
  expect(est_kes).toBe(1200);
  expect(await asks()).toMatchObject([{ task: 'An evening, up to 4 hours' }]);
  // The counts are for the nanny, the agent and the captain, in this order: the person asked and
  // the team see the request, and the captain has nothing to read.
  expect([(await asks()).length, (await asks(agent)).length, (await asks(other)).length]).toEqual([1, 1, 0]);
  // She has looked: from then on nobody answers in her place.
  await ask('POST test/wait', { ms: 9 * BEAT });
  expect(await mine()).toMatchObject([{ state: 'Waiting for Mwanaidi', can_book: false }]);

  const reply = { price: 1500, time: '17:30' };
  // Somebody who was not asked gets 404, as if the code did not exist, while a step that comes too
  // early or too late gets 409. Booking before there is an answer is such a step, and so is the
  // agent's reply after the nanny has given hers.
  expect((await act(code, 'reply', other, reply)).status).toBe(404);
  expect((await act(code, 'book')).status).toBe(409);
  expect((await act(code, 'reply', nanny, reply)).status).toBe(200);
  expect((await act(code, 'reply', agent, reply)).status).toBe(409);
  const [answered] = await mine();
  expect(answered).toMatchObject({ can_book: true, reply: { kes: 1500, by: 'Mwanaidi Bakari' } });
  // The answer shows price and name but no number yet. The number comes with the booking below and
  // goes away again when the guest cancels.
  expect(answered!.phone).toBeUndefined();

  expect((await act(code, 'book', other)).status).toBe(404);
  expect((await act(code, 'book')).status).toBe(200);
  expect(await mine()).toMatchObject([{ status: 'confirmed', phone: '254700000600' }]);
  // The guest typed the number with spaces; the worker reads it without them, as one string
  // beginning with the plus sign.
  expect((await notes(nanny))[0]!.body).toContain('+447700900123');
  // She knows for which of her jobs.
  expect((await asks())[0]!.task).toBe('An evening, up to 4 hours');
  expect(await asks()).toMatchObject([{ code, client_phone: '+447700900123' }]);
  expect((await act(code, 'cancel')).status).toBe(200);
  expect(await asks()).toEqual([]);
  expect(await mine()).toMatchObject([{ status: 'cancelled' }]);
  expect((await mine())[0]!.phone).toBeUndefined();
});

test('whoever is asked reads what is next first, booked or not, and last what waits for its guest', async () => {
  const { nanny, hire, asks, act } = await town('silent');
  const dated = async (days: number, hours: string) =>
    (await hire({ date_from: townDay(days), hours })).body.code;
  // The request for the latest day is made first, so the order expected below cannot come from the
  // order of making.
  const last = await dated(5, '9:00');
  const [evening, morning, next] = [await dated(2, '19:00'), await dated(2, '8:00'), await dated(1, '9:00')];
  // Both get an answer but just `evening` is booked, which leaves `next` waiting for its guest.
  for (const code of [evening, next]) await act(code, 'reply', nanny, { price: 1500, time: '19:00' });
  await act(evening, 'book');
  // Day 2 at 8:00 still needs an answer and day 2 at 19:00 is booked, so they stand by time,
  // followed by day 5. `next` is for day 1, the earliest of all, yet comes last because the worker
  // has nothing left to do for it.
  expect((await asks()).map(({ code }) => code)).toEqual([morning, evening, last, next]);
});

test('who has promised to come can correct the price until it is booked, and take it back', async () => {
  const { nanny, agent, hire, mine, act, notes, ask } = await town('silent');
  const { code } = (await hire()).body;
  // The second reply replaces the first, so 1500 at 17:30 is the answer that counts from here on.
  for (const price of [150, 1500]) await act(code, 'reply', nanny, { price, time: '17:30' });
  // The guest sends along the price and time they agreed to. An old price of 150 or another hour
  // is refused, so a correction made in the meantime cannot be booked unseen; booking goes through
  // once both match.
  expect((await act(code, 'book', undefined, { price: 150 })).status).toBe(409);
  expect((await act(code, 'book', undefined, { price: 1500, time: '08:00' })).status).toBe(409);
  expect((await act(code, 'book', undefined, { price: 1500, time: '17:30' })).status).toBe(200);
  expect((await act(code, 'cannot', nanny)).status).toBe(200);
  expect((await notes())[0]!.title).toBe('Mwanaidi cannot come');
  expect(await mine()).toMatchObject([{ status: 'cancelled', state: 'Not possible this time' }]);

  // The same day can be asked for again, because the booking was taken back.
  const { code: next } = (await hire()).body;
  // Counted beforehand, since both already have notes from the first request. The office's
  // cancelling must add exactly one for the guest and one for the nanny.
  const told = [(await notes()).length, (await notes(nanny)).length];
  await ask(`PATCH api/team/hire/${next}`, { status: 'cancelled' }, agent);
  expect([(await notes()).length, (await notes(nanny)).length]).toEqual(told.map(n => n + 1));
});

test('one person comes to one family a day, whoever books or picks them', async () => {
  const { ask, nanny, agent, hire, act, people } = await town('silent');
  // Both requests have to exist and be answered before the first booking: afterwards a new one for
  // the same day is refused, as the end of this test shows.
  const codes = await Promise.all([hire(), hire()].map(async one => (await one).body.code));
  for (const code of codes) await act(code, 'reply', nanny, { price: 1500, time: '17:30' });
  expect((await act(codes[0]!, 'book')).status).toBe(200);
  expect((await act(codes[1]!, 'book')).status).toBe(409);
  // The office meets the same rule as the guest: it cannot confirm her by hand for a day that is
  // taken.
  const pick = { status: 'confirmed', worker_id: people[0]!.id };
  expect((await ask(`PATCH api/team/hire/${codes[1]}`, pick, agent)).status).toBe(409);
  expect((await hire()).status).toBe(409);
  expect((await hire({ date_from: townDay(3) })).status).toBe(200);
});

test('jobs whose hours do not meet stand beside one another; an answer for an hour that is gone ends', async () => {
  const { ask, guest, nanny, other, people, hire, asks, act, notes } = await town('silent');
  const wish = {
    service: 'babysitter',
    date_from: DAY,
    days: 1,
    place: 'Fort Lane House',
    phone: '0712345678',
  };
  // The captain asks for the same worker on the same day, so two families compete for her hours.
  const theirs = (hours: string) =>
    ask<{ code: string }>('POST api/hire', { ...wish, hours, worker_id: people[0]!.id }, other);
  const all = [hire({ hours: '9:00' }), theirs('evening'), theirs(''), hire()];
  // `first` is the guest's at 9:00, `evening` and `meets` are the captain's, and `unsaid` is the
  // guest's second one, without an hour and not answered yet.
  const [first, evening, meets, unsaid] = (await Promise.all(all)).map(({ body }) => body.code);
  const answers = async (code = '', time = '') =>
    (await act(code, 'reply', nanny, { price: 1200, time })).status;
  for (const [code, time] of [
    [first, '9:00'],
    [evening, '18:00'],
    [meets, '10:00'],
  ])
    expect(await answers(code, time)).toBe(200);
  // An evening job lasts up to four hours, so 9:00 runs to 13:00. That covers the answer for
  // 10:00, which ends and is told to the captain, while the one for 18:00 stands and can still be
  // booked.
  expect((await act(first!, 'book')).status).toBe(200);
  expect((await notes(other))[0]!.title).toBe('Mwanaidi cannot come');
  expect((await act(evening!, 'book', other)).status).toBe(200);
  // Without an hour it may be any of the day.
  expect([await answers(unsaid, 'after prayers'), await answers(unsaid, '13:00')]).toEqual([409, 200]);
  expect((await act(unsaid!, 'book')).status).toBe(200);
  // `first`, `evening` and `unsaid` are left for the nanny; `meets` is gone from her list.
  expect(await asks()).toHaveLength(3);
  // The timeline holds the guest's own two bookings in order of time, at the hours that were
  // answered, and none of the captain's.
  const { events } = (await ask<Timeline>('GET api/me/timeline', undefined, guest)).body;
  expect(events!.map(({ at }) => at)).toEqual([`${DAY} 09:00`, `${DAY} 13:00`]);
});

// The columns are the label, the rate, the hour she answers, how many days later the second
// request falls, and its hour. The evening from 20:00 lasts to midnight and so meets 23:00. 'Saa
// tatu usiku' is 21:00 in Swahili reckoning, and that night is not over at 06:30 the next morning.
// A written end counts too: 22:00–06:00 still meets 04:30.
test.each([
  ['an evening', 1, '20:00', 0, '23:00'],
  ['a day', 2, '9', 0, '15:00'],
  ['a night', 3, 'saa tatu usiku', 1, '06:30'],
  ['a night', 3, '22:00–06:00', 1, '04:30'],
])(
  'who is booked for %s comes to nobody else before that is over',
  async (_, rate_id, time, later, other) => {
    const { nanny, hire, act } = await town('silent');
    const { code } = (await hire({ rate_id })).body;
    expect((await act(code, 'reply', nanny, { price: 1200, time })).status).toBe(200);
    expect((await act(code, 'book')).status).toBe(200);
    // For the nights `later` is 1, so this request carries the date of the next morning although
    // it meets a job that began the day before.
    const meets = await hire({ rate_id, date_from: townDay(2 + later), hours: other });
    // By the next evening she is free again, so the booking does not block the whole of the
    // following day.
    const after = await hire({ rate_id: 1, date_from: townDay(3), hours: '19:00' });
    expect([meets.status, after.status]).toEqual([409, 200]);
  },
);

// The first column is what she answers and the second is the hour of another request. A plain 9
// means 9:00 to 13:00, which leaves 13:30 free, and '9-11' ends at 11, so 11:30 is free before the
// four hours are up. 'Saa tatu' without a part of the day has to be read as morning: from 21:00 it
// would meet an evening that runs from 19:30 to 23:30.
test.each([
  ['9', '13:30'],
  ['9-11', '11:30'],
  ['9:00 hrs', '19:30'],
  ['saa tatu', '19:30'],
])('who answers “%s” has the rest of the day for others', async (time, other) => {
  const { nanny, hire, act } = await town('silent');
  const { code } = (await hire({ hours: '9:00' })).body;
  await act(code, 'reply', nanny, { price: 1200, time });
  expect((await act(code, 'book')).status).toBe(200);
  expect((await hire({ rate_id: 1, hours: other })).status).toBe(200);
});

test('nobody reads of their own doing, nor that they need not go when they are booked', async () => {
  const { nanny, agent, hire, act, notes, ask } = await town('silent');
  // 9:30 falls within the four hours from 9:00, while 18:00 stays clear of them, so booking the
  // first affects the second and not the third.
  const [first, second, third] = await Promise.all(
    ['9:00', '9:30', '18:00'].map(async hours => (await hire({ hours })).body.code),
  );
  const titles = async (): Promise<string[]> => (await notes(nanny)).map(({ title }) => title);
  for (const [code, time] of [
    [first!, '9:00'],
    [second!, '9:30'],
  ])
    await act(code!, 'reply', nanny, { price: 1200, time });
  await act(first!, 'book');
  // Booking the first ends her answer for 9:30, and that must not reach her as a job called off:
  // the newest note is about the booking.
  expect((await titles())[0]).toBe('You are booked');
  // She takes this one back herself, so she gets no note that it is off. The third is cancelled by
  // the agent, and of that she has to be told.
  await act(first!, 'cannot', nanny);
  expect(await titles()).not.toContain('This request is off: you need not go');
  await ask(`PATCH api/team/hire/${third}`, { status: 'cancelled' }, agent);
  expect((await titles())[0]).toBe('This request is off: you need not go');
});

test('who is asked reads the village before the price, and the house once it is settled', async () => {
  const { nanny, hire, asks, act } = await town('silent');
  // The first names a house in the town, the second a village, and the third no village that can
  // be read from it, which gives an empty place rather than the guest's own words.
  const places = ['Fort Lane House, the blue door', 'My aunt, Shela', 'Blue door'];
  // Sent one after another, because the list is compared in the order of making.
  for (const place of places) await hire({ place });
  const read = async () => (await asks()).map(({ place }) => place);
  expect(await read()).toEqual(['Zandrel Town', 'Shela', '']);
  const { code } = (await asks())[0]!;
  await act(code, 'reply', nanny, { price: 1200, time: '9:00' });
  await act(code, 'book');
  // Once booked she reads the full text, as she has to find the door.
  expect(await read()).toContain(places[0]);
});

test('nobody of the register is booked for one hour twice, also without an account', async () => {
  const { ask, agent, hire, act } = await town('silent');
  const { hire_workers } = (await ask<Town>('GET test/town?hire_workers')).body;
  // Without an account nobody can answer for themselves, so the agent sends the replies below. The
  // hours must still be kept per registered person.
  await ask('POST test/town', { hire_workers: hire_workers!.map(one => ({ ...one, account: undefined })) });
  // Made before the booking, as the same hour is refused at the door afterwards.
  const [first, second] = await Promise.all(
    [0, 1].map(async () => (await hire({ hours: '09:00' })).body.code),
  );
  const answers = async (code = '', time = '') =>
    (await act(code, 'reply', agent, { price: 1200, time })).status;
  expect([await answers(first, '09:00'), (await act(first!, 'book')).status]).toEqual([200, 200]);
  expect((await hire({ hours: '09:00' })).status).toBe(409);
  // The second request outlives the booking because it had no answer yet. An answer for 09:30
  // meets the booked morning and is refused; one for 18:00 is taken.
  expect([await answers(second, '09:30'), await answers(second, '18:00')]).toEqual([409, 200]);
});

test('the office finds somebody when nobody was chosen, and says so when there is nobody', async () => {
  const { ask, hire, mine, act, notes } = await town();
  // With no worker and no rate the choice is left to the office. There is a cook to be found, and
  // no musician is registered.
  const { code } = (await hire({ worker_id: null, rate_id: null, service: 'cook' })).body;
  await hire({ worker_id: null, rate_id: null, service: 'musician' });
  await ask('POST test/wait', { ms: 2 * BEAT });
  // The newest request stands first, so the musician comes before the cook, and the cook is `[1]`
  // further down.
  expect(await mine()).toMatchObject([
    { who: null, hq_note: expect.stringContaining('Nobody is registered') },
    { who: 'Zuhura Ali', can_book: true },
  ]);
  await act(code, 'book');
  // Four days in milliseconds. The job is two days ahead, so it is over by then and turns to done
  // without anybody marking it, and the guest is asked about it.
  await ask('POST test/wait', { ms: 4 * 86_400_000 });
  expect((await mine())[1]!.status).toBe('done');
  expect((await notes()).map(({ title }) => title)).toContain('How was it?');
});

test('people of the practice town can decline, or leave it', async () => {
  // A played person who declines closes the request, while a silent one leaves it open however
  // long the guest waits here.
  for (const [host, state] of [
    ['declines', 'Not possible this time'],
    ['silent', 'Waiting for Mwanaidi'],
  ]) {
    const { ask, hire, mine } = await town(host);
    await hire();
    await ask('POST test/wait', { ms: 9 * BEAT });
    expect(await mine()).toMatchObject([{ state }]);
  }
});

test('only live people are offered, samples to staff alone; what cannot be is refused', async () => {
  const { ask, agent, people, hire } = await town();
  const names = async (who?: Record<string, string>) =>
    (await ask<HireWorker[]>('GET api/hire/workers', undefined, who)).body.map(({ name }) => name);
  // The first list is read without an account, the second as staff. The difference must be exactly
  // the sample, and somebody who is not live stays hidden from staff as well.
  const [seen, byStaff] = [await names(), await names(agent)];
  expect(byStaff.filter(name => !seen.includes(name))).toEqual(['Sample Person']);
  expect(byStaff).not.toContain('Mwana Hamisi');
  expect(people[0]).not.toHaveProperty('phone');
  const { services } = (await ask<HireServices>('GET api/hire/services')).body;
  // The count beside a service has to agree with the public list for it, or guests would be
  // promised people they cannot open.
  expect(services.find(({ id }) => id === 'babysitter')!.people).toBe(people.length);

  // A day in the past and a rate that is not on the card clash with what is there (409), an
  // unknown service is not found (404), and a phone number that is too short is wrong input (400).
  for (const [wrong, status] of [
    [{ date_from: townDay(-1) }, 409],
    [{ service: 'henna' }, 404],
    [{ rate_id: 99 }, 409],
    [{ phone: '12' }, 400],
  ] as const)
    expect((await hire(wrong)).status).toBe(status);
});

/**
 * The table below uses this while the file is being loaded, so it has to stand above it. The
 * earlier tests may use it too, since their bodies run after loading.
 */
const DAY = townDay(2);
test.each([
  ['has taken the day off', { work_files: { blocked: [DAY] } }],
  ['takes no work any more', { hire_workers: { status: 'paused' } }],
  ['works a shift that evening', {}],
])('who %s is neither booked with an earlier answer nor sent by the office', async (_, change) => {
  const { ask, nanny, agent, people, hire, act } = await town('silent');
  // She is asked and answers while she is still free; what gets in the way comes afterwards, so
  // the check has to be made again at booking.
  const { code } = (await hire()).body;
  await act(code, 'reply', nanny, { price: 1500, time: '17:30' });
  const worker = people[0]!.id;
  const now = (await ask<Record<string, { id: number; worker?: number }[]>>('GET test/town')).body;
  // `change` names a stored list and what to alter in it. A work file points to its person by
  // `worker`, an entry in the register is the person and has just `id`, hence the fallback. The
  // other entries are sent back untouched.
  for (const [list, more] of Object.entries(change))
    await ask('POST test/town', {
      [list]: now[list]!.map(one => ((one.worker ?? one.id) === worker ? { ...one, ...more } : one)),
    });
  // The shift from 18:00 meets her answer for 17:30, which runs to 21:30. It is added just for the
  // case whose change is empty.
  const shift = { kind: 'shift', status: 'open', starts: `${DAY} 18:00`, ends: `${DAY} 22:00` };
  const business = now.businesses![0]!.id;
  const work_jobs = [{ id: 1, business, ...shift, apps: [{ id: 2, worker, status: 'picked' }] }];
  if (!Object.keys(change).length) await ask('POST test/town', { work_jobs });
  expect((await act(code, 'book')).status).toBe(409);
  const pick = { status: 'confirmed', worker_id: worker };
  expect((await ask(`PATCH api/team/hire/${code}`, pick, agent)).status).toBe(409);
});

test('the trade reads a house while it is asked; then only who comes, and the team', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { host: 'silent' } });
  const [guest, agent, ...trade] = await Promise.all(
    ['guest', 'agent', 'plumber', 'electrician'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const [plumber, electrician] = trade;
  const wish = {
    role: 'plumber',
    area: 'Shela',
    place: 'Blue door',
    note: 'I am alone',
    phone: '0712345678',
  };
  const begin = async () => (await ask<CallOut>('POST api/callouts', wish, guest)).body.id;
  // Gives four answers in the order guest, agent, plumber, electrician: can this person read both
  // the place and the note? The searched words run from the end of one into the start of the
  // other, so a missing half makes it false.
  const reads = async (id: number) => {
    const all = [guest, agent, plumber, electrician].map(
      async who => (await ask<CallOut>(`GET api/callouts/${id}`, undefined, who)).body,
    );
    return (await Promise.all(all)).map(({ place, note }) => `${place} ${note}`.includes('Blue door I am'));
  };
  const called = await begin();
  expect(await reads(called)).toEqual([true, true, true, true]);
  await ask(`POST api/callouts/${called}/take`, {}, plumber);
  // Taking the job closes the address to the electrician at once, while the plumber needs it to
  // get there.
  expect(await reads(called)).toEqual([true, true, true, false]);
  await ask('POST test/wait', { ms: 30 * 86_400_000 });
  // Thirty days later the plumber has no more use for the address, and the job cannot be taken
  // again to get it back.
  expect(await reads(called)).toEqual([true, true, false, false]);
  expect((await ask(`POST api/callouts/${called}/take`, {}, plumber)).status).toBe(409);

  const off = await begin();
  await ask(`POST api/callouts/${off}/cancel`, {}, guest);
  // A call that is cancelled before anybody took it is closed to the whole trade.
  expect(await reads(off)).toEqual([true, true, false, false]);
  // The notes stay with the trade after the call is closed, so they must not carry the address
  // either.
  for (const who of trade) {
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body;
    expect(JSON.stringify(notes)).not.toContain('Blue door');
  }
});

test('whoever marks a day off on which a family has booked them says what becomes of it', async () => {
  const { ask, nanny, hire, mine, act, notes } = await town('silent');
  const { code } = (await hire()).body;
  await act(code, 'reply', nanny, { price: 1500, time: '17:30' });
  await act(code, 'book');
  await ask('POST api/me/work', {}, nanny);
  // `promised` says, by request code, what becomes of each booking on that day.
  const off = (days: number, promised?: object) =>
    ask<{ now?: object[] }>('POST api/me/work/days', { day: townDay(days), off: true, promised }, nanny);
  expect((await off(3)).status).toBe(200);
  const { status, body } = await off(2, {});
  // The day is not marked yet: the server first names the booking in the way and the choices for
  // it. Sending the same day again with 'off' for that code marks it and cancels the booking.
  expect([status, body.now]).toEqual([409, [expect.objectContaining({ code, ways: ['keep', 'off'] })]]);
  expect((await off(2, { [code]: 'off' })).status).toBe(200);
  expect((await mine())[0]!.status).toBe('cancelled');
  expect((await notes())[0]!.title).toBe('Mwanaidi cannot come');
});

test('whoever is picked for a shift can say that they do not come, and be called off', async () => {
  const { ask, nanny, other: owner, notes } = await town('silent');
  const times = { starts: `${DAY} 08:00`, ends: `${DAY} 12:00`, closes: '' };
  const job = { kind: 'shift', title: 'Deck hand', people: 1, pay: 1000, pay_unit: 'shift', role: '' };
  // Brings a shift to the point where the nanny is picked, and returns the ids of the job and of
  // her application.
  const begin = async (): Promise<[job: number, app: number]> => {
    const { id } = (await ask<{ id: number }>('POST api/provider/work-jobs', { ...job, ...times }, owner))
      .body;
    await ask(`POST api/work/jobs/${id}/apply`, { note: '' }, nanny);
    const jobs = (await ask<OwnJob[]>('GET api/provider/work-jobs', undefined, owner)).body;
    const app = jobs.find(one => one.id === id)!.apps[0]!.id;
    // Before she is picked there is nothing to call off, so this is refused.
    expect((await ask(`POST api/work/jobs/${id}/cannot`, {}, nanny)).status).toBe(409);
    await ask(`POST api/provider/work-jobs/${id}`, { pick: app }, owner);
    return [id, app];
  };
  const [first] = await begin();
  expect((await ask(`POST api/work/jobs/${first}/cannot`, {}, nanny)).status).toBe(200);
  expect((await notes(owner))[0]!.title).toBe('Mwanaidi Bakari cannot come · Deck hand');
  // The second shift has the same hours as the first, which works because she has withdrawn from
  // that one. This time the owner drops her after picking her, and she is told.
  const [second, app] = await begin();
  expect((await ask(`POST api/provider/work-jobs/${second}`, { decline: app }, owner)).status).toBe(200);
  expect((await notes(nanny))[0]!.title).toBe('Not this time · Deck hand');
});
