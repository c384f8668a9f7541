import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { planDay, type SlotLine, slotLine } from '../parts';
import type { DayPick } from '../types';
import { daysOf, listingOf, priceText } from './picks';

/** Picks as lines of a plan. */

const ICON: Record<string, string> = { ev: 'bunting', sail: 'dhow', it: 'compass', her: 'scroll' };

/** One pick; a tap on it tells more, unless `more` says otherwise. */
export function pickLine(pick: DayPick, more: Partial<SlotLine> = {}): Html {
  const { kind, ref, t, s } = pick;
  const item = listingOf(pick);
  return slotLine({
    when: s,
    item: item?.img ? item : undefined,
    icon: ki(ICON[kind] ?? 'pin'),
    title: t,
    price: priceText(pick),
    open: tap('k29More2', kind, ref),
    ...more,
  });
}

/** Picks under the dates of their days. */
export const pickDays = (list: readonly DayPick[], line: (pick: DayPick) => Html): Html =>
  html`${daysOf(list).map(day => planDay(day, list.filter(({ d }) => d === day).map(line)))}`;
