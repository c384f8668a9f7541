/*
 * Throws 140 random deeds at one small town and then checks that no boat, room, seat, piece or day
 * was sold beyond what there is. Orders that the server accepts leave their code in `codes`, from
 * which later deeds pay, cancel and move them. Refusals along the way pass unnoticed; what counts
 * is the town as it stands at the end. There, bookings and sunset sails become spans of time that
 * clash compares in pairs, while seats, stock and daily limits are summed.
 */
import { expect, test } from 'vitest';
import type { Sail } from '../../../src/boats/sails/types';
import type { Catch } from '../../../src/market/fish/types';
import type { OrderAnswer } from '../../../src/market/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { isBought } from '../../../src/places/orders/states';
import { add, momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Listing, Town } from '../../store/town';
import { dice } from '../../testing/dice';
import { freshTown } from '../../testing/fresh-town';
import type { KeptOrder } from '../orders/kept-order';

const phone = '0712345678';
/**
 * Twelve days from tomorrow on, as ahead starts at 0, and four hours a day: few enough for random
 * bookings to meet.
 */
const DAYS = Array.from({ length: 12 }, (_, ahead) => townDay(ahead + 1));
const HOURS = ['08:00', '10:00', '11:30', '14:00'];
const BOAT = 11;
const MINUTE = 60_000;
/** So long a boat is out with a sunset sail. */
const SAIL = 180;
const PORTERS = 10;

/** What one business sells: a house with its rooms and a package, a boat with its trips, a shop, land, six porters. */
const WARES: Partial<Listing>[] = [
  { id: 1, cat: 'stay', kind: 'stay.apartment', unit: 'night' },
  { id: 2, cat: 'stay', kind: 'stay.room', unit: 'night', parent_id: 1 },
  { id: 3, cat: 'stay', kind: 'stay.room', unit: 'night', parent_id: 1, book_type: 'request' },
  {
    id: 4,
    cat: 'experience',
    unit: 'package',
    book_type: 'request',
    more: { lets: { house: 1, nights: 3 } },
  },
  { id: 5, cat: 'experience', unit: 'person', boat_id: BOAT, shared: true, max_people: 4, minutes: 200 },
  { id: 6, cat: 'experience', unit: 'person', boat_id: BOAT, shared: false, max_people: 6, minutes: 90 },
  { id: 7, cat: 'transport', unit: 'boat', boat_id: BOAT, minutes: 60 },
  { id: 8, cat: 'realestate', kind: 'property.sale_house', book_type: 'request' },
  { id: 9, cat: 'shop', unit: 'piece' },
  { id: PORTERS, cat: 'service', kind: 'services.porter', unit: 'trip' },
];
// These indexes are positions, one below the id: WARES[4] is ware 5. Its 2 rows of 2 seats make
// the same 4 as its max_people, and the order notes below name them 1A to 2B.
WARES[4]!.more = { times: ['08:00', '14:00'], seats: { rows: 2, cols: 2, gap: [] } };
WARES[5]!.more = { times: ['10:00'] };
WARES[8]!.more = {
  variants: [
    { id: 1, name: 'Blue', stock: 3 },
    { id: 2, name: 'Red', stock: 2 },
  ],
};

/**
 * A claim on a boat or a house, from and until being moments in milliseconds. The span includes
 * from but not until, so one may begin at the moment another ends.
 */
interface Held {
  order: Pick<KeptOrder, 'item' | 'date_for' | 'time' | 'qty' | 'seats'>;
  item: Pick<Listing, 'id' | 'boat_id'>;
  from: number;
  until: number;
}

