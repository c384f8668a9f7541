import { v344IsShop } from '../catalogue/buying';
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

/** The section of Explore to which a listing belongs. */
export const qzSec = (item: Sorted | undefined): Section | '' =>
  !item ? '' : item.cat === 'transport' ? (qzExp(item) ? 'exp' : 'boats') : (SECTION[item.cat] ?? '');

/** It takes people or things somewhere, at the hour that they need. */
export const isRide = (item: Sorted): boolean => qzSec(item) === 'boats';

/** The search tab of a listing: everyday trade has tabs of its own, by the fine kind. */
export const v42Tab = (item: Sorted): string =>
  Object.keys(V343_C).find(key => V343_C[key]!.kinds?.test(item.k6 ?? '')) ?? qzSec(item);

/** Categories whose bookings need a day. */
export const V30_DATED = ['stay', 'experience', 'food', 'service', 'transport', 'event'];
/** Whether it is booked for a day. */
export const v42Dated = (item: CatalogueItem): boolean => V30_DATED.includes(item.cat) && !v344IsShop(item);
