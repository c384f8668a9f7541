/*
 * Puts a row for a boat taxi above the search results when the text asks for a ride over the
 * water. The text is read twice, as a query for day, people and time, and by wayIn for the two
 * ends of the way.
 */
import { pictureRow } from '../places/card/row';
import { unitText } from '../places/catalogue/buying';
import { dangerIn } from '../places/danger/danger';
import { momentOf } from '../places/search/open-then';
import { v343Parse } from '../places/search/sentence/query';
import { isRide } from '../places/search/wish';
import { call } from '../shell/operations-table';
import { money } from '../shell/text/money';
import { joined } from '../shell/text/text';
import { k29T } from '../shell/text/words';
import { wayIn } from '../town/boats/asked-way';
import { btPrice } from '../town/boats/fares';
import { boatFor } from '../town/boats/which-boat';
import type { SearchScreen } from './search-screen/results';
import { above, closing, priceTag } from './search-screen/rows';

/** Whoever names a way over the water is led to its boat first: from where to where, how long, and for how much. */
export function withBoat(screen: SearchScreen, text: string): SearchScreen | undefined {
  const query = v343Parse(text);
  // Nothing stands above whom to call.
  const way = isRide(query) && !dangerIn(text) ? wayIn(text, query.day) : undefined;
  // Undefined tells the caller that there is no boat row to add.
  if (!way) return undefined;
  const { from, to } = way;
  // The number of people and the way decide the boat, and the boat and the moment asked for go
  // into the price.
  const { minutes, private: price } = btPrice(from, to, boatFor(query.people, from, to), momentOf(query));
  const row = pictureRow([closing, call('openBoat')], {
    cat: 'transport',
    name: `${from.name} → ${to.name}`,
    line: joined(k29T('Boat taxi'), k29T('{1} min', minutes)),
    end: priceTag(money(price), unitText('boat')),
  });
  // A new screen is returned with the count raised by one, so that it agrees with the added row.
  return { ...screen, rows: above([row], screen.rows), count: screen.count + 1 };
}
