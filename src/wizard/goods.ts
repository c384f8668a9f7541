import type { Word } from '../words';

/** As a field offers them. */
export const named = (all: readonly Word[]): (readonly [string, Word])[] => all.map(one => [one, one]);

/** What sellers say about goods: the catalogue asks for it one by one, and "Add many products" for all at once. */

export const RETURNS = [
  'No returns',
  'Returns within 7 days',
  'Returns within 14 days',
  'Returns within 30 days',
] as const satisfies Word[];

/** Only what the checkout offers. */
export const WAYS_TO_PAY = ['M-Pesa in the app', 'Card in the app'] as const satisfies Word[];

export const WAYS_TO_GET = [
  'Pick up from the shop',
  'Delivered in Zandrel',
  'Shipped in Kenya',
  'Shipped worldwide',
] as const satisfies Word[];

export const CONDITIONS = ['New', 'New — sealed or boxed', 'Used — good'] as const satisfies Word[];
