import { forSale } from '../places/catalogue/buying';
import { peopleNote } from '../places/catalogue/order-words';
import type { CatalogueItem } from '../places/types';
import { add } from '../shell/calendar/dates';
import { call, run } from '../shell/operations-table';
import { joined } from '../shell/text/text';
import { type Party, peopleOf, quantityOf } from './cost';

/** From a plan into the one cart. What lies there already for the same day is renewed, never added twice. */

export interface Planned {
  item: CatalogueItem;
  party: Party;
  /** For the business, in English. */
  note?: string;
}

/** Whether a planned thing can go into the cart; what has no price is asked for on its page. */
export const canBuy = (item: CatalogueItem): boolean => Boolean(item.srvId) && forSale(item);

/** What the business reads: the wishes, how many come, and until when they stay. */
const noteOf = ({ item, party, note }: Planned): string =>
  joined(
    note,
    peopleNote(party.people),
    item.cat === 'stay' && party.date && `check-out ${add(party.date, quantityOf(item, party))}`,
  );

/** Puts what can be bought into the cart, and gives the rest. */
export async function intoCart(lines: readonly Planned[]): Promise<Planned[]> {
  await run(
    lines
      .filter(({ item }) => canBuy(item))
      .map(line => {
        const { item, party } = line;
        const qty = quantityOf(item, party);
        return call('v42CartAdd', item, qty, party.date ?? '', noteOf(line), peopleOf(item, party));
      }),
  );
  return lines.filter(({ item }) => !canBuy(item));
}
