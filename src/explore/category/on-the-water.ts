/*
 * Gathers sea trips of several kinds into one row for the 'exp' page and gives false for other
 * categories or with fewer than two trips.
 */
import { k23Boats4 } from '../../places/categories/sail-offers';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import type { PageBlock } from './page-block';
import { v341Row } from './parts';

/** The sea trips of a day, on the page of things to do. */

const KINDS = ['sunset', 'snorkel', 'fishing', 'lunch', 'day'];
const LEAST = 2;
const MOST = 10;

export function onTheWater(category: string): Omit<PageBlock, 'name'> | false {
  // The Set drops an entry that comes up under several kinds, if it is the same object. Kinds
  // listed first fill the ten places first.
  const trips = category === 'exp' ? [...new Set(KINDS.flatMap(k23Boats4))].slice(0, MOST) : [];
  if (trips.length < LEAST) return false;
  const more = html`<button ${tap('v341Home', 'boats')}>All boat activities</button>`;
  return {
    markup: html`${v341H('On the water', more)}${v341Row(trips, 'exp', 'water')}`,
    count: trips.length,
  };
}
