/*
 * Checks who may still have what on a day or at an hour, by running a fresh town over its API and
 * reading the same fact in several places: the order, the availability, the answer to what is
 * taken and the exported calendar. A test posts its businesses and listings, books, and then asks
 * as somebody else or for something that shares the place. The order of steps matters, as a
 * booking leaves less for the next. The tests at the end share a helper for work in person, where
 * hours run out before days do.
 */
import { describe, expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import type { Taken } from '../../../src/places/catalogue/start-times';
import { add, nice, townDay, townMoment } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';
import { bookedDays } from './rooms';

const DAY = townDay(9);
const HOUSE = 1;
const ROOM = 2;
const PACKAGE = 3;

const stay = (id: number, more: object) => ({
  id,
  title: `Stay ${id}`,
  cat: 'stay',
  price: 9000,
  unit: 'night',
  business: 1,
  status: 'live',
  changed: 0,
  book_type: 'instant',
  ...more,
});

test('children sit on a boat like everybody, and the next family reads how many have a life-jacket', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const trip = stay(1, { cat: 'experience', unit: 'person', boat_id: 13, more: { per_day: 10 } });
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [trip] });
  const [guest, next] = [await signIn('guest@zandrel.example'), await signIn('field@zandrel.example')];
  const book = (kids: number, who = guest) => {
    // The quantity counts the two adults alone; the children are known from the note. 2 and 6 take
    // 8 of 10 places, so 2 and 3 no longer fit into the 2 that are left.
    const note = `2 people · ${kids} children under 12`;
    const wish = { item_id: 1, qty: 2, date_for: DAY, note, pay_now: true, phone: '0700000001' };
    return ask('POST api/orders', wish, who);
  };
  expect((await book(6)).status).toBe(200);
  expect((await ask(`GET api/items/1/shared?date=${DAY}`)).body).toMatchObject({ taken: 8, kids: { '': 6 } });
  expect((await book(3, next)).body.error).toContain('Only 2 left');
});

test('a guide who takes six at each start has six there, whoever has booked, and six more at the next', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const times = ['09:00', '10:00'];
  // Two hours from 09:00 run into the start at 10:00, yet each start has its own six places. With
  // per_day at 0 no limit for the day steps in: 4 leave 2 at 09:00, while 10:00 still takes 5.
  const about = { cat: 'experience', unit: 'person', max_people: 6, minutes: 120 };
  const walk = stay(1, { ...about, more: { per_day: 0, times } });
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [walk] });
  const [guest, next] = [await signIn('guest@zandrel.example'), await signIn('field@zandrel.example')];
  const book = async (qty: number, time: string, who = guest) => {
    const wish = { item_id: 1, qty, date_for: DAY, note: `Time ${time}`, pay_now: true, phone: '0700000001' };
    return (await ask('POST api/orders', wish, who)).body.error;
  };
  expect(await book(4, '09:00')).toBeUndefined();
  expect(await book(5, '09:00', next)).toBe(`Only 2 left on ${nice(DAY)}: not enough for 5`);
  expect(await book(5, '10:00', next)).toBeUndefined();
});

test.each([
  ['a house', { kind: 'stay.villa', guests: 4 }],
  ['a boat', { cat: 'experience', unit: 'boat', max_people: 4 }],
])('%s for four is not booked by five', async (_, more) => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [stay(1, more)] });
  const guest = await signIn('guest@zandrel.example');
  // The quantity stays at 1, the whole house or boat, so the size of the party can come from the
  // note alone. The refused order must hold nothing, or the party of four could not have the same
  // day after it.
  const book = (note: string) =>
    ask('POST api/orders', { item_id: 1, qty: 1, date_for: DAY, note, phone: '0700000001' }, guest);
  expect((await book('5 people')).body.error).toBe('At most 4 people go together');
  expect((await book('4 people')).status).toBe(200);
});

