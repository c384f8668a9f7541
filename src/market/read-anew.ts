import { forgetRecord, isRead, readRecords } from '../places/catalogue/item-record';
import type { Terms } from '../places/orders/terms';
import type { CatalogueItem } from '../places/types';
import { catalogue } from '../server/copies/catalogue';
import { v3Load } from './offers/offers';
import { ruleKey } from './offers/rules';
import { V5 } from './offers/state';

/** What stands above the button that books a thing may be hours old: it goes along, and is read anew where it has changed. */

interface When {
  date?: string;
  time?: string;
}

/** What the guest reads of a thing there. What the phone has not read itself says nothing. */
export function termsToBook(item: CatalogueItem, { date, time }: When): Partial<Terms>[] {
  const rule = date && V5.cancel && isRead(item) ? ruleKey(item) : undefined;
  return [{ what: item.name, day: date, time, by: item.boatName, rule }];
}

/** Reads names, hours, rules and offers as they are now; what cannot be read stays as it is. */
export async function readTermsAnew(items: readonly CatalogueItem[]): Promise<void> {
  for (const { srvId } of items) if (srvId) forgetRecord(srvId);
  const listed = catalogue().then(({ readItems }) => readItems(true));
  await Promise.all([v3Load(), listed.catch(() => {}), readRecords(items)]);
}
