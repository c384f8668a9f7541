/*
 * Checks what a listing costs on a day by asking a fresh town over its API and comparing the
 * answers with prices worked out by hand. townWith sets up one business with one listing and hands
 * back the calls for asking and ordering. Day prices, order amounts, catalogue changes and
 * availability are all held against the same kinds of rules. Dates count from today, since offers
 * and deals depend on the current moment.
 */
import { expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerItem } from '../../../src/places/types';
import { add, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const DAY = townDay(9);
/**
 * Without its year a season comes back each year: 2030-06-10 becomes 06-10, and isWithin compares
 * just as many characters.
 */
const monthDay = (day: string): string => day.slice(5);
const high = { from: monthDay(DAY), to: monthDay(add(DAY, 1)), pct: 20 };
/**
 * quietDay looks for weekdayOf plus one, so the same shift is needed here for the deal to fall on
 * DAY.
 */
const weekday = { days: [weekdayOf(DAY) + 1], pct: -10 };

const listing = (more: object, fields: object = {}) => ({
  id: 1,
  title: 'Sail',
  cat: 'experience',
  price: 2500,
  unit: 'person',
  business: 1,
  status: 'live',
  changed: 0,
  book_type: 'instant',
  more,
  ...fields,
});

async function townWith(item: object, business: object = {}) {
  const town = freshTown('day-prices');
  const host = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [], ...business };
  await town.ask('POST test/town', { playing: { host: 'silent' }, businesses: [host], items: [item] });
  const guest = await town.signIn('guest@zandrel.example');
  return {
    ...town,
    order: async (wish: object) =>
      (await town.ask<OrderAnswer & { error?: string }>('POST api/orders', { item_id: 1, ...wish }, guest))
        .body,
  };
}

const house = { cat: 'stay', unit: 'night', price: 10_000 };
const festival = { from: DAY, to: DAY, pct: 50 };
const last = { offer_pct: 15, price: 1250 };

// Percents follow one another: 2500 with 20 more is 3000, and 10 off that is 2700. A festival
// takes the place of the season, so 50 gives 3750 and not 4500. From 12-31 to 12-30 runs over the
// turn of the year and covers each day.
test.each([
  ['a high season', listing({ seasons: { high } }), [3000, 3000, 2500]],
  ['a festival within it', listing({ seasons: { high, festival } }), [3750, 3000, 2500]],
  ['a weekday deal within it', listing({ seasons: { high, weekday } }), [2700, 3000, 2500]],
  [
    'a season over the turn of the year',
    listing({ seasons: { low: { from: '12-31', to: '12-30', pct: -40 } } }),
    [1500, 1500, 1500],
  ],
  ['an offer that lasts', listing({ offer_until: townDay() }, last), [1062.5, 1062.5, 1062.5]],
  ['an offer that is over', listing({ offer_until: townDay(-1) }, last), [1250, 1250, 1250]],
  ['the nights of a house', listing({ seasons: { high } }, house), [12_000, 12_000, 10_000]],
])('%s makes the price of a day, and the order charges their sum', async (_, item, prices) => {
  const { ask, order } = await townWith(item);
  const out = add(DAY, 3);
  const { body } = await ask<Record<1, object>>(`GET api/prices?items=1&date=${DAY}&out=${out}`);
  expect(Object.values(body[1])).toEqual(prices);
  const { amount } = (await order({ qty: 3, date_for: DAY })).order;
  const [first = 0, second = 0, third = 0] = prices;
  // Nights are summed day by day, while people all pay the price of the first day. The offer
  // leaves 1062.5 for one, so three make 3187.5, and rounding comes last: 3188.
  expect(amount).toBe(Math.round(item.cat === 'stay' ? first + second + third : 3 * first));
});

