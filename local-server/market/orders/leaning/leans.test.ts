import { expect, test } from 'vitest';
import type { AirportBooked } from '../../../../src/boats/airport/types';
import type { Order, OrderAnswer, Payment } from '../../../../src/market/types';
import type { ServerNote } from '../../../../src/me/types';
import { isOff } from '../../../../src/places/orders/states';
import { momentOf, nice, townDay } from '../../../../src/shell/calendar/dates';
import type { Town } from '../../../store/town';
import { freshTown } from '../../../testing/fresh-town';

/** A trip is changed, and with it all that its guest has booked for it. */

const HOUSE = 'Tower house for six';
const [SAIL, MEAL, GUIDE] = ['Sunset dhow sail from Shela', 'Chicken biryani', 'Family photos on the dunes'];
const [DAY, NEXT] = [townDay(2), townDay(3)];
const phone = '0712345678';

async function guestTown() {
  const { ask, signIn, base } = freshTown('leans');
  const people = ['guest', 'captain', 'kitchen'].map(name => signIn(`${name}@zandrel.example`));
  const [guest, captain, kitchen] = await Promise.all(people);
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  await ask('POST test/town', {
    fronts: [],
    playing: { mode: 'mock', host: 'silent', captains: 'silent' },
    businesses: businesses.map(one => ({ ...one, hours: undefined })),
  });
  const idOf = (title = '') => items.find(item => item.title === title)?.id;
  const book = async (
    title: string,
    { beside, ...more }: { beside?: string; [more: string]: unknown } = {},
  ) => {
    const wish = {
      item_id: idOf(title),
      beside: idOf(beside),
      qty: 1,
      date_for: DAY,
      pay_now: true,
      phone,
      ...more,
    };
    const { body } = await ask<OrderAnswer>('POST api/orders', wish, guest);
    expect(body.error).toBeUndefined();
    return body.order.code;
  };
  const read = async (code: string) => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  const notes = async (who = guest) =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes;
  let by = Date.now();
  const waitUntil = async (time: string) => {
    await ask('POST test/wait', { ms: momentOf(time) - by });
    by = momentOf(time);
  };
  return {
    ask,
    signIn,
    base,
    guest,
    captain,
    kitchen,
    idOf,
    book,
    read,
    notes,
    waitUntil,
    own: businesses[0]!.id,
  };
}

/** A sail with food from a kitchen, and somebody who takes photos on it. */
async function outing() {
  const town = await guestTown();
  const { ask, book, guest, captain } = town;
  const sail = await book(SAIL!, { qty: 4, facts: { time: '16:30' }, time: '16:30' });
  const guide = await book(GUIDE!, { beside: SAIL, facts: { time: '16:30', place: 'Shela jetty' } });
  const meal = await book(MEAL!, { pay_now: false, food_slot: `${DAY} 16:00` });
  const drop = { kind: 'boat', text: 'Our sail', area: 'Shela', when: `${DAY}T16:00`, trip: sail };
  const paid = await ask<Payment>(
    'POST api/shop/pay',
    { codes: [meal], deliver: [meal], phone, drop },
    guest,
  );
  expect(paid.body.error).toBeUndefined();
  const windy = (off?: boolean) => ask(`POST api/orders/${sail}/windy`, { off }, captain);
  return { ...town, sail, guide, meal, windy };
}

const back = ({ refunded = 0 }: Order) => refunded > 0;

test('nobody cooks or sets out for a trip that may not sail, and all of its money goes back by itself', async () => {
  const { ask, guest, windy, kitchen, read, notes, waitUntil, sail, guide, meal } = await outing();
  await windy();
  expect((await read(guide)).part_off?.why).toBe(`${SAIL} may not take place`);
  expect((await notes()).filter(({ link }) => link.includes(guide))[0]?.title).toBe(
    'Do you still want this?',
  );
  await ask(`POST api/food/${meal}/stage`, { to: 'accepted' }, kitchen);
  const cooks = () => ask(`POST api/food/${meal}/stage`, { to: 'cooking' }, kitchen);
  expect((await cooks()).body.error).toContain('may not take place');
  await waitUntil(`${DAY} 14:55`);
  expect(isOff(await read(meal))).toBe(false);
  await waitUntil(`${DAY} 15:05`);
  expect([await read(meal), await read(sail)].map(back)).toEqual([true, false]);
  const follows = await ask(`GET api/food/${meal}`, undefined, guest);
  expect(follows.body.error).toBe(`Cancelled · ${SAIL} may not take place`);
  await waitUntil(`${DAY} 15:35`);
  expect(back(await read(guide))).toBe(true);
  await waitUntil(`${DAY} 16:35`);
  expect(back(await read(sail))).toBe(true);
});

