import type { CatalogueItem } from '../types';
import { V343_C } from './added-categories';
import { qzExp, type Sorted } from './sea-trips';

/** The section of the town's shop window that a listing belongs to. */
export type Section = 'boats' | 'stay' | 'exp' | 'svc' | 'shop';

const SECTION: Record<string, Section> = {
  stay: 'stay',
  service: 'svc',
  shop: 'shop',
  experience: 'exp',
  event: 'exp',
  food: 'exp',
  history: 'exp',
};

export const qzSec = (item: Sorted | undefined): Section | '' =>
  !item ? '' : item.cat === 'transport' ? (qzExp(item) ? 'exp' : 'boats') : (SECTION[item.cat] ?? '');

/** It takes people or things somewhere, at the hour that they need. */
export const isRide = (item: Sorted): boolean => qzSec(item) === 'boats';

/** The search tab of a listing: everyday trade has tabs of its own, by the fine kind. */
export const v42Tab = (item: Sorted): string =>
  Object.keys(V343_C).find(key => V343_C[key]!.kinds?.test(item.k6 ?? '')) ?? qzSec(item);

type Unit = Pick<CatalogueItem, 'unit'>;
const unit = (item: Unit): string => item.unit ?? '';

/** Priced for a night, and for a person. */
const v42Night = (item: CatalogueItem): boolean => item.cat === 'stay' || /night|usiku/i.test(unit(item));
export const v42Person = (item: Unit): boolean => /person|pax|guest|head|people|mtu/i.test(unit(item));

/** A room of their own for so many, not beds among others. */
export const roomFor = (room: CatalogueItem, people: number): boolean =>
  !v42Person(room) && (room.guests ?? 0) >= people;

/** Categories whose bookings need a day. */
export const V30_DATED = ['stay', 'experience', 'food', 'service', 'transport', 'event'];
export const v42Dated = (item: CatalogueItem): boolean => V30_DATED.includes(item.cat);

/** The price of a listing for so many nights and people, its offer taken off; a boat may have a least price. */
export function v42Total(item: CatalogueItem, nights: number, people: number): number {
  let total = item.price || 0;
  if (v42Night(item) && nights > 0) total *= nights;
  if (v42Person(item)) total *= people;
  const price = item.offer ? Math.round((total * (100 - item.offer)) / 100) : total;
  return price && Math.max(price, item.minCharge ?? 0);
}
