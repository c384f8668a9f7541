import type { Word } from '../../words';
import { V343_C } from './added-categories';

/** Every category by its key; a key without a name here is none. */
export const V341_N: Record<string, Word> = {
  boats: 'Boats',
  stay: 'Stays',
  shop: 'Shop|section',
  exp: 'To do',
  her: 'History',
  svc: 'Services',
  ...Object.fromEntries(Object.entries(V343_C).map(([key, { name }]) => [key, name])),
};

/** What some are called where there is room for it. */
export const LONG_NAMES: Record<string, Word | undefined> = { shop: 'Shop Zandrel', exp: 'Things to do' };
