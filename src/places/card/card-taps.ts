import { type Action, call } from '../../shell/operations-table';
import type { FeedEntry } from '../types';

/** Where a card leads: its picture to the small card of the thing, its title to the full page. */

/** The page of a business. */
export const businessTap = (slug: string): Action => call('v31Biz', slug);

/** One entry that stands for several boats opens their comparison. */
export const comparison = ({ expKey, expArea = '', expN = 0 }: FeedEntry): Action | false =>
  expKey !== undefined && expN > 1 && call('v331Exp', expKey, expArea);

export function pictureTap(entry: FeedEntry): Action {
  const slug = entry.biz ?? (entry.t === 'vendor' && entry.id);
  if (slug) return call('k30Pop', 'shop', slug);
  if (entry.t === 'place') return call('k30V9Pop', entry.id);
  return comparison(entry) || call('k30Pop', 'item', entry.id);
}

export function titleTap(entry: FeedEntry): Action {
  const slug = entry.biz ?? (entry.t === 'vendor' && entry.id);
  if (slug) return businessTap(slug);
  if (entry.t === 'place') return call('k30V9Pop', entry.id);
  return comparison(entry) || call('k30Open', 'item', entry.id);
}

/** Says first that an entry was opened from a card of this category. */
export const opening = ({ t, id, sk }: FeedEntry, category: string, action: Action): Action[] => [
  call('v341Log', { t, id, sk }, category),
  action,
];
