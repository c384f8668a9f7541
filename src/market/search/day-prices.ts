import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wholeOrTenths } from '../../shell/text/text';
import { V44 } from '../state';

/** What a day costs at least, as it is written under it in the calendar. */

/** An amount in few letters: 1500 gives 1.5k. */
export const v44Short = (amount: number): string =>
  amount < 1000 ? String(amount) : `${wholeOrTenths(Math.round(amount / 100) / 10)}k`;

/** The lowest free price of each day under a tab, read once; none while nobody knows. */
export async function dayPrices(tab: string): Promise<Record<string, number> | undefined> {
  if (V44.prices[tab] || !SV.on) return V44.prices[tab];
  const { days } = await api<{ days?: Record<string, number> }>('GET', `calendar/prices?tab=${tab}`).catch(
    (): { days?: undefined } => ({}),
  );
  V44.prices[tab] = days;
  return days;
}
