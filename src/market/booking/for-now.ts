import { isHelp } from '../../places/catalogue/buying';
import { comesAt } from '../../places/catalogue/opening';
import { providerOf } from '../../places/catalogue/providers';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { townTime } from '../../shell/calendar/dates';

/** Whoever is ill, or stands in water, needs somebody now, whatever was said of other things. */

const STEP = 5 * 60_000;

/** It is wanted at once: nobody has named a day or an hour for it. */
export function isForNow(item: CatalogueItem): boolean {
  const { day, time, parts = [] } = CHOSEN.counted(item);
  return isHelp(item) && day === undefined && !time && !parts.length;
}

/** The day and the hour at which somebody who is called now can come: who sleeps comes when they open. */
export function soonest({ shop }: CatalogueItem): [day: string, time: string] {
  const ready = comesAt(providerOf(shop?.slug ?? '') ?? {});
  return townTime(Math.ceil(ready / STEP) * STEP).split(' ') as [string, string];
}
