import { v344IsShop } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { opensAt } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { V30 } from '../../places/state';
import type { CatalogueItem, Provider } from '../../places/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { fieldTime, moment, nice, townDay, townMoment } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { k22Tick } from '../../shell/motion';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { V344 } from '../state';
import { nextRound, ROUND_LASTS, type Round, USUAL_ROUNDS } from './next-round';
import type { DeliveryRounds } from './types';

const FRESH = 10 * 60_000;

/** Learns when deliveries leave; the answer holds for ten minutes. */
export async function v344Rounds(): Promise<void> {
  if (!SV.on || now() - V344.roundsAt < FRESH) return;
  const rounds = await api<DeliveryRounds>('GET', 'deliveries/rounds').catch(() => undefined);
  if (rounds) Object.assign(V344, { rounds, roundsAt: now() });
}

/** From when on all shops can hand these things over: now, unless one is closed. A kitchen has hours of its own. */
export const handedOverFrom = (items: readonly CatalogueItem[]): number =>
  Math.max(now(), ...items.filter(v344IsShop).map(item => opensAt(sellerOf(item))));

/**
 * The next round that can take these things: a shop that is closed hands nothing over, what is made to order waits for its
 * maker, and what its shop only hands over there goes with none.
 */
function next(items: readonly CatalogueItem[]): Round | undefined {
  const there = items.filter(item => !item.mto && comesBy(item, 'carried'));
  if (items.length && !there.length) return undefined;
  return nextRound(V344.rounds ?? USUAL_ROUNDS, handedOverFrom(there));
}

export const sellerOf = ({ shop }: CatalogueItem): Provider | undefined => providerOf(shop?.slug ?? '');

const isToday = ({ day }: Round): boolean => day === townDay();

/** A time as people say it: "1 pm" in English, 13:00 elsewhere. */
function spoken(time: string): string {
  if (S.lang !== 'en') return time;
  const [hours = 0, minutes = ''] = [Number(time.slice(0, 2)), time.slice(3)];
  return `${hours % 12 || 12}${minutes === '00' ? '' : `:${minutes}`} ${hours < 12 ? 'am' : 'pm'}`;
}

/** The next round in words, for cards, baskets and facts: "Today's 1 pm round". */
export function v344Next(...items: CatalogueItem[]): string {
  const round = next(items);
  if (!round) return '';
  const time = spoken(round.time);
  if (round.day > townDay(1)) return k29T('The {1} round on {2}', time, nice(round.day));
  return isToday(round) ? k29T('Today’s {1} round', time) : k29T('Tomorrow’s {1} round', time);
}

/** When the next round has been at every door, as a date-time field takes it; empty when none goes. */
export function roundThere(...items: CatalogueItem[]): string {
  const round = next(items);
  return round ? fieldTime(townMoment(round.day, round.time) + ROUND_LASTS * 60_000) : '';
}

/** The same round within a sentence; empty while nobody has said when deliveries leave. */
export function k22Round(...items: CatalogueItem[]): string {
  const round = V344.rounds ? next(items) : undefined;
  if (!round) return '';
  if (round.day > townDay(1)) return `${nice(round.day)} ${round.time}`;
  return isToday(round) ? round.time : k29T('tomorrow {1}', round.time);
}

/** The same as a sentence: another day than today has no "at" before it. */
export const roundLeaves = (...items: CatalogueItem[]): Html =>
  isToday(next(items)!)
    ? html`In your cart. The next delivery round leaves at ${k22Round(...items)}.`
    : html`In your cart. The next delivery round leaves ${k22Round(...items)}.`;

/** How long the toast of the adding itself is read first, ms. */
const FIRST = 700;

/** After something that can be brought went into the cart: when it comes, if it was asked for a time, or else leaves. */
export function sayRound(added: boolean, id: string): void {
  const item = v30Item(id);
  if (!added || !item || !v344IsShop(item) || item.mto || item.bookType === 'request') return;
  void Promise.all([v344Rounds(), wait(FIRST)]).then(() => {
    const lines = V30.cart.filter(({ trip }) => !trip);
    // What was asked for no time comes along with the rest.
    const when =
      lines.find(line => line.id === id)?.when ??
      lines.find(line => line.when && line.tick !== false)?.when ??
      '';
    const isAsked = when !== 'soon' && when >= fieldTime();
    const round = k22Round(item);
    // Who has gone on to the cart already chooses there when things come.
    if (!(isAsked || round) || ['cart', 'k42c'].includes(S.tab)) return;
    toast(isAsked ? html`In your cart. It comes on ${moment(when)}.` : roundLeaves(item), 4200);
    k22Tick(12);
  });
}
