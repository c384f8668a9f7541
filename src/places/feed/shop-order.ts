import { v30Item } from '../catalogue/find';
import type { CatalogueItem, FeedEntry } from '../types';

/** Where the things that shops sell stand among everything else. */

const isPharmacy = ({ k6 = '' }: CatalogueItem): boolean => /^pharm\.|^store\.pharmacy$/.test(k6);

/** What is made here gains, medicine is looked for and not come across. */
const MADE_HERE = 7;
const MEDICINE = -12;

/**
 * The places of the feed that products hold stay theirs; among them what is new comes first, then what is made here,
 * and medicine last.
 */
export function shopOrder(entries: FeedEntry[]): FeedEntry[] {
  const products = entries.flatMap(entry => {
    const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
    if (item?.cat !== 'shop') return [];
    const medicine = isPharmacy(item);
    entry.s += item.zandrel ? MADE_HERE : medicine ? MEDICINE : 0;
    return { entry, order: (entry.nw ? 0 : 3) + (item.zandrel ? 0 : medicine ? 2 : 1) };
  });
  const places = new Set(products.map(({ entry }) => entry));
  const ordered = products.sort((a, b) => a.order - b.order).values();
  return entries.map(entry => (places.has(entry) ? ordered.next().value!.entry : entry));
}
