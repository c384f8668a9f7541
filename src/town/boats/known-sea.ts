import { stillUntil } from '../../server/link/standstill';
import { momentOf } from '../../shell/calendar/dates';
import { now, phone } from '../../shell/clock';
import { FUN } from '../conditions/tides';
import { forecast, knownForecast, mayStillCome } from '../conditions/weather';
import type { BoatClass } from './fares';
import type { Jetty } from './jetty-list';
import { caution, outing, type Passage, refusal, type Sea, whyNotGo } from './may-go';

/** The sea as far as this phone knows it: the forecast that it has read, and its tide table. */
export const knownSea: Sea = {
  storm: () => stillUntil('boats'),
  wind: day => knownForecast()?.get(day)?.wind,
  highs(day) {
    const { hours = [], extremes = [] } = FUN.tides ?? {};
    const [first = '', last = ''] = [hours[0]?.[0], hours.at(-1)?.[0]];
    if (!phone.knowsTime || day < first.slice(0, 10) || day >= last.slice(0, 10)) return undefined;
    return extremes.flatMap(({ type, at }) => (type === 'high' && at.startsWith(day) ? momentOf(at) : []));
  },
};

/** What somebody has to know who goes there. The wind is not unknown while its forecast is still to come. */
export const careFor = (way: Passage): string => (mayStillCome() ? '' : caution(way, knownSea));

/** Why no trip goes out on a day, or what to mind on it. */
export const seaOn = (day: string): string => refusal(outing(day), knownSea) || careFor(outing(day));

/** Whether the weather keeps boats for pleasure in on a day, once its forecast has come. */
export async function keepsIn(day: string): Promise<boolean> {
  await forecast();
  return whyNotGo(outing(day), knownSea) !== undefined;
}

/** A way by a boat that is asked for now. */
export const wayNow = (from: Jetty, to: Jetty, boat: BoatClass): Passage => ({
  from,
  to,
  boat,
  at: phone.knowsTime ? now() : undefined,
});

export const goesNow = (...way: Parameters<typeof wayNow>): boolean => !whyNotGo(wayNow(...way), knownSea);
