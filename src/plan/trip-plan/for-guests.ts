import { buying, v322Sample, v346IsRest } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { v42Dated } from '../../places/categories/sections';
import { isDoneSo } from '../../places/manner';
import type { CatalogueItem } from '../../places/types';
import { partySaid } from '../../places/visit';
import { withoutHarm } from '../eats';
import { thePlan } from './plan';

/** What can fill a guest's day: things to do, meals, and the help that guests ask for. */

const KINDS = ['experience', 'food', 'service', 'event'];

/** The fine kinds among trade and kitchens; nobody on holiday wants a jar of pickle for the evening. */
const suits = (item: CatalogueItem): boolean =>
  !item.k6 || ['experience', 'event'].includes(item.cat) || isDoneSo(item, 'for guests') || v346IsRest(item);

/** What only informs is left out, but for events that are free. */
const isOpen = (item: CatalogueItem): boolean =>
  !v322Sample(item) && (buying(item) !== 'no' || item.cat === 'event');

const FOR_CHILDREN = /\b(?:child|children|kids?|babysitter)\b/i;

const withChildren = (): boolean => Boolean(partySaid()?.kids || thePlan()?.kids);

export function forGuests(items: readonly CatalogueItem[] = DB.items): CatalogueItem[] {
  const all = withChildren();
  return withoutHarm(
    items.filter(
      item =>
        item.srvId &&
        KINDS.includes(item.cat) &&
        suits(item) &&
        isOpen(item) &&
        (all || !FOR_CHILDREN.test(item.name)),
    ),
  );
}

/** Kitchens bring food today and tomorrow only, and things from shops have no day. */
export const hasDay = (item: CatalogueItem): boolean =>
  v42Dated(item) && (item.cat !== 'food' || !item.k6 || v346IsRest(item));
