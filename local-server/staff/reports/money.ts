/*
 * Works out for staff what was earned, who sells most or has gone quiet, what the sign-ups of
 * field agents bring, and what guests sought or asked for without an answer. Bookings are counted
 * from the orders, while sums of money come from the ledger entries. Spans of days start at a
 * midnight in the town through firstOf, which boughtSince and soldSince share. The morning figures
 * reuse soldSince and total, so a change to either shows there as well.
 */
import { groupBy } from '../../../src/places/feed/group-by';
import { isBought } from '../../../src/places/orders/states';
import { momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import type { FieldAgent, LostSales, TownMoney } from '../../../src/staff/reports/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { type Entry, earned, entriesRead } from '../../business/ledger/entries';
import type { KeptOrder } from '../../market/orders/kept-order';
import { countedBetween } from '../../store/counts';
import type { Business, Town } from '../../store/town';

/** Who earns, who has gone quiet, and what guests wanted in vain. */
export const moneyRoutes: Routes = {
  'GET team/money': (ask): TownMoney => {
    allowed(ask, staffOnly);
    const { town } = ask;
    const week = soldSince(town, WEEK);
    // Unlike the week's figures, referrals have no time limit: these are bought orders of any age,
    // grouped by the slug in their ref.
    const sent = groupBy(town.orders.filter(isBought), ({ ref }) => ref);
    return {
      week: {
        bookings: boughtSince(town, WEEK).length,
        value: total(week, ({ paid, back }) => paid - back),
        commission: total(week, ({ fee }) => fee),
      },
      top: busiest(town),
      quiet: quiet(town),
      referrals: town.businesses
        .map(({ name, slug }) => ({ name, n: sent.get(slug)?.length ?? 0 }))
        .filter(({ n }) => n > 0)
        .sort((one, other) => other.n - one.n),
    };
  },
  'GET team/agents': (ask): FieldAgent[] => {
    allowed(ask, staffOnly);
    const { town } = ask;
    // Filtered once, outside the loop over people, because every agent is measured against the
    // same thirty days.
    const month = boughtSince(town, MONTH);
    const signedBy = groupBy(town.businesses, ({ signed_up_by }) => signed_up_by);
    return town.people
      .map(({ id, name }) => {
        const signed = signedBy.get(id) ?? [];
        const theirs = signed.map(({ id }) => id);
        return {
          name,
          signed: signed.length,
          live: signed.filter(isLive).length,
          bookings: theirs.length && month.filter(({ business }) => theirs.includes(business)).length,
        };
      })
      .filter(({ signed }) => signed > 0)
      .sort((one, other) => other.signed - one.signed);
  },
  'GET team/lost': (ask): LostSales => {
    allowed(ask, staffOnly);
    const { town } = ask;
    // From 29 days back up to today makes thirty days. The counter names carry the search after a
    // prefix, which is cut off again here.
    const missed = Object.entries(countedBetween(town, townDay(1 - MONTH), townDay()))
      .filter(([what]) => what.startsWith(MISSED))
      .map(([what, n]) => ({ q: what.slice(MISSED.length), n }));
    // Without any help_offers the set is empty, and each open request counts as unanswered.
    const answered = new Set(town.help_offers?.map(({ request }) => request));
    return {
      searches: missed.sort((one, other) => other.n - one.n).slice(0, MOST),
      unanswered: (town.help_requests ?? [])
        .filter(({ id, closed }) => !closed && !answered.has(id))
        .map(({ body, made }) => ({ body, created_at: townTime(made) }))
        .reverse(),
    };
  },
};

const WEEK = 7;
const MONTH = 30;
const MOST = 30;
const MISSED = 'missed ';

/**
 * Adds up the earned share unless the caller names another figure; no entries give 0.
 */
export const total = (entries: readonly Entry[], of: (entry: Entry) => number = earned): number =>
  entries.reduce((all, entry) => all + of(entry), 0);

/**
 * Today is one of the days: 1 gives today's midnight, 7 the midnight six days ago.
 */
const firstOf = (days: number): number => momentOf(`${townDay(1 - days)} 00:00`);

/** What was bought in the last days, today among them. */
function boughtSince(town: Town, days: number): KeptOrder[] {
  const first = firstOf(days);
  return town.orders.filter(order => isBought(order) && order.made >= first);
}

/** All that was earned through the app in the last days. */
export function soldSince(town: Town, days: number): Entry[] {
  // The upper bound keeps out entries dated later than now, which the ledger may hold.
  const [first, now] = [firstOf(days), Date.now()];
  return entriesRead(town).filter(({ at, cash }) => !cash && at >= first && at <= now);
}

const isLive = ({ status }: Business): boolean => status === 'live';

function busiest(town: Town): TownMoney['top'] {
  const all = new Map<string, TownMoney['top'][number]>();
  const names = new Map(town.businesses.map(({ id, name }) => [`business ${id}`, name]));
  // An entry without an earner finds no name and is skipped, as is one that was paid back in full.
  // A sale of 1,000 with 200 back adds 1 to the count and 800 to the sum.
  for (const { to = '', paid, back } of soldSince(town, MONTH)) {
    const name = names.get(to);
    if (!name || paid <= back) continue;
    const { n, a } = all.get(to) ?? { n: 0, a: 0 };
    all.set(to, { name, n: n + 1, a: a + paid - back });
  }
  return [...all.values()].sort((one, other) => other.a - one.a).slice(0, 10);
}

/** Those who sell something and had no booking for a month: first those who had one, the last to go quiet at the top. */
function quiet(town: Town): TownMoney['quiet'] {
  // Latest sale of each earner that was not wholly paid back. Cash sales count here, unlike in
  // soldSince, since they too show that a business is active.
  const last = new Map<string, number>();
  for (const { to = '', at, paid, back } of entriesRead(town))
    if (paid > back) last.set(to, Math.max(at, last.get(to) ?? 0));
  const sells = new Set(
    town.items.filter(({ price, demo }) => price && !demo).map(({ business }) => business),
  );
  // Thirty days back, so one day earlier than firstOf(MONTH) would give. Businesses without a sale
  // stand at 0, which passes this test, sorts them last and ends as null.
  const before = momentOf(`${townDay(-MONTH)} 00:00`);
  return town.businesses
    .filter(
      business =>
        isLive(business) && sells.has(business.id) && (last.get(`business ${business.id}`) ?? 0) < before,
    )
    .map(({ id, name }) => ({ name, at: last.get(`business ${id}`) ?? 0 }))
    .sort((one, other) => other.at - one.at)
    .slice(0, MOST)
    .map(({ name, at }) => ({ name, last: at ? townTime(at) : null }));
}
