import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import type { Sea } from '../../../src/town/boats/may-go';
import { WINDY } from '../../../src/town/conditions/windy';
import type { Pages } from '../../asking/folder';
import { highWaters } from './tides';

/** A day's weather: the same whenever it is asked for. Every sixth day or so a front blows through. */
export function weatherOn(day: string): { warmest: number; rain: number; wind: number } {
  const n = daysBetween('2020-01-01', day);
  const front = n % 6 === 2;
  const wave = Math.sin(n * 1.7) + Math.sin(n * 0.6);
  return {
    warmest: Math.round((30.5 + wave - (front ? 1.5 : 0)) * 10) / 10,
    rain: Math.round(front ? 65 + 10 * wave : 12 + 5 * wave),
    wind: Math.round((front ? 34 + 2 * wave : 18 + 4 * wave) * 10) / 10,
  };
}

export const windy = (day: string): boolean => weatherOn(day).wind >= WINDY;

/** What the town knows of the sea. */
export const townSea: Sea = { wind: day => weatherOn(day).wind, highs: highWaters };

/** The daily forecast in the form of the public service that the app reads. */
function forecast(days: number) {
  const time = Array.from({ length: Math.min(16, Math.max(1, days)) }, (_, ahead) => add(townDay(), ahead));
  const all = time.map(weatherOn);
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
  'GET /v1/forecast': c => c.json(forecast(Number(c.req.query('forecast_days')) || 7)),
};
