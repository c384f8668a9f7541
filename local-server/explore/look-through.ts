import { knowTopics } from '../../src/explore/yavo/about';
import { understand } from '../../src/explore/yavo/for-search';
import { LEARNT } from '../../src/explore/yavo/learnt';
import { v322Sample } from '../../src/places/catalogue/buying';
import { DB } from '../../src/places/catalogue/db';
import { mergeServerItems } from '../../src/places/catalogue/merge';
import { PV } from '../../src/places/catalogue/providers';
import { business, listing } from '../../src/places/search/told';
import { addTo, INDEX } from '../../src/places/search/word-index';
import { live } from '../places/on-sale';
import { itemIn, providerIn } from '../places/places';
import { lately } from '../store/lately';
import type { Town } from '../store/town';

/** Each index that was ever made has its own. */
let turns = 0;

/** What the app's own search knows of a town, as if it ran on a phone there. */
function known(town: Town) {
  DB.items = [];
  PV.list = town.businesses
    .filter(shop => shop.status === 'live' && !v322Sample({ shop }))
    .map(providerIn(town));
  mergeServerItems(live(town).map(itemIn(town)));
  const index = { things: [], said: [], called: [], turn: ++turns };
  for (const told of [...DB.items.map(listing), ...PV.list.map(business)]) if (told) addTo(index, told);
  return { items: DB.items, shops: PV.list, index };
}

let isTaught = false;

/** From now on the app's search looks through this town. */
export function lookThrough(town: Town): void {
  if (!isTaught) {
    knowTopics(LEARNT);
    understand();
    isTaught = true;
  }
  const { items, shops, index } = lately(town, 'search', () => known(town));
  DB.items = items;
  Object.assign(PV, { list: shops, read: Date.now() });
  Object.assign(INDEX, index);
}