test('nobody is called while they sleep, and whoever asks reads when they open', async () => {
  const { ask } = freshTown('rooms');
  const certificate = { id: 1, kind: 'good_conduct', number: '', note: '', status: 'ok', expires: null };
  const open = { id: 1, slug: 'open', name: 'Neema', status: 'live', owners: [], hours: '07:00-22:00' };
  const always = { ...open, id: 2, slug: 'always', name: 'Hospital', hours: '24 hours' };
  const kinds = ['care.doctor', 'care.nurse', 'care.clinic', 'services.plumber', 'services.babysitter'];
  // Ids 1 to 5 keep the hours of a business that closes at 22:00. Id 8 is a clinic that is open
  // round the clock, and id 9 shares the hours of the first five but has a fixed start at 23:30.
  // Neither of these two may show up as asleep.
  const items = [
    ...kinds.map((kind, at) => stay(at + 1, { cat: 'service', kind, unit: 'visit' })),
    stay(8, { cat: 'service', kind: 'care.clinic', business: 2 }),
    stay(9, { cat: 'experience', unit: 'person', more: { times: ['23:30'] } }),
  ];
  await ask('POST test/town', { businesses: [{ ...open, papers: [certificate] }, always], items });
  const all = items.map(({ id }) => id);
  const asleep = async (when: string) => {
    // A wish reads quantity, ids, then moments, with stars between them; the array turns into a
    // list with commas. What has no entry, or an empty one, counts as free.
    const { body } = await ask<Taken>(`GET api/taken?wishes=1*${all}*${when}`);
    return all.filter(id => Object.keys(body[`${id}@${when}`] ?? {}).length);
  };
  expect(await asleep(`${DAY}T23:30`)).toEqual([1, 2, 3, 4, 5]);
  expect(await asleep(`${DAY}T08:00`)).toEqual([]);
  // Who closes in ten minutes comes to nobody any more; children are watched as long as it is open.
  await ask('POST test/wait', { ms: townMoment(townDay(), '21:50') - Date.now() });
  const today = async (id: number) =>
    (await ask<{ days: Record<string, string> }>(`GET api/items/${id}/availability`)).body.days[townDay()];
  expect([await today(1), await today(5)]).toEqual(['closed', undefined]);
  // From 21:50 this leads to 23:00: past closing, but before midnight, so the day asked about is
  // still the same. Without an hour in the wish, all five are now closed for it.
  await ask('POST test/wait', { ms: 70 * 60_000 });
  expect(await asleep(townDay())).toEqual([1, 2, 3, 4, 5]);
  const { body } = await ask<Taken>(`GET api/taken?wishes=1*1*${townDay()}`);
  expect(body[`1@${townDay()}`]).toEqual({
    '': `Closed on ${nice(townDay())} — ${nice(townDay(1))} is free`,
  });
});

// The kind of the house decides: a villa and its room shut each other out in both directions,
// while a hotel and its room are booked side by side. The third day stays free in each case, as
// two nights end that morning.
test.each([
  ['a whole house is not let with its room', 'stay.villa', HOUSE, ROOM, true],
  ['a room is not let with its house', 'stay.villa', ROOM, HOUSE, true],
  ['a hotel lets its rooms one by one', 'stay.hotel', HOUSE, ROOM, false],
])('%s, and the calendar and the order say the same', async (_, kind, first, second, taken) => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const items = [stay(HOUSE, { kind }), stay(ROOM, { kind, parent_id: HOUSE })];
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items });
  const guest = await signIn('guest@zandrel.example');
  const book = async (item_id: number) =>
    (
      await ask(
        'POST api/orders',
        { item_id, qty: 2, date_for: DAY, pay_now: true, phone: '0700000001' },
        guest,
      )
    ).status;
  expect(await book(first)).toBeLessThan(300);
  await ask('POST test/wait', { ms: 60_000 });
  const { body } = await ask<{ days: Record<string, string> }>(`GET api/items/${second}/availability`);
  expect([DAY, add(DAY, 1), add(DAY, 2)].map(day => body.days[day])).toEqual(
    taken ? ['full', 'full', undefined] : [undefined, undefined, undefined],
  );
  expect(await book(second)).toBe(taken ? 409 : 200);
});