test('when it sails after all, food is cooked and everybody comes as agreed', async () => {
  const { ask, windy, read, notes, kitchen, waitUntil, guide, meal } = await outing();
  await ask(`POST api/food/${meal}/stage`, { to: 'accepted' }, kitchen);
  await windy();
  expect((await notes(kitchen))[0]?.title).toBe('Wait: what this goes with may not take place');
  await windy(true);
  expect((await read(guide)).part_off).toBeUndefined();
  const goesOn = 'Go on: what this goes with takes place';
  expect((await notes(kitchen)).slice(0, 2)).toMatchObject([{ title: goesOn }, { since: goesOn }]);
  await waitUntil(`${DAY} 16:20`);
  expect([await read(meal), await read(guide)].map(isOff)).toEqual([false, false]);
});

test('when the wind has gone and its boat may still not sail, nobody is told to go on', async () => {
  const { ask, windy, read, notes, kitchen, guide, meal } = await outing();
  const { boats } = (await ask<Town>('GET test/town?boats')).body;
  await ask('POST test/town', { boats: boats.map(boat => ({ ...boat, status: 'suspended' })) });
  for (const _ of [1, 2]) await ask('POST test/wait', { ms: 1000 });
  await windy();
  await windy(true);
  expect((await read(guide)).part_off?.why).toBe(`${SAIL} may not take place`);
  const told = (await notes(kitchen)).filter(({ link }) => link.includes(meal));
  expect(told.map(({ title }) => title)).toEqual([
    'Wait: what this goes with may not take place',
    'New food order',
  ]);
});

test('a trip that was moved is booked for the day before, too, and followed on the new one', async () => {
  const { ask, base, guest, idOf, windy, read, notes, waitUntil, sail } = await outing();
  const plan = { days: [], booked: { [`${idOf(SAIL)}@${DAY}`]: {} } };
  const { token } = (await ask<{ token: string }>('POST api/plans', { title: 'Ours', data: plan })).body;
  const followed = (await ask<{ token: string }>('POST api/trips/share', { code: sail }, guest)).body.token;
  await windy();
  await ask(`POST api/orders/${sail}/weather`, { action: 'move', date: NEXT }, guest);
  expect(await read(sail)).toMatchObject({ date_for: NEXT, moved_from: DAY });
  const friends = (await ask<{ data: typeof plan }>(`GET api/plans/t/${token}`)).body;
  expect(friends.data.booked).toEqual(plan.booked);
  const again = { item_id: idOf(SAIL), qty: 1, date_for: DAY, time: '16:30', pay_now: true, phone };
  expect((await ask('POST api/orders', again, guest)).body.error).toContain('paid for this already');
  const windNote = (await notes()).find(({ title }) => title === 'Too windy for your trip');
  expect(windNote).toMatchObject({ since: 'Your trip has a new day', link: `?order=${sail}` });
  await waitUntil(`${NEXT} 17:00`);
  const at = { lat: -2.29, lng: 40.91, acc: 9 };
  expect((await ask(`POST api/trips/share/${followed}/pos`, at, guest)).status).toBe(200);
  expect(await (await fetch(`${base}/trip/${followed}/`)).text()).toContain('-2.29');
});

test.each([
  ['its details', { attrs: { jetty: 'Manda' } }],
  ['its pin', { area: 'Manda', lat: -2.262, lng: 40.93 }],
])(
  'who has paid hears that a trip leaves from elsewhere by %s, or that a shop has moved, and reads the new place',
  async (_, change) => {
    const { ask, signIn, idOf, captain, book, read, notes, sail, guide, meal } = await outing();
    await ask(`PATCH api/wiz/items/${idOf(SAIL)}`, change, captain);
    expect(await read(sail)).toMatchObject({ leaves_from: 'Manda' });
    const [told] = (await notes()).filter(({ link }) => link === `?order=${sail}`);
    expect(told).toMatchObject({ title: 'The place has changed', body: expect.stringContaining('Manda') });
    expect((await read(guide)).where).toEqual({ at: 'asked' });
    expect((await read(meal)).where).toEqual({ at: 'asked' });

    const basket = await book('Palm-leaf basket', { date_for: undefined });
    const move = { area: 'Zandrel Town', lat: -2.27, lng: 40.902 };
    const where = { at: 'shop', text: 'Kikoi Kona · Zandrel Town', lat: move.lat, lng: move.lng };
    await ask('PATCH api/admin/biz/kikoi-kona', move, await signIn('admin@zandrel.example'));
    expect((await read(basket)).where).toEqual(where);
    expect((await notes()).find(({ link }) => link.includes(basket))).toMatchObject({
      title: 'The place has changed',
      body: expect.stringContaining('Zandrel Town'),
    });
  },
);

