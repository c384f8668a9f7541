import { unitText } from '../../places/catalogue/buying';
import { isTownKnown, v30Item } from '../../places/catalogue/find';
import { startTimes } from '../../places/catalogue/start-times';
import { listedNow, readEvents } from '../../places/events';
import { costFor, priceOn, readCosts } from '../../places/prices/day-prices';
import type { Guests } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { visitRuns } from '../../places/visit';
import { kept } from '../../server/account/kept';
import { runs, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { shortened } from '../../shell/storage/shortened';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, wholeText } from '../../shell/text/words';
import { chosenHour, pickBooked, stillFor } from '../booked';
import { partTaken, readHours } from '../hours';
import { party } from '../party';
import type { PartOfDay } from '../types';
import type { DayPick } from './types';

/** What somebody wants to do on which day. */

const withNew = (own: DayPick[], before: DayPick[]): DayPick[] => [
  ...own,
  ...before.filter(({ k }) => !own.some(one => one.k === k)),
];

const store = kept<DayPick[]>('qz29-picks', [], withNew);
/** So many stay of those whose day is over, the newest. */
const MOST = 50;

export function dayPicks(): DayPick[] {
  const list = store.get();
  if (!Array.isArray(list)) return [];
  // What was picked for two of its days stands once where both have moved to.
  return [...new Map(list.map(asItIs).map(pick => [pick.k, pick])).values()];
}

/** The town may have moved an event that is still ahead. */
function asItIs(pick: DayPick): DayPick {
  const event = pick.kind === 'ev' && pick.d >= townDay() && listedNow(Number(pick.ref));
  if (!event) return pick;
  const { id, title, time, venue, starts, ends } = event;
  const now = { ...pick, t: title, s: joined(time, venue) };
  if (starts <= pick.d && pick.d <= (ends || starts)) return now;
  const was = pick.was ?? pick.d;
  return { ...now, k: `ev:${id}@${starts}`, d: starts, was: was === starts ? undefined : was };
}

export const k29Save = (list: readonly DayPick[]): void =>
  void store.set(shortened(list.toReversed(), MOST, ({ d }) => d >= townDay()).toReversed());
export const k29Has = (key: string): boolean => dayPicks().some(({ k }) => k === key);

/** The picks by day, the earliest first. */
export const byDay = (list = dayPicks()): DayPick[] => [...list].sort((a, b) => a.d.localeCompare(b.d));

/** Days that are over can no longer be booked. */
export const ahead = (): DayPick[] => byDay().filter(({ d }) => d >= townDay());

/** Whether something stands on one of the days to come. */
export const isAmong = (kind: string, ref: string): boolean =>
  ahead().some(pick => pick.kind === kind && String(pick.ref) === ref);

export const daysOf = (list: readonly DayPick[]): string[] => [...new Set(list.map(({ d }) => d))];

export const listingOf = ({ kind, ref }: DayPick): CatalogueItem | undefined =>
  kind === 'it' ? v30Item(ref) : undefined;

/** Its business or the town has taken it off: the phone reads first what a plan has named. */
export const isNotOffered = (pick: DayPick): boolean =>
  pick.kind === 'ev'
    ? listedNow(Number(pick.ref)) === null
    : pick.kind === 'it' && isTownKnown() && !listingOf(pick);

/**
 * When a pick begins: at the hour that was chosen for it, or at its only one. Shared sails and events say theirs: "08:30 ·
 * Shela jetty".
 */
export function hourOf(pick: DayPick): string | undefined {
  const item = listingOf(pick);
  if (!item) return /\d\d:\d\d/.exec(pick.s)?.[0];
  const [time, another] = startTimes(item);
  return chosenHour(item, pick.d) ?? pick.time ?? (another ? undefined : time);
}

/** The key of a pick that is a seat on a shared sail. */
export const sailKey = (sail: string): string => `sail:${sail}`;
export const sailOf = (key: string): string | undefined => /^sail:(.+)/.exec(key)?.[1];

/** What a pick is called: a shared sail by its kind, which the town says in English. */
export const nameOfPick = ({ kind, t }: DayPick): string => (kind === 'sail' ? wholeText(t) : t);

/** The hour, or those that can be chosen, and where it is. */
export function whenAndWhere(pick: DayPick): string {
  const item = listingOf(pick);
  return item ? joined(hourOf(pick) ?? startTimes(item).join(' / '), pick.s) : mixedText(pick.s);
}

export const partOfPick = (pick: DayPick): PartOfDay | undefined => partTaken(listingOf(pick), hourOf(pick));

/** Everybody comes, and stays in a house from that day to the end of the visit, in each of its stretches. */
export function partiesFor(pick: DayPick): [Guests, ...Guests[]] {
  const nights = visitRuns().flatMap(run => run.filter(night => night >= pick.d));
  const isStay = listingOf(pick)?.cat === 'stay' && nights[0] === pick.d;
  const [first = [pick.d], ...later] = isStay ? runs(nights) : [];
  const stay = (run: readonly string[]): Guests => ({ ...party(run[0]!), nights: run.length });
  return [stay(first), ...later.map(stay)];
}

export const partyFor = (pick: DayPick): Guests => partiesFor(pick)[0];

/** What a pick comes to for everybody; 0 for what is free or has no price yet. */
export function costOfPick(pick: DayPick): number {
  const item = listingOf(pick);
  if (!item) return pick.p * party().people;
  return partiesFor(pick).reduce((sum, one) => sum + costFor(item, stillFor(item, one)), 0);
}

/** Picked listings, each with who comes. */
export const wantedOf = (picks: readonly DayPick[]): { item: CatalogueItem; party: Guests }[] =>
  picks.flatMap(pick => {
    const item = listingOf(pick);
    return item ? partiesFor(pick).map(party => ({ item, party })) : [];
  });

/** Asks when picks begin, whether they can be had and what they cost on their days; tells whether any of that is new. */
export async function readPicks(picks: readonly DayPick[]): Promise<boolean> {
  const wanted = wantedOf(picks);
  const events = picks.some(({ kind }) => kind === 'ev');
  return (await Promise.all([readHours(wanted), readCosts(wanted), events && eventsChanged()])).includes(
    true,
  );
}

async function eventsChanged(): Promise<boolean> {
  const shown = (): string => JSON.stringify(dayPicks().map(pick => [pick, isNotOffered(pick)]));
  const before = shown();
  await readEvents();
  return shown() !== before;
}

/** What the picks that are still ahead, and not booked, come to for everybody. */
export const k29Total = (): number =>
  ahead().reduce((sum, pick) => (pickBooked(pick) ? sum : sum + costOfPick(pick)), 0);

/** Places of the map are looked at, not sold. */
export const isSold = ({ kind }: DayPick): boolean => ['ev', 'sail', 'it'].includes(kind);

export function priceText(pick: DayPick): Html | undefined {
  const { kind, p, unit, free, d } = pick;
  const item = listingOf(pick);
  const price = item ? priceOn(item, d) : p;
  if (!isSold(pick)) return undefined;
  if (free) return html`Free`;
  if (!price) return html`Ask for a price`;
  return kind === 'sail'
    ? html`${money0(price)} a seat`
    : html`${joined(money0(price), unit && unitText(unit))}`;
}
