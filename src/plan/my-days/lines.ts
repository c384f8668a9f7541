import { whyTaken } from '../../places/catalogue/start-times';
import type { CatalogueItem } from '../../places/types';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { isBooked, pickBooked } from '../booked';
import { orderedFrom } from '../into-cart';
import { planDay, type SlotLine, slotLine } from '../parts';
import {
  costOfPick,
  daysOf,
  hourOf,
  isNotOffered,
  listingOf,
  nameOfPick,
  priceText,
  whenAndWhere,
} from './picks';
import type { DayPick } from './types';

/** Picks as lines of a plan. */

const ICON: Record<string, string> = { ev: 'bunting', sail: 'dhow', it: 'compass', her: 'scroll' };

/** Why a thing cannot be bought then. A dish for a later day is not lost: it says when its kitchen takes the order. */
export function orderNote(item: CatalogueItem | undefined, day: string, time?: string): Html | undefined {
  const from = item && orderedFrom(item, day);
  if (from !== undefined) return html`Can be ordered from ${nice(from)}`;
  const why = item && !isBooked(item, day, time) && whyTaken(item, day, time);
  return why ? html`<span class="bad">${serverText(why)}</span>` : undefined;
}

/**
 * Who has booked a pick, else what it comes to for everybody, as in the plan and the cart. Neither of them has what is
 * paid on a page of its own: a seat on a sail, a ticket.
 */
export const costText = (pick: DayPick): Html | undefined => {
  const cost = costOfPick(pick);
  const apart = !listingOf(pick) && html`paid separately`;
  return pickBooked(pick) ?? (cost ? dotted(money0(cost), apart) : priceText(pick));
};

/** One pick; a tap on it tells more, unless `more` says otherwise. */
export function pickLine(pick: DayPick, more: Partial<SlotLine> = {}): Html {
  const { kind, ref, d } = pick;
  const item = listingOf(pick);
  return slotLine({
    when: whenAndWhere(pick),
    item: item?.img ? item : undefined,
    icon: ki(ICON[kind] ?? 'pin'),
    title: nameOfPick(pick),
    about: pickNote(pick),
    price: costText(pick),
    // Its own page sells it: what is booked is only looked at.
    open: item && pickBooked(pick) ? tap('openDetail', item.id) : tap('k29More2', kind, ref, d),
    ...more,
  });
}

/** The same for a pick, also when it was taken off or has moved since. */
export function pickNote(pick: DayPick): Html | undefined {
  if (isNotOffered(pick) && !pickBooked(pick)) return html`<span class="bad">No longer offered</span>`;
  if (pick.was) return html`<b>Moved: it was on ${nice(pick.was)}</b>`;
  return orderNote(listingOf(pick), pick.d, hourOf(pick));
}

/** Picks under the dates of their days. */
export const pickDays = (list: readonly DayPick[], line: (pick: DayPick) => Html): Html =>
  html`${daysOf(list).map(day => planDay(day, list.filter(({ d }) => d === day).map(line)))}`;
