import { askKitchen } from '../places/card/ask-kitchen';
import { eatable, illFrom, isEaten } from '../places/search/makes-ill';
import type { CatalogueItem } from '../places/types';
import type { Html } from '../shell/markup';
import { stayOf } from './stay';
import { thePlan } from './trip-plan/plan';

/** What somebody who comes cannot eat: no plan brings them a meal that may harm them. */

/** What they have said of it: in the sentence about their trip, and in the notes of their plan. */
function said(): string {
  const { needs, more } = thePlan() ?? {};
  return [stayOf()?.eats, needs?.halal === true && 'halal', needs?.notes, more].filter(Boolean).join('. ');
}

export const eatsAll = (): boolean => !illFrom(said()).harms.length;

/** The same without the meals that may harm somebody; what is no meal stays. */
export function withoutHarm(items: readonly CatalogueItem[]): CatalogueItem[] {
  const safe = new Set(eatable(said(), items.filter(isEaten), item => item).all);
  return items.filter(item => !isEaten(item) || safe.has(item));
}

/** A plan holds a meal whose kitchen has not said that it is without what somebody cannot eat. */
export const kitchenAsked = (items: readonly CatalogueItem[]): Html | false =>
  items.map(item => askKitchen(said(), [item])).find(Boolean) ?? false;