test('what its owner closes, and what another site has sold of a room, closes the whole house, here and there', async () => {
  const { base, ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] as number[] };
  // Days 4, 6 and 8 lie apart so that each reason shows on a day of its own; the booking also
  // takes day 9, its second night.
  const [sold, closed, booked] = [townDay(4), townDay(6), townDay(8)];
  const busy = [[sold, add(sold, 1)]];
  const items = [
    stay(HOUSE, { kind: 'stay.apartment' }),
    stay(ROOM, {
      kind: 'stay.room',
      parent_id: HOUSE,
      more: { outside: { url: '', busy, read: Date.now() } },
    }),
    stay(PACKAGE, { cat: 'experience', unit: 'package', more: { lets: { house: HOUSE, nights: 2 } } }),
  ];
  // The owner's id is known only once the town has its people, so it is read first and put into
  // host before the business is posted.
  const { people } = (await ask<{ people: { id: number; email: string }[] }>('GET test/town')).body;
  host.owners = people.filter(({ email }) => email === 'captain@zandrel.example').map(({ id }) => id);
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' }, businesses: [host], items });
  const [guest, owner] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  const wish = { item_id: ROOM, qty: 2, date_for: booked, pay_now: true, phone: '0700000001' };
  expect((await ask('POST api/orders', wish, guest)).status).toBe(200);
  const close = (date: string) => ask(`POST api/provider/items/${ROOM}/days`, { date, closed: true }, owner);
  // A free day can be closed, one with a guest cannot: 409, and the calendar goes on saying full
  // for it.
  expect([(await close(closed)).status, (await close(booked)).status]).toEqual([200, 409]);

  const days = async (id: number) =>
    (await ask<{ days: object }>(`GET api/items/${id}/availability`)).body.days;
  const gone = { [sold]: 'full', [closed]: 'closed', [booked]: 'full', [add(booked, 1)]: 'full' };
  expect(await days(HOUSE)).toEqual(gone);
  // Whoever comes the day before would be there, too.
  const before = { [add(sold, -1)]: 'full', [add(closed, -1)]: 'closed', [add(booked, -1)]: 'full' };
  // A package of two nights that starts on day 3 would still need day 4, so days 3, 5 and 7 go as
  // well and nothing from 3 to 9 is left. The house itself loses days 4, 6, 8 and 9 alone.
  expect(await days(PACKAGE)).toEqual({ ...before, ...gone });
  // Reads the start of each entry in the exported calendar, so a booking of two nights gives one
  // day here. These dates carry no dashes: 2030-06-10 is 20300610.
  const told = async (id: number) =>
    [...(await (await fetch(`${base}/ical/${id}.ics`)).text()).matchAll(/DTSTART;VALUE=DATE:(\d+)/g)].map(
      ([, day]) => day,
    );
  const [first, ...others] = [sold, closed, booked].map(day => day.replaceAll('-', ''));
  // The site of the room knows what it has sold itself.
  expect([await told(HOUSE), await told(ROOM)]).toEqual([[first, ...others], others]);

  const nights = (month: string) =>
    ask<{ orders: { date_for: string }[] }>(`GET api/provider/calendar?month=${month}`, undefined, owner);
  // The two nights may fall into two months, so both are asked; the Set keeps a single month from
  // being asked twice, which would list the nights double.
  const months = [...new Set([booked, add(booked, 1)].map(day => day.slice(0, 7)))];
  const shown = await Promise.all(months.map(async month => (await nights(month)).body.orders));
  expect(shown.flat().map(({ date_for }) => date_for)).toEqual([booked, add(booked, 1)]);
});

const COLOURS = [
  { id: 1, name: 'Blue', stock: 0 },
  { id: 2, name: 'Red', stock: 2 },
];

test.each([
  ['another day', { more: { closed_days: [DAY] } }, `Closed on ${nice(DAY)} — ${nice(add(DAY, 1))} is free`],
  ['another colour', { cat: 'shop', more: { variants: COLOURS } }, 'Blue is sold out — Red is there'],
])('whoever cannot have it reads of %s', async (_, more, says) => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  await ask('POST test/town', { businesses: [host], items: [stay(1, more)] });
  // In this table only the article has a cat of its own, and that picks the wish: the colour that
  // is out of stock, or else the closed day.
  const wish = { item_id: 1, qty: 1, ...('cat' in more ? { variant_id: 1 } : { date_for: DAY }) };
  const { body } = await ask('POST api/orders', wish, await signIn('guest@zandrel.example'));
  expect(body.error).toContain(says);
});

