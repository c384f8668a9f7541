/*
 * Holds back a stubbed forecast answer, lets screens queue for it, then releases it and counts the
 * redraws.
 */
import { expect, test, vi } from 'vitest';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { seaOn } from '../boats/known-sea';
import { followForecast } from './weather';

test('each screen that was opened before the forecast came is drawn once with it', async () => {
  let answer = (_got: Response): void => {};
  vi.stubGlobal('fetch', () => new Promise(got => (answer = got)));
  // With neither this base nor a forecast setting, no request starts and there is nothing to
  // answer.
  SV.base = 'http://localhost';
  const today = townDay();
  const [first, second] = [vi.fn(), vi.fn()];
  expect(seaOn(today)).toBe('');
  // The first screen joins twice, but the set holds it once and only the first removal redraws it.
  for (const screen of [first, second, first]) followForecast(screen);
  // Nobody says that the wind is not known while it is asked for.
  expect(seaOn(today)).toBe('');
  const day = { temperature_2m_max: [30], precipitation_probability_max: [0], wind_speed_10m_max: [32] };
  answer(Response.json({ daily: { time: [today], ...day } }));
  await vi.waitFor(() => expect(second).toHaveBeenCalledTimes(1));
  expect(first).toHaveBeenCalledTimes(1);
  expect(seaOn(today)).toContain('32 km/h');
});
