import type { CatalogueItem } from '../../places/types';
import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { V316, type Variant } from '../state';
import type { CartLine } from '../types';

/** The option and the gift wrap that were chosen for a thing, and how they come into the cart with it. */

const chosenOption = ({ id }: CatalogueItem): Variant | null => (V316.var?.item === id ? V316.var : null);

/** What is to be wrapped today, with the words of its card: the phone has them until it lies in the cart. */
export const wrapped = kept<{ item: string; msg: string; wrap: number; day: string } | null>('qz-wrap', null);
export function chosenGift({ id }: Pick<CatalogueItem, 'id'>) {
  const gift = wrapped.get();
  return gift?.item === id && gift.day === townDay() ? gift : null;
}

/** What a booking brings to its line beside day and quantity. */
export type LineExtras = Pick<
  CartLine,
  | 'key'
  | 'along'
  | 'time'
  | 'place'
  | 'seats'
  | 'people'
  | 'sharing'
  | 'kids'
  | 'helpers'
  | 'flight'
  | 'lands'
  | 'to'
  | 'unsaid'
  | 'nights'
  | 'asked'
  | 'variant'
  | 'option'
  | 'delta'
  | 'gift'
  | 'gift_msg'
  | 'wrap'
  | 'slot'
  | 'timed'
  | 'trip'
>;

/** The fields that option and gift wrap give to a line of the cart. */
export function extrasOf(item: CatalogueItem, asGift = true): LineExtras {
  const option = chosenOption(item);
  const gift = asGift ? chosenGift(item) : null;
  return {
    ...(option && { variant: option.id, option: option.name, delta: option.price_delta }),
    ...(gift && { gift: 1, gift_msg: gift.msg, wrap: gift.wrap }),
  };
}

type Adding = [
  item: CatalogueItem,
  qty: number,
  date: string | undefined,
  note: string | undefined,
  extras: LineExtras | undefined,
];
type Given = [item: CatalogueItem, qty: number, date?: string, note?: string, extras?: LineExtras];

/** Steps on adding to the cart. The gift wrap serves once. */
export const addOption = (...[item, qty, date, note, extras]: Given): Adding => [
  item,
  qty,
  date,
  note,
  { ...extrasOf(item), ...extras },
];

export function addGift(...[item, qty, date, note, extras]: Given): Adding {
  if (!chosenGift(item)) return [item, qty, date, note, extras];
  const given: Adding = [item, qty, date, note, { ...extrasOf(item), ...extras }];
  wrapped.remove();
  return given;
}
