/*
 * Answers how clear the sea will be and what the crews have caught. The snorkel days are worked
 * out from the wind of the forecast at each request and stored nowhere. Fishing logs are kept on
 * the town in the order they were sent, and the report turns them round and puts the sample logs
 * after them.
 */
import type { FishingLog, SnorkelReport } from '../../../src/conditions/guides/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { KNOT } from '../../../src/town/boats/fares';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, text, whole } from '../../asking/fields';
import { ownUpload } from '../../media/uploads';
import { LOGS } from '../../sample/conditions/guides/fishing-logs';
import { weatherOn } from '../../town/conditions/forecast';

declare module '../../store/town' {
  interface Town {
    /** What crews have written into the fishing report. */
    fishing_logs?: (FishingLog & { person: number })[];
  }
}

/** How clear the sea is, and what it gave. */

const HEAVIEST = 2000;
/**
 * Beyond this many logs the oldest are dropped.
 */
const MOST = 200;

const DAYS = 7;

/** Wind stirs up the sand: each four knots above a light breeze cost a dot. */
const scoreIn = (wind: number): number => Math.max(0, Math.min(5, 5 - Math.floor((wind - 6) / 4)));

export const seaRoutes: Routes = {
  'GET sea/snorkel': ({ town }): SnorkelReport => ({
    days: Array.from({ length: DAYS }, (_, ahead) => {
      const date = townDay(ahead);
      // At 12 knots `scoreIn` takes off floor((12 - 6) / 4) = 1 and gives 4; from 26 knots on the
      // score is 0.
      const wind_kn = weatherOn(town, date).wind / KNOT;
      // Rounding before the division leaves one decimal: 12 knots give round(7.2) / 10 = 0.7.
      return { date, score: scoreIn(wind_kn), wind_kn, waves_m: Math.round(wind_kn * 0.6) / 10 };
    }),
    note: 'Clearest around low tide. Never swim alone, and ask the captain about the current.',
  }),
  'GET fishing/report': ({ town }): FishingLog[] => [
    ...(town.fishing_logs ?? []).map(({ person: _, ...log }) => log).reverse(),
    ...LOGS.map(([ago, species, count, kg, captain, area, released]) => ({
      day: townDay(-ago),
      species,
      count,
      kg,
      captain,
      area,
      released,
    })),
  ],
  'POST fishing/report': ask => {
    const { town, body } = ask;
    const { id: person, name: captain } = signedIn(ask);
    const kg = text(body, 'kg');
    // An empty weight passes and is kept as null. '0' and 'abc' are both refused, since NaN fails
    // each comparison.
    if (kg && !(Number(kg) > 0 && Number(kg) <= HEAVIEST)) refuse(400, 'Type the weight in kilos');
    const log = {
      person,
      captain,
      day: townDay(),
      species: text(body, 'species') || 'Fish',
      count: whole(body, 'count', 1, 1000),
      kg: kg ? Number(kg) : null,
      area: text(body, 'area'),
      released: flag(body, 'released'),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
    };
    // New logs go to the end because `slice(-MOST)` keeps the end: the 201st pushes out the first.
    town.fishing_logs = [...(town.fishing_logs ?? []), log].slice(-MOST);
  },
};