/** What two people have paid for and cannot both have. */
function clash(one: Held, other: Held): boolean {
  // A trip at 08:00 of 200 minutes holds its boat until 11:20: one at 11:30 is apart from it, one
  // at 10:00 is not.
  const apart = one.from >= other.until || other.from >= one.until;
  // Wares of the house have no boat_id, so two of them are equal here and go on, while a house and
  // a boat part ways.
  if (apart || one.item.boat_id !== other.item.boat_id) return false;
  const ids = [one.item.id, other.item.id];
  if (one.item.boat_id) {
    // On one boat an overlap is a clash, except for two parties of ware 5 that start together:
    // they share the trip and clash only over the same seat.
    if (ids[0] !== ids[1] || ids[0] !== 5 || one.from !== other.from) return true;
    return one.order.seats?.some(seat => other.order.seats?.includes(seat)) ?? false;
  }
  // Rooms 2 and 3 can be let side by side. Ware 1 is the whole house and ware 4 a package in it,
  // so either of them clashes with whatever overlaps it there, such as 4 with 2.
  return ids[0] === ids[1] || ids.includes(1) || ids.includes(4);
}

/**
 * For a stay qty counts the nights; the package lasts its 3 nights however many are ordered.
 */
const nights = ({ id }: Listing, qty: number): number => (id === 4 ? 3 : qty);
const count = (orders: readonly { qty: number }[]): number => orders.reduce((sum, { qty }) => sum + qty, 0);

