import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import type { Sea } from '../../../src/town/boats/may-go';
import { WINDY } from '../../../src/town/conditions/windy';
import type { Pages } from '../../asking/folder';
import type { Town } from '../../store/town';
import { stillUntil } from '../standstill';
import { highWaters } from './tides';

declare module '../../store/town' {
  interface Town {
    /** The days on which a front blows through, where it is not every sixth. */
    fronts?: string[];
  }
}

/** A day's weather: the same whenever it is asked for. */
export function weatherOn({ fronts }: Town, day: string): { warmest: number; rain: number; wind: number } {
  const n = daysBetween('2020-01-01', day);
  const front = fronts?.includes(day) ?? n % 6 === 2;
  const wave = Math.sin(n * 1.7) + Math.sin(n * 0.6);
  return {
    warmest: Math.round((30.5 + wave - (front ? 1.5 : 0)) * 10) / 10,
    rain: Math.round(front ? 65 + 10 * wave : 12 + 5 * wave),
    wind: Math.round((front ? 34 + 2 * wave : 18 + 4 * wave) * 10) / 10,
  };
}

export const windy = (town: Town, day: string): boolean => weatherOn(town, day).wind >= WINDY;

/** So many days ahead the weather is known. */
export const FORESEEN = 16;

/** What the town knows of the sea. */
export const townSea = (town: Town): Sea => ({
  wind: day => (day >= townDay() && day < townDay(FORESEEN) ? weatherOn(town, day).wind : undefined),
  highs: highWaters,
  storm: () => stillUntil(town, 'boats'),
});

/** The daily forecast in the form of the public service that the app reads. */
function forecast(town: Town, days: number) {
  const time = Array.from({ length: Math.min(FORESEEN, Math.max(1, days)) }, (_, ahead) =>
    add(townDay(), ahead),
  );
  const all = time.map(day => weatherOn(town, day));
  return {
    daily: {
      time,
      temperature_2m_max: all.map(({ warmest }) => warmest),
      precipitation_probability_max: all.map(({ rain }) => rain),
      wind_speed_10m_max: all.map(({ wind }) => wind),
    },
  };
}

export const forecastPages: Pages = {
  'GET /v1/forecast': (c, { town }) => c.json(forecast(town, Number(c.req.query('forecast_days')) || 7)),
};
