import { canCome } from '../../market/booking/when-there';
import { hasLeft, inTownFrom } from '../../market/trips/hours';
import { DB } from '../../places/catalogue/db';
import { EVENTS } from '../../places/events';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import type { EventRecord } from '../../server/types';
import { townClock, townDay, v346Hm } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { joined } from '../../shell/text/text';
import { wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { isAhead } from '../hours';
import { SHARED, unlisted } from '../outings';
import { forGuests, hasDay } from '../trip-plan/for-guests';
import { sailKey } from './picks';
import type { DayEvent, DayPick, DaySail, DaysOverview } from './types';

/** What is on in the town, and what of it a day offers. */

/** What is on, day by day, and which days are chosen. */
export const K29 = {
  data: { days: {}, events: [], sails: [] } as DaysOverview,
  /** When it was read, ms. */
  at: 0,
  /** The days that are chosen. */
  sel: [] as string[],
  /** What was offered last, by key. */
  rows: new Map<string, DayRow>(),
  /** What was just taken out there, and can be picked again. */
  out: [] as DayPick[],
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

/** The shared sails of the days ahead that still have a seat. */
export async function readSails(): Promise<readonly DaySail[]> {
  await k29Load();
  return K29.data.sails;
}

/** Events say when they begin ("From 06:15"); so long after that they are taken to be over, minutes. */
const LASTS = 4 * 60;

/** It is over before somebody can come, or begins once they have left for their flight. */
export function isMissed({ time = '' }: Pick<DayEvent, 'time'>, day: string): boolean {
  const [begins = ''] = /\d\d?:\d\d/.exec(time) ?? [];
  if (!begins) return false;
  return v346Hm(begins) + LASTS < v346Hm(beginsFor(day)) || hasLeft(day, v346Hm(begins));
}

/** From when somebody can do something on a day: today from now on, and nothing before they have landed. */
export const beginsFor = (day: string): string =>
  [day === townDay() ? townClock() : '', inTownFrom(day)].sort()[1]!;

/** An event of the town as a day offers it. */
export const dayEvent = ({ tickets = [], link, ...event }: EventRecord): DayEvent => ({
  ...event,
  book: tickets.length > 0 || Boolean(link),
});

/** Until the days have been read, the events that the phone knows. */
const events = (): DayEvent[] => (K29.at ? K29.data.events : EVENTS.all.map(dayEvent));

const eventsOn = (day: string): DayEvent[] =>
  events().filter(
    event => event.starts <= day && day <= (event.ends || event.starts) && !isMissed(event, day),
  );

const sailsOn = (day: string): DaySail[] =>
  K29.data.sails.filter(
    ({ day: its, at }) =>
      its === day && day >= townDay() && at > beginsFor(day) && !hasLeft(day, unlisted(at, SHARED).ends),
  );

/** How much is on that day, and not over yet. */
export const k29Marks = (day: string): number => eventsOn(day).length + sailsOn(day).length;

export const eventPick = ({ id, title, time, venue, price, book }: DayEvent, d: string): DayPick => ({
  k: `ev:${id}@${d}`,
  kind: 'ev',
  ref: id,
  d,
  t: title,
  s: joined(time, venue),
  p: price,
  unit: '',
  free: !price && !book,
});

const sailRow = ({ token, day, title, at, jetty, price }: DaySail): DayRow => ({
  k: sailKey(token),
  kind: 'sail',
  ref: token,
  d: day,
  t: title,
  s: joined(at, wholeText(jetty)),
  p: price,
  unit: '',
  free: false,
  tag: 'Shared sail · a seat',
});

const IDEAS = 4;

/** What suits any day: the things to do that people like best. */
export const k29Any = (): CatalogueItem[] =>
  forGuests(DB.items)
    .filter(item => item.cat === 'experience' && hasDay(item))
    .sort((a, b) => b.pop - a.pop || (b.rating ?? 0) - (a.rating ?? 0))
    .slice(0, IDEAS);

const ideaRow = (item: CatalogueItem, d: string): DayRow => ({
  k: `it:${item.id}@${d}`,
  kind: 'it',
  ref: item.id,
  d,
  t: item.name,
  s: joined(item.sub, item.area),
  p: item.price,
  unit: item.unit ?? '',
  free: false,
  tag: 'Any day',
});

/** What a day offers: events, shared sails, then ideas. */
export const k29Rows = (day: string, ideas: readonly CatalogueItem[]): DayRow[] => [
  ...eventsOn(day).map(event => ({ ...eventPick(event, day), tag: 'Event' as const })),
  ...sailsOn(day).map(sailRow),
  ...ideas.filter(item => isAhead(item, day) && canCome(item, day)).map(item => ideaRow(item, day)),
];