test('an offer leaves the phones on the day after its last', async () => {
  const { ask } = await townWith(listing({ offer_until: townDay(-1) }, last));
  // The listing itself changed at 0, so what counts is the end of its offer, today at 00:00. Two
  // days back surely lies before that.
  const since = new Date(Date.now() - 2 * 86_400_000).toISOString();
  const { body } = await ask<{ items: ServerItem[] }>(`GET api/catalogue/changes?since=${since}`);
  expect(body.items).toMatchObject([{ id: 1, offer_pct: null }]);
});

test('phones hear of a season that has begun since they last asked', async () => {
  const today = { from: townDay(), to: townDay(3), pct: 20 };
  const { ask } = await townWith(listing({ seasons: { high: today } }));
  const since = new Date(Date.now() - 86_400_000).toISOString();
  const { body } = await ask<{ items: ServerItem[] }>(`GET api/catalogue/changes?since=${since}`);
  expect(body.items).toMatchObject([{ id: 1, price: 3000 }]);
});

test('closed days of the business and days sold on another site are closed, and no others', async () => {
  // The end of a busy span is free again, that of a closed one is not. Days 3 and 4 after DAY are
  // full, so two nights from day 2 fail and one from day 5 goes through.
  const busy = [[add(DAY, 3), add(DAY, 5)]];
  const { ask, order } = await townWith(listing({ outside: { url: '', busy } }, house), {
    closed: [{ from: DAY, to: add(DAY, 1) }],
  });
  const { body } = await ask<{ days: Record<string, string> }>('GET api/items/1/availability');
  expect(body.days).toEqual({
    [DAY]: 'closed',
    [add(DAY, 1)]: 'closed',
    [add(DAY, 3)]: 'full',
    [add(DAY, 4)]: 'full',
  });
  expect((await order({ qty: 2, date_for: add(DAY, 2) })).error).toContain('already booked');
  expect((await order({ qty: 1, date_for: add(DAY, 5) })).order.amount).toBe(10_000);
});

test.each([
  ['as many as come', { per_day: 0 }, undefined],
  ['the usual twelve', {}, 'At most 12 people go together'],
])('a listing takes %s', async (_, more, says) => {
  const { order } = await townWith(listing(more));
  const { error } = await order({ qty: 30, date_for: DAY });
  expect(error).toBe(says);
});

// 20 and 20 give 3000, not 3600, as only the higher raise counts. A cut is no raise, so 20 and -10
// both apply: 3000, then 2700.
test.each([
  [20, 20, 3000],
  [20, 50, 3750],
  [20, -10, 2700],
])('a season of %i % and one of its business of %i % raise a price once', async (pct, all, price) => {
  const { ask } = await townWith(listing({ seasons: { high: { ...high, pct } } }));
  const deal = { provider_id: 1, label: '', kind: 'season', pct: all, starts: DAY, ends: DAY };
  await ask('POST test/town', { offers: { deals: [deal], rules: {} } });
  const { body } = await ask(`GET api/prices?date=${DAY}&out=${add(DAY, 1)}&items=1`);
  expect(body).toEqual({ 1: { [DAY]: price } });
});

test('a deal changes the price on its days, that of a listing before the one of its business', async () => {
  const { ask, order } = await townWith(listing({}));
  const deal = { label: '', starts: '', ends: '' };
  // The listing's own deal wins today and tomorrow, 2000; the third day falls to the deal of its
  // business, 3000, and the fourth to none. The 90 percent belong to another business and must not
  // show.
  const deals = [
    { ...deal, provider_id: 1, kind: 'season', pct: 20, starts: townDay(), ends: townDay(2) },
    { ...deal, item_id: 1, kind: 'lastminute', pct: -20 },
    { ...deal, provider_id: 2, kind: 'season', pct: 90, starts: townDay(), ends: DAY },
  ];
  await ask('POST test/town', { offers: { deals, rules: {} } });
  const { body } = await ask<Record<1, object>>(`GET api/prices?items=1&date=${townDay()}&out=${townDay(4)}`);
  expect(Object.values(body[1])).toEqual([2000, 2000, 3000, 2500]);
  expect((await order({ qty: 2, date_for: townDay(1) })).order.amount).toBe(4000);
});
