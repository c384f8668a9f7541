import type { Word } from '../../words';

/** What the sky is like: the weather of half a day, the usual one of a month, and the moon. */

/** Weather codes of the world's weather service, up to each of these. */
const SIGNS: [upTo: number, sign: string][] = [
  [1, '☀️'],
  [3, '⛅'],
  [48, '🌫'],
  [67, '🌧'],
  [82, '🌦'],
];

export const V30_WX = (code?: number): string =>
  code === undefined ? '' : (SIGNS.find(([upTo]) => code <= upTo)?.[1] ?? '⛈');

const SEASONS: [last: number, sign: string, text: Word][] = [
  [3, '☀️', 'Kaskazi — hot and dry, calm sea in the mornings'],
  [6, '🌧', 'Long rains — May is the wettest month'],
  [9, '💨', 'Kusi — windy and cooler, rougher sea'],
  [10, '☀️', 'Dry and warm'],
  [11, '🌦', 'Short rains — showers, mostly short'],
  [12, '☀️', 'Kaskazi begins — hot and dry'],
];

/** The usual weather of a month, YYYY-MM. */
export function V30_SEASON(month: string): { sign: string; text: Word } {
  const [, sign, text] = SEASONS.find(([last]) => Number(month.slice(5)) <= last)!;
  return { sign, text };
}

const MONTH = 2_551_443;
const A_NEW_MOON = Date.UTC(1970, 0, 7, 20, 35) / 1000;
const [FULL, LAST] = [14.77, 28.5];

/** New and full moon bring the big tides. */
export function v30Moon(date: string): string {
  const age = ((Date.parse(`${date}T12:00Z`) / 1000 - A_NEW_MOON) % MONTH) / 86_400;
  if (age < 1 || age > LAST) return '🌑';
  return Math.abs(age - FULL) < 1 ? '🌕' : '';
}
