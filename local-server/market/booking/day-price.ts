import { daysOf, lessOffer, lineAmount } from '../../../src/places/prices/price';
import { add, momentOf, townDay, weekdayOf } from '../../../src/shell/calendar/dates';
import type { Season, Seasons } from '../../../src/wizard/types';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import { dealOn, hasDeals } from '../offers/deals';

declare module '../../store/town' {
  interface Details {
    /** Prices through the year, and until when its offer holds. */
    seasons?: Seasons;
    offer_until?: string;
  }
}

/** What a listing costs on a day. */

/** A room has the seasons of its house until it gets some of its own. */
export const seasonsOf = ({ items }: Town, { more, parent_id }: Listing): Seasons =>
  more?.seasons ?? withId(items, parent_id ?? 0)?.more?.seasons ?? {};

/** The percents by which its price changes. Where its own season and one of its business raise it, the higher counts. */
function changesOn(town: Town, item: Listing, day: string): number[] {
  const [own, quiet, deal] = [
    season(town, item, day),
    quietDay(town, item, day),
    dealOn(town, item, day)?.pct ?? 0,
  ];
  return own > 0 && deal > 0 ? [Math.max(own, deal), quiet] : [own, quiet, deal];
}

const isWithin = ({ from = '', to = '' }: Season, day: string): boolean => {
  if (!from || !to) return false;
  // What comes back each year may run over its end: 12-15 to 01-10.
  const date = day.slice(-from.length);
  return from <= to ? date >= from && date <= to : date >= from || date <= to;
};

/** A festival counts before the season that it falls in. */
export function season(town: Town, item: Listing, day: string): number {
  const { festival, high, low } = seasonsOf(town, item);
  return [festival, high, low].find(one => one && isWithin(one, day))?.pct ?? 0;
}

const MONDAY_TO_THURSDAY = [1, 2, 3, 4];

function quietDay(town: Town, item: Listing, day: string): number {
  const { pct = 0, days = [] } = seasonsOf(town, item).weekday ?? {};
  return pct && (days.length ? days : MONDAY_TO_THURSDAY).includes(weekdayOf(day) + 1) ? pct : 0;
}

/** The moment at which the offer of a listing ends; none when it goes on. */
const offerEnds = ({ more }: Listing): number =>
  more?.offer_until ? momentOf(`${add(more.offer_until, 1)} 00:00`) : Number.POSITIVE_INFINITY;

/** The percent that a listing is cheaper for whoever books it today. */
export const offerOf = (item: Listing): number => (Date.now() < offerEnds(item) ? (item.offer_pct ?? 0) : 0);

/** When guests were last to see something else of a listing: its offer ends by itself. */
export const changedAt = (item: Listing): number =>
  offerEnds(item) <= Date.now() ? Math.max(item.changed, offerEnds(item)) : item.changed;

/** The price of one night, person or piece on a day, before its offer. */
export const fullOn = (town: Town, item: Listing, day: string): number =>
  changesOn(town, item, day).reduce((price, pct) => Math.round((price * (100 + pct)) / 100), item.price);

/** The same with its offer taken off. */
export const priceOn = (town: Town, item: Listing, day: string): number =>
  lessOffer(fullOn(town, item, day), offerOf(item));

/** The prices of some days. */
export const pricesOn = (town: Town, item: Listing, days: readonly string[]): Record<string, number> =>
  Object.fromEntries(days.map(day => [day, priceOn(town, item, day)]));

/** The price of one, in whole shillings, as lists show it. */
export const oneOn = (town: Town, item: Listing, day: string): number => Math.round(priceOn(town, item, day));

/** The same for any day; where no season and no deal changes it, it is worked out once. */
export function oneOnEach(town: Town, item: Listing): (day: string) => number {
  const changes = Object.values(seasonsOf(town, item)).some(Boolean) || hasDeals(town, item);
  const usual = oneOn(town, item, townDay());
  return changes ? day => oneOn(town, item, day) : () => usual;
}

/** What so many cost together, as they would be ordered now: the one sum for orders, packages and proposals. */
export const costOf = (town: Town, item: Listing, line: Parameters<typeof lineAmount>[0]): number =>
  lineAmount(
    line,
    {
      ...item,
      price: priceOn(town, item, townDay()),
      offer: offerOf(item),
      minCharge: item.min_charge ?? 0,
    },
    pricesOn(town, item, daysOf(line, item.cat)),
  );