test('who was asked for with a trip comes on its new day, and their guest is asked when it is off', async () => {
  const { ask, guest, idOf, windy, notes, sail } = await outing();
  const wish = { service: 'photographer', date_from: DAY, days: 1, phone, beside: idOf(SAIL) };
  await ask('POST api/hire', wish, guest);
  const told = async () => (await notes()).find(({ link }) => link === '?go=requests');
  await windy();
  await ask(`POST api/orders/${sail}/weather`, { action: 'move', date: NEXT }, guest);
  expect(await told()).toMatchObject({
    title: 'It goes along with your booking',
    body: expect.stringContaining(nice(NEXT)),
  });
  await ask(`POST api/orders/${sail}/status`, { status: 'cancelled' }, guest);
  expect(await told()).toMatchObject({
    title: 'Do you still want this?',
    body: expect.stringContaining(`You have cancelled ${SAIL}`),
  });
});

test('who cancels their own place on a trip that sails reads so of what went with it', async () => {
  const { ask, guest, sail, meal, read, notes } = await outing();
  await ask(`POST api/orders/${sail}/status`, { status: 'cancelled' }, guest);
  const why = `You have cancelled ${SAIL}`;
  expect((await read(meal)).message).toContain(why);
  expect((await notes()).find(({ link }) => link.includes(meal))?.body).toContain(why);
});

/** Somebody lands, and an airport boat, a porter and a house wait for them. */
async function landing() {
  const town = await guestTown();
  const { ask, guest, own, book } = town;
  await ask('POST test/item', { title: HOUSE, business: own });
  await book(HOUSE, { qty: 3 });
  const lands = { flight: 'F540', lands: '12:00' };
  const porter = await book('Porter from the jetty', {
    facts: { ...lands, time: '12:40', place: 'the airport boat' },
    time: '12:40',
  });
  const wish = { direction: 'arrive', at: `${DAY} 12:00`, jetty: 'shela', people: 2, bags: 2 };
  const more = { flight: 'F540', kind: 'private', class: 'slow', sign: '', pay: 'cash', phone: '' };
  const { code } = (await ask<AirportBooked>('POST api/airport', { ...wish, ...more }, guest)).body.ride;
  return { ...town, porter, code };
}

test('who waits for an airport boat comes when it does, and so does the key of the house; who waits for a later flight stays', async () => {
  const { ask, guest, captain, porter, code, book, read, notes } = await landing();
  const later = { flight: '5Y 210', lands: '15:30', time: '16:10', place: 'the airport boat' };
  const other = await book('Porter from the jetty', { facts: later, time: '16:10' });
  await ask(`POST api/airport/${code}/time`, { at: `${DAY} 16:15` }, guest);
  expect(await read(porter)).toMatchObject({ date_for: DAY, time: '16:40', facts: {} });
  expect(await read(other)).toMatchObject({ date_for: DAY, time: '16:10' });
  const heard = (await notes(captain)).find(({ title }) => title === 'Your guest comes at another hour');
  expect(heard?.body).toContain(`${nice(DAY)} 16:15`);
});

test('when an airport boat does not come, its guest is asked whether they still want the porter, and the house hears', async () => {
  const { ask, signIn, guest, captain, porter, code, read, notes } = await landing();
  const agent = await signIn('agent@zandrel.example');
  const stands = async () => [
    (await notes()).find(({ link }) => link.includes(porter))?.title,
    (await read(porter)).part_off?.why,
  ];
  const still = async (until?: string) => {
    await ask('POST api/team/standstill', { what: 'boats', until }, agent);
    // The boats hear first.
    for (const _ of [1, 2]) await ask('POST test/wait', { ms: 1000 });
  };
  await still(`${DAY} 18:00`);
  expect(await stands()).toEqual(['Do you still want this?', expect.stringContaining('Shela jetty is off')]);
  await still();
  expect(await stands()).toEqual(['Your booking goes ahead', undefined]);
  await ask(`POST api/boats/rides/${code}/cancel`, {}, guest);
  // Who has wished it themselves cancels the porter by its own rule.
  expect(await stands()).toEqual(['Do you still want this?', undefined]);
  // Of the storm the house has heard as all houses do.
  const heard = (await notes(captain)).filter(({ title }) => /they come|may come/.test(title));
  expect(heard.map(({ title }) => title)).toEqual([
    'Ask your guest when they come: their boat is off',
    'No boat goes on that day: your guest may come later',
  ]);
});
