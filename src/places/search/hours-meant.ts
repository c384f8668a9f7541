import { v346Fmt, v346Hm } from '../../shell/calendar/dates';
import type { Counted } from '../visit';
import type { SearchQuery } from './types';

const HALF_DAY = 12 * 60;

const PARTS: Partial<Record<string, [from: string, until: string]>> = {
  morning: ['05:00', '12:00'],
  afternoon: ['12:00', '17:30'],
  evening: ['17:00', '22:00'],
  night: ['19:00', '24:00'],
};
/** What is brought for the evening comes when people are at home; a sail begins earlier. */
const BROUGHT: typeof PARTS = { ...PARTS, evening: ['18:00', '22:00'] };

/** The hours that a sentence means: "at 7" may be in the morning and in the evening, "Saturday morning" is no hour. */
export interface HoursMeant {
  hours: string[];
  part?: [from: string, until: string];
}

export function hoursMeant(
  { time, early, due, parts = [] }: Pick<Counted, 'time' | 'early' | 'due' | 'parts'>,
  isBrought = false,
): HoursMeant {
  if (due === 'hour') return { hours: [], part: ['05:00', time ?? v346Fmt(v346Hm(early!) + HALF_DAY)] };
  if (time || early) return { hours: time ? [time] : [early!, v346Fmt(v346Hm(early!) + HALF_DAY)] };
  return { hours: [], part: parts.map(part => (isBrought ? BROUGHT : PARTS)[part]).find(Boolean) };
}

export const isMeant = (
  { hours, part: [from = '', until = ''] = ['', ''] }: HoursMeant,
  at: string,
): boolean => hours.includes(at) || (at >= from && at < until);

/** The parts of the day that a sentence names. */
export const partsNamed = ({ tonight, parts }: Pick<SearchQuery, 'tonight' | 'parts'>): string[] =>
  tonight ? ['evening', ...parts] : parts;

/** What a search means, where it says anything of the hour. A sail for the evening may leave before it. */
export function hoursAsked(query: SearchQuery): HoursMeant | undefined {
  const { hours, part } = hoursMeant({ ...query, parts: partsNamed(query) });
  if (query.after && hours[0]) return { hours, part: [hours[0], '24:00'] };
  if (part) return { hours, part: [part[0] === '12:00' ? part[0] : v346Fmt(v346Hm(part[0]) - 60), part[1]] };
  return hours.length ? { hours } : undefined;
}

/** The two of some hours that are nearest, as the day has them. */
export function nextTo({ hours, part }: HoursMeant, offered: readonly string[]): string[] {
  const away = (at: string): number =>
    Math.min(...[...hours, ...(part ?? [])].map(one => Math.abs(v346Hm(at) - v346Hm(one))));
  return offered
    .toSorted((a, b) => away(a) - away(b))
    .slice(0, 2)
    .sort();
}