test('eight kilos are washed on a day that has six visits', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  await ask('POST test/town', { businesses: [host], items: [stay(1, { cat: 'service', unit: 'kg' })] });
  // Kilos are an amount of work, not visits: held against six visits, 8 would be refused.
  const wish = { item_id: 1, qty: 8, date_for: DAY };
  expect((await ask('POST api/orders', wish, await signIn('guest@zandrel.example'))).status).toBe(200);
});

test.each([
  ['porters', 6, { cat: 'service', kind: 'services.porter', unit: 'trip' }],
  ['an airport boat', 1, { cat: 'transport', unit: 'boat' }],
  ['seats to the airport', 12, { cat: 'transport', unit: 'person' }],
])('%s are booked for an hour and free again afterwards', async (_, all, more) => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [stay(1, more)] });
  const guest = await signIn('guest@zandrel.example');
  const book = async (time: string, qty: number) => {
    const wish = { item_id: 1, qty, date_for: DAY, note: `Time ${time}`, pay_now: true, phone: '0700000001' };
    return (await ask('POST api/orders', wish, guest)).status;
  };
  // The first order takes all there is at 10:00, so even one more at 10:30 falls into the same
  // hour and gets 409. At 15:00 the full number is there again.
  expect([await book('10:00', all), await book('10:30', 1), await book('15:00', all)]).toEqual([
    200, 409, 200,
  ]);
  // A day stays out of this answer as long as other hours of it can be had.
  expect((await ask('GET api/items/1/availability')).body).toEqual({ days: {} });
  // Whoever wants an hour hears of it before they pay.
  const [gone, free] = ['10:30', '13:00'].map(time => `${DAY}T${time}`);
  // The outer key is the listing with the moment asked for, the inner one the start time. 13:00
  // has no entry at all, which means free.
  expect((await ask(`GET api/taken?wishes=1*1*${gone},${free}`)).body).toEqual({
    [`1@${gone}`]: { '10:30': expect.stringContaining('already booked') },
  });
});

test('whoever asks for several things hears what others have of them, and nothing of what waits for their own money', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  // No parent_id ties the second stay to the first, so each is judged for itself. The second is
  // closed on the later of the two nights from DAY, which is enough to refuse both; three days on,
  // the two stays are free.
  const items = [stay(HOUSE, {}), stay(ROOM, { more: { closed_days: [add(DAY, 1)] } })];
  await ask('POST test/town', { playing: { host: 'silent', hold: 60_000 }, businesses: [host], items });
  const guest = await signIn('guest@zandrel.example');
  await ask('POST api/orders', { item_id: HOUSE, qty: 2, date_for: DAY }, guest);
  // Signed in, the guest does not meet their own unpaid order; without a sign-in the same order
  // counts as somebody else's.
  const taken = async (as?: typeof guest) =>
    (await ask<object>(`GET api/taken?wishes=2*${HOUSE},${ROOM}*${DAY},${add(DAY, 3)}`, undefined, as)).body;
  const closed = { [`${ROOM}@${DAY}`]: { '': expect.stringMatching(/^Closed on/) } };
  expect(await taken(guest)).toEqual(closed);
  expect(await taken()).toEqual({
    ...closed,
    [`${HOUSE}@${DAY}`]: { '': expect.stringContaining('already booked') },
  });
});

test('a house that is let for three nights or more says so, and whether it is free for them', async () => {
  const { ask } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  const more = { attrs: { min_nights: 3 }, closed_days: [add(DAY, 5)] };
  await ask('POST test/town', { businesses: [host], items: [stay(HOUSE, { more })] });
  // One night is asked for, but three are looked at. From DAY they are free and the answer is the
  // number 3 itself; from three days later the third night is the closed one, so a refusal comes
  // instead.
  const { body } = await ask<object>(`GET api/taken?wishes=1*${HOUSE}*${DAY},${add(DAY, 3)}`);
  expect(body).toEqual({
    [`${HOUSE}@${DAY}`]: { '': 3 },
    [`${HOUSE}@${add(DAY, 3)}`]: { '': expect.stringMatching(/^Closed on/) },
  });
});

