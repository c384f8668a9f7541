import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { joined } from '../../shell/text/text';
import type { Word } from '../../words';
import { forGuests, hasDay } from '../trip-plan/for-guests';
import type { DayEvent, DayPick, DaySail, DaysOverview } from '../types';

/** What is on in the town, and what of it a day offers. */

export const K29 = {
  data: { days: {}, events: [], sails: [] } as DaysOverview,
  /** When it was read, ms. */
  at: 0,
  /** The days that are chosen. */
  sel: [] as string[],
  /** What was offered last, by key. */
  rows: new Map<string, DayRow>(),
};

/** Something that a day offers. */
export interface DayRow extends DayPick {
  tag: Word;
}

const FRESH = 60_000;
const AHEAD = 60;

/** Reads what is on, at most once a minute. What cannot be read stays as it is known. */
export async function k29Load(): Promise<void> {
  if (!SV.on || now() - K29.at < FRESH) return;
  const path = `days?from=${townDay()}&to=${townDay(AHEAD)}`;
  const data = await api<DaysOverview>('GET', path).catch(() => undefined);
  if (data) Object.assign(K29, { data, at: now() });
}

/** How much is on that day. */
export function k29Marks(day: string): number {
  const { ev = 0, sail = 0 } = K29.data.days[day] ?? {};
  return ev + sail;
}

export const eventPick = ({ id, title, time, venue, price, book }: DayEvent, d: string): DayPick => ({
  ...{ k: `ev:${id}@${d}`, kind: 'ev', ref: id, d, t: title, s: joined(time, venue) },
  ...{ p: price, unit: '', free: !price && !book },
});

const sailRow = ({ token, day, title, at, jetty, price }: DaySail): DayRow => ({
  ...{ k: `sail:${token}`, kind: 'sail', ref: token, d: day, t: title, s: joined(at, jetty) },
  ...{ p: price, unit: '', free: false, tag: 'Shared sail · a seat' },
});

const IDEAS = 4;

/** What suits any day: the things to do that people like best. */
export const k29Any = (): CatalogueItem[] =>
  forGuests(DB.items)
    .filter(item => item.cat === 'experience' && hasDay(item))
    .sort((a, b) => b.pop - a.pop || (b.rating ?? 0) - (a.rating ?? 0))
    .slice(0, IDEAS);

const ideaRow = (item: CatalogueItem, d: string): DayRow => ({
  ...{ k: `it:${item.id}@${d}`, kind: 'it', ref: item.id, d, t: item.name, s: joined(item.sub, item.area) },
  ...{ p: item.price, unit: item.unit ?? '', free: false, tag: 'Any day' },
});

/** What a day offers: events, shared sails, then ideas. */
export const k29Rows = (day: string, ideas: readonly CatalogueItem[]): DayRow[] => [
  ...K29.data.events
    .filter(({ starts, ends = starts }) => starts <= day && day <= ends)
    .map(event => ({ ...eventPick(event, day), tag: 'Event' as const })),
  ...K29.data.sails.filter(sail => sail.day === day).map(sailRow),
  ...ideas.map(item => ideaRow(item, day)),
];
