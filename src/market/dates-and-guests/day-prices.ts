import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wholeOrTenths } from '../../shell/text/text';
import { party } from '../booking/booked';
import { V42, V44 } from '../state';

/** What a day costs at least, as it is written under it in the calendar. */

/** An amount in few letters: 1500 gives 1.5k. */
export const v44Short = (amount: number): string =>
  amount < 1000 ? String(amount) : `${wholeOrTenths(Math.round(amount / 100) / 10)}k`;

/** What is asked for: where somebody sleeps, the price is that for all who come. */
const asked = (tab: string): string =>
  `calendar/prices?tab=${tab}${tab === 'stay' && party() > 1 ? `&people=${party()}&rooms=${V42.rooms}` : ''}`;

/** The lowest free price of each day under a tab, as far as it has been read. */
export const knownPrices = (tab: string): Record<string, number> | undefined => V44.prices[asked(tab)];

/** The same, read once; none while nobody knows, or when it is for other people than those who come by now. */
export async function dayPrices(tab: string): Promise<Record<string, number> | undefined> {
  const path = asked(tab);
  if (!V44.prices[path] && SV.on)
    V44.prices[path] = await api<{ days?: Record<string, number> }>('GET', path).then(
      ({ days }) => days,
      () => undefined,
    );
  return path === asked(tab) ? V44.prices[path] : undefined;
}