test('who could not pay books the same house anew, for other nights too; whoever is still asked for the money reads of it', async () => {
  const { ask, signIn } = freshTown('rooms');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
  // Requests for money fail here, but only after a while. Until then the first order stands, and a
  // second one for the same house is refused because of it.
  const playing = { host: 'silent', prompt: 'failed', beat: 1000 };
  await ask('POST test/town', { playing, businesses: [host], items: [stay(HOUSE, {})], orders: [] });
  const guest = await signIn('guest@zandrel.example');
  const book = (qty: number) =>
    ask<{ error?: string }>(
      'POST api/orders',
      { item_id: HOUSE, qty, date_for: DAY, pay_now: true, phone: '0700000001' },
      guest,
    );
  const orders = async () => (await ask<Pick<Town, 'orders'>>('GET test/town?orders')).body.orders;
  await book(3);
  expect((await book(2)).body.error).toContain('You have booked this already');
  await ask('POST test/wait', { ms: 10_000 });
  const { body } = await ask<{ days: object }>(`GET api/items/${HOUSE}/availability`, undefined, guest);
  expect(body.days).toEqual({});
  expect((await book(2)).status).toBe(200);
  // The order that got no money is cancelled rather than changed, and stays in the list in front
  // of the new one. That is why the later steps take the order at index 1.
  expect((await orders()).map(({ status, qty }) => [qty, status])).toEqual([
    [3, 'cancelled'],
    [2, 'awaiting_payment'],
  ]);

  // Another site has read which days are taken here, and gives them back as its own.
  await ask('POST test/town', { playing: { ...playing, prompt: 'paid' } });
  // The span from the other site covers exactly the two nights of the unpaid order. Taken for a
  // foreign booking, it would refuse the guest their own house when they pay.
  const more = { outside: { url: '', busy: [[DAY, add(DAY, 2)]], read: Date.now() } };
  await ask('POST test/town', { items: [stay(HOUSE, { more })] });
  const { code } = (await orders())[1]!;
  await ask('POST test/wait', { ms: 10_000 });
  expect((await ask(`POST api/orders/${code}/pay`, { phone: '0700000001' }, guest)).status).toBe(200);
});

