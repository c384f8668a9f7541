/*
 * Answers what to bring and do before one sail, as a list put together on each request from fixed
 * items. The kind of the sail chooses its own items, the common ones follow, and a shared sail has
 * paying put in front.
 */
import type { SailKind } from '../../../src/boats/sails/types';
import type { ReadyList } from '../../../src/plan/interests/types';
import type { Routes } from '../../asking/ask';
import { sailWith } from '../../boats/sails/kept-sails';
import { sailFor } from '../../boats/sails/sails';

/** What to bring and to do before a sail, by its kind. */

type Item = [key: string, text: string, why?: string];

/**
 * Keys here must differ from those of each kind below and from 'pay', as they share one list.
 */
const ALWAYS: Item[] = [
  ['jetty', 'Be at the jetty ten minutes early', 'The tide does not wait'],
  ['water', 'A bottle of water'],
  ['phone', 'Your phone in a dry bag'],
];

/**
 * A kind without an entry gets just the common items.
 */
const FOR: Partial<Record<SailKind, Item[]>> = {
  sunset: [
    ['top', 'A light top for the way back', 'The wind is cool after sunset'],
    ['shoes', 'Shoes that may get wet'],
  ],
  snorkel: [
    ['cream', 'Reef-safe sunscreen', 'Other kinds harm the corals'],
    ['shoes', 'Reef shoes', 'There are urchins'],
    ['towel', 'A towel'],
  ],
  fishing: [
    ['hat', 'A hat and long sleeves', 'There is little shade on board'],
    ['sick', 'Something against seasickness, if you need it', 'It works when taken an hour before'],
  ],
  lunch: [
    ['diet', 'Tell the captain what you do not eat'],
    ['hat', 'A hat'],
    ['swim', 'Swimwear under your clothes'],
  ],
  day: [
    ['cream', 'Reef-safe sunscreen', 'Other kinds harm the corals'],
    ['hat', 'A hat and long sleeves', 'There is little shade on board'],
    ['cash', 'Some cash for the villages'],
  ],
};

export const readyRoutes: Routes = {
  'GET sails/:token/ready': ({ town, params, person }): ReadyList => {
    const sail = sailWith(town, params.token);
    const { title, at, jetty, captain, mine, paid } = sailFor(town, sail, person);
    const items: Item[] = [...(FOR[sail.kind] ?? []), ...ALWAYS];
    const pay: Item[] = sail.mode === 'shared' ? [['pay', 'Pay for your seat']] : [];
    // Only paying can be done already, and it takes both a seat of one's own and the payment: mine
    // at 2 with paid true is done, mine at 0 is not. The other items start as not done.
    return {
      sail: { title, at, jetty, captain },
      items: [...pay, ...items].map(([k, t, why]) => ({ k, t, why, done: k === 'pay' && mine > 0 && paid })),
    };
  },
};
