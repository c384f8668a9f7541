import type { FishingLog, SnorkelReport } from '../../../src/conditions/guides/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Routes } from '../../asking/ask';
import { LOGS } from '../../sample/conditions/guides/fishing-logs';
import { weatherOn } from '../../town/conditions/forecast';

/** How clear the sea is, and what it gave. */

const DAYS = 7;
const KNOT = 1.852;

/** Wind stirs up the sand: each four knots above a light breeze cost a dot. */
const scoreIn = (wind: number): number => Math.max(0, Math.min(5, 5 - Math.floor((wind - 6) / 4)));

export const seaRoutes: Routes = {
  'GET sea/snorkel': (): SnorkelReport => ({
    days: Array.from({ length: DAYS }, (_, ahead) => {
      const date = townDay(ahead);
      const wind_kn = weatherOn(date).wind / KNOT;
      return { date, score: scoreIn(wind_kn), wind_kn, waves_m: Math.round(wind_kn * 0.6) / 10 };
    }),
    note: 'Clearest in the hour around high tide. Never swim alone, and ask the captain about the current.',
  }),
  'GET fishing/report': (): FishingLog[] =>
    LOGS.map(([ago, species, count, kg, captain, area, released]) => ({
      ...{ day: townDay(-ago), species, count, kg, captain, area, released },
    })),
};
