import { unitText } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { startTimes } from '../../places/catalogue/start-times';
import type { CatalogueItem } from '../../places/types';
import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { joined, money0 } from '../../shell/text/text';
import { costFor } from '../cost';
import { party } from '../party';
import type { DayPick } from '../types';

/** What somebody wants to do on which day. */

const withNew = (own: DayPick[], before: DayPick[]): DayPick[] => [
  ...own,
  ...before.filter(({ k }) => !own.some(one => one.k === k)),
];

const store = kept<DayPick[]>('qz29-picks', [], withNew);
const MOST = 200;

export function k29Picks(): DayPick[] {
  const list = store.get();
  return Array.isArray(list) ? list : [];
}

export const k29Save = (list: readonly DayPick[]): void => store.set(list.slice(0, MOST));
export const k29Has = (key: string): boolean => k29Picks().some(({ k }) => k === key);

/** The picks by day, the earliest first. */
export const byDay = (list = k29Picks()): DayPick[] => [...list].sort((a, b) => a.d.localeCompare(b.d));

/** Days that are over can no longer be booked. */
export const ahead = (): DayPick[] => byDay().filter(({ d }) => d >= townDay());

export const daysOf = (list: readonly DayPick[]): string[] => [...new Set(list.map(({ d }) => d))];

export const listingOf = ({ kind, ref }: DayPick): CatalogueItem | undefined =>
  kind === 'it' ? v30Item(ref) : undefined;

/** When a shared sail or an event begins: "08:30 · Shela jetty"; a thing that begins once a day begins then. */
export function hourOf(pick: DayPick): string | undefined {
  const item = listingOf(pick);
  const [time, another] = item ? startTimes(item) : (/\d\d:\d\d/.exec(pick.s) ?? []);
  return another ? undefined : time;
}

function cost(pick: DayPick): number {
  const item = listingOf(pick);
  return item ? costFor(item, party(pick.d)) : pick.p * party().people;
}

/** What the picks that are still ahead come to for everybody. */
export const k29Total = (): number => ahead().reduce((sum, pick) => sum + cost(pick), 0);

/** Places of the map are looked at, not sold. */
export const isSold = ({ kind }: DayPick): boolean => ['ev', 'sail', 'it'].includes(kind);

export function priceText(pick: DayPick): Html | undefined {
  const { kind, p, unit, free } = pick;
  if (!isSold(pick)) return undefined;
  if (free) return html`Free`;
  if (!p) return html`Ask for a price`;
  return kind === 'sail' ? html`${money0(p)} a seat` : html`${joined(money0(p), unit && unitText(unit))}`;
}