describe('who comes in person is at one place at a time', () => {
  const photos = stay(1, { cat: 'service', kind: 'services.photographer', unit: 'job' });
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [], hours: '08:00-13:00' };

  /** Guests who want something of a business, one after the other: what each is told, nothing for those who have it. */
  async function town(...items: object[]) {
    const { ask, signIn } = freshTown('rooms');
    const playing = { host: 'silent', mode: 'mock' };
    await ask('POST test/town', { playing, businesses: [host], items, orders: [] });
    const guests = await Promise.all(
      ['guest', 'captain', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
    );
    const wants = async (who: number, time?: string, more: object = {}) => {
      // The spread comes last, so a test may put another listing, quantity or day in place of the
      // usual ones.
      const wish = { item_id: 1, qty: 1, date_for: DAY, facts: { time }, phone: '0700000001', ...more };
      const { body } = await ask<OrderAnswer & { error?: string }>('POST api/orders', wish, guests[who]);
      // U+2060 is the word joiner, which has no width: left in, it would make texts that look
      // alike compare as different.
      return body.error?.replaceAll('\u2060', '') ?? '';
    };
    return { ask, guests, wants };
  }
  const at10 = `10:00 is already booked on ${nice(DAY)} — free: `;

  // What counts is how long the person is away. A job takes 10:00 to 11:00, while two hours of
  // teaching, two people massaged one after the other, or two hours of massage all take 10:00 to
  // 12:00. The second guest is offered what remains of 08:00 to 13:00.
  test.each([
    ['a photographer', photos, {}, '08:00–10:00, 11:00–13:00'],
    [
      'a teacher for two hours',
      { ...photos, kind: 'services.teacher', unit: 'hour' },
      { qty: 2 },
      '08:00–10:00, 12:00–13:00',
    ],
    [
      'a couple at a masseuse',
      { ...photos, kind: 'services.massage', unit: 'person' },
      { qty: 2 },
      '08:00–10:00, 12:00–13:00',
    ],
    [
      'a masseuse for two hours',
      { ...photos, kind: 'services.massage', unit: 'hour' },
      { qty: 2 },
      '08:00–10:00, 12:00–13:00',
    ],
  ])('%s: the next guest reads which hours are free', async (_, item, much, free) => {
    const { wants } = await town(item);
    expect(await wants(0, '10:00', much)).toBe('');
    expect(await wants(1, '10:00')).toBe(at10 + free);
    expect(await wants(1, '12:00')).toBe('');
  });

  test('other work of the same people is no way around it; who is there for a day has no hour for others', async () => {
    // Another listing of the same kind, let by the day. Two days of it fill DAY and the next for
    // the hourly listing too, so the first free day is two days after DAY.
    const whole = { ...photos, id: 2, unit: 'day' };
    const { wants } = await town(photos, whole, { ...photos, id: 3, kind: 'services.drone' });
    expect(await wants(0, '10:00', { item_id: 2, qty: 2 })).toBe('');
    const next = add(DAY, 1);
    expect([await wants(1, '12:00'), await wants(1, '12:00', { date_for: next })]).toEqual([
      `${nice(DAY)} is full: it is already booked — ${nice(add(DAY, 2))} is free`,
      `${nice(next)} is full: it is already booked — ${nice(add(DAY, 2))} is free`,
    ]);
    // Work of another kind under the same business does not draw on the photographer, so it can be
    // had on the full day.
    expect(await wants(1, '10:00', { item_id: 3 })).toBe('');
  });

  test('who wants a beard beside the haircut reads when its barber is free', async () => {
    const barber = { ...photos, kind: 'services.barber' };
    const { wants } = await town(barber, { ...barber, id: 2 });
    expect(await wants(0, '10:00')).toBe('');
    // The same guest asks twice, yet their own haircut counts against them: two listings of one
    // kind share the barber, who is busy at 10:00.
    expect(await wants(0, '10:00', { item_id: 2 })).toContain(at10);
  });

  test('a bride has her make-up artist for the whole day', async () => {
    const { wants } = await town({ ...photos, kind: 'services.makeup', unit: 'day' });
    expect(await wants(0)).toBe('');
    // Neither guest names an hour: a thing let by the day is refused with the whole day, not with
    // a list of hours.
    expect(await wants(1)).toContain(`${nice(DAY)} is full`);
  });

  test('the evening is free as well where nobody has said when they work', async () => {
    const { ask, wants } = await town(photos);
    // JSON drops a field that is undefined, so the business arrives without hours. The choice then
    // runs from 06:00 to 23:00, and 18:00, which lies outside 08:00 to 13:00, can be booked.
    await ask('POST test/town', { businesses: [{ ...host, hours: undefined }] });
    await wants(0, '18:00');
    expect(await wants(1, '18:00')).toContain('free: 06:00–18:00, 19:00–23:00');
  });

  test('so many come at once as their business says; an order without an hour holds none', async () => {
    const { ask, wants } = await town({ ...photos, more: { attrs: { at_once: 2 } } });
    expect(await wants(2)).toBe('');
    const now = (await ask<Town>('GET test/town')).body;
    // bookedDays does count the order without an hour, though it takes neither of the two places
    // at 10:00. Those go to the first two guests, and the third, who placed that order, is
    // refused.
    expect(bookedDays(now, now.items[0]!)).toEqual([DAY]);
    const told = [await wants(0, '10:00'), await wants(1, '10:00'), await wants(2, '10:00')];
    expect(told).toEqual(['', '', expect.stringContaining(at10)]);
  });

  test('who had the same hour as others before that was looked at can still pay for it', async () => {
    const { ask, guests, wants } = await town(photos);
    // Booked at two different hours, since a second order for 10:00 would be refused; both are
    // moved onto one hour afterwards.
    await wants(0, '10:00');
    await wants(1, '12:00');
    const { orders } = (await ask<Town>('GET test/town?orders')).body;
    await ask('POST test/town', { orders: orders.map(order => ({ ...order, time: '10:00' })) });
    // The orders are listed in the sequence in which they were made, so the index finds the guest
    // who owns each. Paying must not refuse them for the shared hour, or one of the two could
    // never settle.
    for (const [i, { code }] of orders.entries())
      expect((await ask(`POST api/orders/${code}/pay`, { phone: '0700000001' }, guests[i])).status).toBe(200);
    const { orders: now } = (await ask<Town>('GET test/town?orders')).body;
    expect(now.map(({ status }) => status)).toEqual(['paid', 'paid']);
  });
});
