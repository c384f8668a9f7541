/*
 * Runs one town through fourteen months and checks that everything with a date gives its reminder
 * and ends by itself. The first half sets up dated listings, an unanswered order, an open Ramadan
 * setting and a community question, and proves that some of them show. The loop then moves time on
 * and collects notes and availability, and the rest checks what is left. The order matters, since
 * each later check of something gone relies on its having been there.
 */
import { expect, test } from 'vitest';
import type { Ramadan } from '../../../src/business/owner/extras-types';
import type { NewsCounts } from '../../../src/discover/types';
import type { Order } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import type { TownToday } from '../../../src/staff/reports/types';
import type { StockRow } from '../../../src/wizard/stock/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Thirty days, not a calendar month, so fourteen of them come to 420 days.
 */
const MONTH = 30 * 86_400_000;

test('fourteen months on, each date that somebody has typed has been reminded of and has ended what it ends', async () => {
  const { ask, signIn } = freshTown('year');
  const [host, guest, agent] = await Promise.all(
    ['captain', 'guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { items, businesses, people } = (await ask<Town>('GET test/town?items&businesses&people')).body;
  const captain = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  // The three listings are moved to this business, so all their reminders reach one person's
  // notes.
  const own = businesses.find(({ owners }) => owners.includes(captain))!;
  // Picks one listing each of shop, experience and stay that is bought at once and has no
  // variants.
  const [tablets, concert, house] = ['shop', 'experience', 'stay'].map(
    cat => items.find(one => one.cat === cat && one.book_type === 'instant' && !one.more?.variants)!,
  );
  // The loop looks after 30, 60, 90 days and so on. Day 200 lies between the sixth look at 180 and
  // the seventh at 210, and day 100 between the third at 90 and the fourth at 120.
  tablets!.more = { stock: 5, attrs: { expiry: townDay(200) } };
  concert!.more = { attrs: { day: townDay(100) } };
  const festival = { from: townDay(40), to: townDay(43), pct: 50 };
  // The house takes requests, so the order below stays open until somebody answers or its time
  // runs out.
  Object.assign(house!, { book_type: 'request', more: { seasons: { festival } } });
  for (const one of [tablets, concert, house]) one!.business = own.id;
  // Everybody the town plays is silent, so no answer can come from that side and the order has to
  // end through time alone.
  await ask('POST test/town', { items, playing: { mode: 'mock', host: 'silent', captains: 'silent' } });
  // The stay is 300 days ahead, well inside the 420, so even its own date has passed when the
  // order is read again.
  const wish = { item_id: house!.id, qty: 2, date_for: add(townDay(), 300), phone: '0712345678' };
  const { code } = (await ask<{ order: Order }>('POST api/orders', wish, guest)).body.order;
  const opens = async () => (await ask<Ramadan>('GET api/ramadan')).body.open.length > 0;
  await ask('PATCH api/provider/ramadan', { open: true }, host);
  // Without this check, the false at the end could also mean that it had never been open.
  expect(await opens()).toBe(true);
  await ask('POST api/community', { sec: 'ask', body: 'Who has seen a blue umbrella?' }, guest);

  const fresh = async () => (await ask<NewsCounts>('POST api/news', {})).body.week.ids.length;
  // The count has to start above nothing for the 0 a year later to mean something.
  expect(await fresh()).toBeGreaterThan(1);

  const there = async (id: number) => (await ask(`GET api/items/${id}`)).status === 200;
  // The notes are read again each month, and a set keeps one that is still listed from being
  // counted twice.
  const told = new Set<string>();
  const seen: boolean[][] = [];
  for (let month = 0; month < 14; month++) {
    await ask('POST test/wait', { ms: MONTH });
    const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, host)).body;
    for (const { title, body } of notes) told.add(`${title}: ${body}`);
    seen.push([await there(tablets!.id), await there(concert!.id)]);
  }
  // The tablets are sold for six whole months, and tickets for the concert for three.
  expect(seen.map(([sold]) => sold)).toEqual(seen.map((_, month) => month < 6));
  expect(seen.map(([, sold]) => sold)).toEqual(seen.map((_, month) => month < 3));
  // Other notes may have come in fourteen months; these four have to be among them.
  expect([...told]).toEqual(
    expect.arrayContaining([
      `Its date comes: after that nobody can buy it any more: ${tablets!.title}`,
      `Its date is over: nobody can buy or book it any more: ${tablets!.title}`,
      `Its date is over: nobody can buy or book it any more: ${concert!.title}`,
      `Your price for a festival needs the dates of the next one: ${house!.title}`,
    ]),
  );

  // What came a year ago is no news.
  expect(await fresh()).toBe(0);

  // Each Ramadan has its own answer.
  expect(await opens()).toBe(false);

  const order = (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  expect(order).toMatchObject({ status: 'cancelled', message: 'Nobody has answered in time' });
  expect((await ask<{ asks: object[] }>('GET api/community/asks', undefined, guest)).body.asks).toEqual([]);
  const { waits } = (await ask<TownToday>('GET api/team/today', undefined, agent)).body;
  // A cancelled order must not stay behind as work for the team.
  expect(waits!.filter(({ code: of }) => of === code)).toEqual([]);
  const rows = (
    await ask<StockRow[]>(`GET api/wiz/stock?q=${encodeURIComponent(tablets!.title)}`, undefined, host)
  ).body;
  // The owner still finds the tablets in the stock list with their expiry date, although guests
  // can no longer open them.
  expect(rows).toMatchObject([{ id: tablets!.id, expires: tablets!.more!.attrs!.expiry }]);
});