test.each([3, 58])(
  'whatever people book, move, ask for and pay, nothing is sold twice (%i)',
  async seed => {
    const { roll, one } = dice(seed);
    const { ask, signIn } = freshTown('sold-once');
    const [guest, other, owner, nanny] = await Promise.all(
      ['guest', 'field', 'captain', 'nanny'].map(name => signIn(`${name}@zandrel.example`)),
    );
    const now = async () => (await ask<Town>('GET test/town')).body;
    const start = await now();
    const dish = start.items.find(({ title }) => title === 'Friday biryani')!;
    const business = start.businesses[0]!.id;
    const hours = { open_time: '00:00', last_time: '23:59', paused: false };
    // With these open hours, and bulk_qty far above the 1 to 3 portions asked for here, day_cap is
    // the limit that the orders run into.
    const kitchen = { ...hours, day_cap: 6, min_order: 0, bulk_qty: 50, bulk_hours: 4, villages: 'Shela' };
    // ware is spread last, so that a book_type of its own, as on wares 3, 4 and 8, replaces
    // 'instant'.
    const items = WARES.map(ware => ({
      title: `Ware ${ware.id}`,
      price: 1000,
      business,
      status: 'live',
      changed: 0,
      book_type: 'instant',
      ...ware,
    }));
    await ask('POST test/town', {
      playing: { host: 'silent', mode: 'mock' },
      items: [dish, ...items],
      businesses: start.businesses.map(one => (one.id === dish.business ? { ...one, kitchen } : one)),
      orders: [],
      hires: [],
    });
    const fish = { species: 'Tuna', kg: 9, price_kg: 500, landing: 'Shela', ready_at: `${townDay(9)} 00:00` };
    const { item_id: tuna } = (await ask<Catch>('POST api/catches', fish, owner)).body;
    const { body: people } = await ask<{ id: number }[]>('GET api/hire/workers?service=babysitter');

    /** A guest starts a sail, and the business takes it with one of its boats. */
    const sail = async () => {
      const wish = { kind: 'sunset', day: one(DAYS), at: one(HOURS), jetty: 'Shela jetty', mode: 'private' };
      const { token } = (await ask<Sail>('POST api/sails', { ...wish, my_seats: 2 }, guest)).body;
      await ask(`POST api/sails/${token}/take`, {}, owner);
      if (roll() < 0.2) await ask(`POST api/sails/${token}/giveback`, {}, owner);
    };

    // The day is the one first asked for and stays so when the order is moved; the weather deed
    // picks by it.
    const codes: [who: typeof guest, code: string, day: string][] = [];
    // Until an order has been accepted there is nothing to pick from, and this pair lets the deed
    // run all the same.
    const some = () => one(codes) ?? [guest, 'QZ', ''];
    const order = async () => {
      const who = one([guest, other]);
      const item_id = one([...items.map(({ id }) => id!), dish.id, tuna]);
      // Porters are ordered for one and the same day, 4 to 6 at a time, so two orders for one hour
      // (4 + 4 = 8) already ask for more than six.
      const day = item_id === PORTERS ? DAYS[0]! : one(DAYS);
      const some = 1 + Math.floor(roll() * 3);
      const wish = {
        item_id,
        qty: [7, 8].includes(item_id) ? 1 : item_id === PORTERS ? 3 + some : some,
        date_for: item_id === 8 || item_id === 9 || item_id === tuna ? undefined : day,
        food_slot: item_id === dish.id ? `${day} 12:00` : undefined,
        variant_id: item_id === 9 ? one([1, 2]) : undefined,
        note: `Time ${one(HOURS)} · Flight 5Y 210 · Seats ${one(['1A', '1B', '2A', '2B'])}`,
        pay_now: item_id !== dish.id && roll() < 0.5,
        phone,
      };
      const { body } = await ask<OrderAnswer>('POST api/orders', wish, who);
      if (body.order) codes.push([who, body.order.code, day]);
    };
    /** The owner says yes to what was asked for, and people pay what they have left lying. */
    const settle = async () => {
      const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
      for (const [who, code] of codes.filter(() => roll() < 0.4)) {
        await ask(`POST api/orders/${code}/status`, { status: 'awaiting_payment' }, owner);
        // Both ways of paying are tried on the same code, so what the first has paid comes to the
        // second once more.
        if (roll() < 0.7) await ask(`POST api/orders/${code}/pay`, { phone }, who);
        await ask('POST api/shop/pay', { codes: [code], deliver: [code], phone, drop }, who);
      }
    };
    const hire = async () => {
      // It is the same worker each time, so that hires meet on a day.
      const wish = { service: 'babysitter', worker_id: people[0]!.id, date_from: one(DAYS), days: 1, phone };
      const { code } = (await ask<{ code: string }>('POST api/hire', wish, guest)).body;
      if (!code) return;
      await ask(`POST api/hire/${code}/reply`, { price: 900, time: '18:00' }, nanny);
      // This comes between the price and the guest's yes, so the day may be blocked after it was
      // offered.
      if (roll() < 0.3) await ask('POST api/me/work/days', { blocked: [one(DAYS), wish.date_from] }, nanny);
      await ask(`POST api/hire/${code}/book`, {}, guest);
    };
    // 14 of the 23 entries place orders, about six deeds in ten; sails, hires, payments and
    // changes share the rest.
    const DEEDS = [
      ...Array.from({ length: 14 }, () => order),
      settle,
      () => ask(`POST api/orders/${some()[1]}/status`, { status: 'cancelled' }, owner),
      async () => {
        const front = one(DAYS);
        await ask('POST test/town', { fronts: [front] });
        for (const [who, code] of codes.filter(([, , day]) => day === front))
          await ask(`POST api/orders/${code}/weather`, { action: 'move', date: one(DAYS) }, who);
        // Cleared again, so that the front is there for these moves and not for the deeds that
        // follow.
        await ask('POST test/town', { fronts: [] });
      },
      async () => {
        const [who, code] = some();
        await ask(`POST api/orders/${code}/time`, { at: `${one(DAYS)} ${one(HOURS)}` }, who);
      },
      () =>
        ask(`POST api/provider/items/${one([1, 2, 3, 5, 7])}/days`, { date: one(DAYS), closed: true }, owner),
      hire,
      sail,
      sail,
      () => ask('POST test/wait', { ms: roll() * 120 * MINUTE }),
    ];
    for (let deed = 0; deed < 140; deed++) await one(DEEDS)();

    const town = await now();
    const sold = town.orders.filter(isBought);
    const of = (id: number) => sold.filter(({ item }) => item.id === id);
    const sails = town.sails!.flatMap(({ captain, boat, day, at, off }): Held[] => {
      if (off || captain !== business || !DAYS.includes(day)) return [];
      const from = momentOf(`${day} ${at}`);
      // Id 0 is none of the wares and there are no seats, so clash lets a sail share its boat with
      // nothing that overlaps it.
      const order = { item: { id: 0, title: 'Sail' }, date_for: day, time: at, qty: 1 };
      return [{ order, item: { id: 0, boat_id: boat }, from, until: from + SAIL * MINUTE }];
    });
    const held = sold.flatMap((bought): Held[] => {
      const item = town.items.find(({ id }) => id === bought.item.id)!;
      const day = bought.date_for;
      if (!day || item === undefined || (!item.boat_id && item.id! > 4)) return [];
      const from = momentOf(`${day} ${item.boat_id ? bought.time : '00:00'}`);
      // A stay of 2 nights from the 5th ends at midnight as the 7th begins, so the next guests can
      // have the 7th.
      const until = item.boat_id
        ? from + item.minutes! * MINUTE
        : momentOf(`${add(day, nights(item, bought.qty))} 00:00`);
      return [{ order: bought, item, from, until }];
    });
    const said = ({ order: { item, date_for, time, qty } }: Held) =>
      [item.title, date_for, time, qty].join(' ');
    const all = [...held, ...sails];
    // Each pair is compared once, as slice starts behind the first. The clashes are collected as
    // text, so a failure names both bookings.
    expect(
      all.flatMap((first, i) =>
        all
          .slice(i + 1)
          .flatMap(second => (clash(first, second) ? `${said(first)} and ${said(second)}` : [])),
      ),
    ).toEqual([]);
    // clash lets parties of ware 5 through when they start together, so the number aboard is
    // checked here.
    const boards = groupBy(of(5), ({ date_for, time }) => `${date_for} ${time}`);
    expect([...boards.values()].filter(on => count(on) > 4)).toEqual([]);
    // A day that its owner has closed is nobody's.
    const shut = (id: number) => town.items.find(item => item.id === id)!.more?.closed_days ?? [];
    expect(of(5).filter(({ date_for }) => shut(5).includes(date_for!))).toEqual([]);
    // A closed room closes the whole house too: with room 2 shut on the 5th, two nights from the
    // 4th in ware 1 or 4 would fail, but a stay that ends on the 5th would not.
    const closed = [...shut(1), ...shut(2), ...shut(3)].map(day => momentOf(`${day} 00:00`));
    const whole = held.filter(({ item }) => item.id === 1 || item.id === 4);
    expect(whole.filter(({ from, until }) => closed.some(day => day >= from && day < until))).toEqual([]);
    expect(of(8).length).toBeLessThan(2);
    const carried = groupBy(of(PORTERS), ({ time }) => time ?? '');
    expect([...carried.values()].filter(then => count(then) > 6)).toEqual([]);
    // stock is what came in and is not lowered by a sale, so it can be held against everything
    // sold: 3 of Blue, 2 of Red.
    for (const { id, stock } of town.items.find(item => item.id === 9)!.more!.variants!)
      expect(count(of(9).filter(({ variant }) => variant === id))).toBeLessThanOrEqual(stock!);
    expect(count(of(tuna))).toBeLessThanOrEqual(9);
    for (const day of DAYS)
      expect(count(of(dish.id).filter(({ date_for }) => date_for === day))).toBeLessThanOrEqual(6);
    const days = (town.hires ?? []).filter(({ status }) => status === 'confirmed').map(one => one.date_from);
    expect(new Set(days).size).toBe(days.length);
    // Without enough sales and sails the checks above would pass on nearly empty lists and prove
    // nothing.
    expect(sold.length).toBeGreaterThan(10);
    expect(sails.length).toBeGreaterThan(3);
  },
  120_000,
);
