import type { Shown } from '../../../src/staff/planning/types';
import { SEASONS } from '../../sample/wizard/sample-seasons';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Absent until the team changes one. */
    seasons?: KeptSeason[];
  }
}

export interface KeptSeason {
  id: number;
  title: string;
  /** 1 to 12, ascending. */
  months: number[];
  body: string;
  /** One of the winds by which boats sail. */
  wind?: true;
  /** What only the team reads. */
  team_note?: string;
  status?: Shown;
}

/** Events and seasons count together. */
const FIRST_ID = 101;

export const seasonsOf = (town: Town): KeptSeason[] =>
  town.seasons ?? SEASONS.map((season, index) => ({ id: FIRST_ID + index, ...season }));

const isLive = ({ status = 'live' }: KeptSeason): boolean => status === 'live';

/** What it is the time for between two days, as guests see it. */
export const seasonsDuring = (town: Town, from: string, to: string): KeptSeason[] =>
  seasonsOf(town).filter(
    season => isLive(season) && [from, to].some(day => season.months.includes(Number(day.slice(5, 7)))),
  );

/** The winds of the year, a line each. */
export const winds = (town: Town): string =>
  seasonsOf(town)
    .filter(season => season.wind && isLive(season))
    .map(season => `${season.title} (${monthsOf(season)}): ${season.body}`)
    .join('\n');

const MONTHS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

const after = (month: number, by: 1 | -1): number => ((month - 1 + by + 12) % 12) + 1;

/** The months of a season in words: "November to March". */
export function monthsOf({ months }: Pick<KeptSeason, 'months'>): string {
  if (months.length === 12) return 'All year';
  return months
    .filter(month => !months.includes(after(month, -1)))
    .map(first => {
      let last = first;
      while (months.includes(after(last, 1))) last = after(last, 1);
      return first === last ? MONTHS[first - 1] : `${MONTHS[first - 1]} to ${MONTHS[last - 1]}`;
    })
    .join(', ');
}
