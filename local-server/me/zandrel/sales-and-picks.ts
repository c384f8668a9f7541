/*
 * Answers two requests from fixed sample tables, matched by slug with the town's businesses. A
 * live sale repeats daily and stays listed without its business, while a pick without one is left
 * out.
 */
import type { BusinessPick, LiveSale } from '../../../src/me/zandrel/types';
import { townClock, townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { LIVE_SALES, PICKS } from '../../sample/me/sales-and-picks';

/** What the team points to: makers who sell live, and businesses that stand out. */
export const salesAndPicksRoutes: Routes = {
  'GET live-sales': ({ town }): LiveSale[] =>
    LIVE_SALES.map(([title, slug, from, to], id) => {
      // From the closing time on, the sale moves to the next day: with `to` at 18:00, 17:59 gives
      // `townDay(0)` and 18:00 gives `townDay(1)`.
      const day = townDay(Number(townClock() >= to));
      const name = town.businesses.find(business => business.slug === slug)?.name;
      return {
        id,
        title,
        starts: `${day} ${from}`,
        ends: `${day} ${to}`,
        live: day === townDay() && townClock() >= from,
        business: name ? { name } : undefined,
      };
    }).sort((one, other) => (one.starts < other.starts ? -1 : 1)),
  'GET picks': ({ town }): BusinessPick[] =>
    PICKS.filter(({ slug }) => town.businesses.some(business => business.slug === slug)),
};
