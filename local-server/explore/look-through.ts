import { v322Sample } from '../../src/places/catalogue/buying';
import { DB } from '../../src/places/catalogue/db';
import { unlistedItem } from '../../src/places/catalogue/merge';
import { PV, providerOf } from '../../src/places/catalogue/providers';
import { business, listing } from '../../src/places/search/listing-words';
import { addTo, INDEX, type Indexed, indexed } from '../../src/places/search/word-index';
import type { CatalogueItem, Provider } from '../../src/places/types';
import { inTurn } from '../asking/in-turn';
import { live } from '../places/on-sale';
import { itemIn, providerIn } from '../places/places';
import { lately } from '../store/lately';
import type { Town } from '../store/town';

/** A listing or a business as the search knows it, and the text that it was read from. */
interface Read {
  from: string;
  item?: CatalogueItem;
  thing?: Indexed;
}

/** What the app's own search knows of a town, as if it ran on a phone there. */
export interface Known {
  read: ReadonlyMap<string, Read>;
  shops: Provider[];
  items: CatalogueItem[];
  index: Pick<typeof INDEX, 'things' | 'said' | 'called' | 'turn'>;
}

const towns = new WeakMap<Town, Known>();

/** Each index that was ever made has its own. */
let turns = 0;

function allOf(read: Known['read']): Pick<Known, 'items' | 'index'> {
  const index = { things: [], said: [], called: [], turn: ++turns };
  for (const { thing } of read.values()) if (thing) addTo(index, thing);
  return { items: [...read.values()].flatMap(({ item }) => item ?? []), index };
}

/** Reads what is another than before; others are answered in between. */
async function readAnew(town: Town): Promise<Known> {
  const before = towns.get(town);
  const read = new Map<string, Read>();
  let isSame = true;
  function keep(key: string, from: string, make: () => Omit<Read, 'from'>): void {
    const known = before?.read.get(key);
    if (known?.from !== from) isSame = false;
    read.set(key, known?.from === from ? known : { from, ...make() });
  }

  const shops: Provider[] = [];
  const shopIn = providerIn(town);
  for await (const one of inTurn(town.businesses))
    if (one.status === 'live' && !v322Sample({ shop: one })) shops.push(shopIn(one));
  const sentIn = itemIn(town);
  for await (const one of inTurn(live(town))) {
    const sent = sentIn(one);
    if (v322Sample({ demo: sent.demo, shop: sent.provider })) continue;
    // What a business is, its things are. Meanwhile another town may have been looked through.
    PV.list = shops;
    const { kind, amenities, languages } = providerOf(sent.provider?.slug ?? '') ?? {};
    keep(`item ${one.id}`, JSON.stringify([sent, kind, amenities, languages]), () => {
      const item = unlistedItem(sent);
      const told = listing(item);
      return { item, thing: told && indexed(told) };
    });
  }
  for await (const shop of inTurn(shops))
    keep(`shop ${shop.slug}`, JSON.stringify(shop), () => ({ thing: indexed(business(shop)) }));

  const known = {
    read,
    shops,
    ...(before && isSame && read.size === before.read.size ? before : allOf(read)),
  };
  towns.set(town, known);
  return known;
}

/** What there is to look through now. */
export const knownIn = (town: Town): Promise<Known> => lately(town, 'search', () => readAnew(town));

/** The app's search looks through this town, until others have their turn. */
export function lookThrough({ items, shops, index }: Known): void {
  DB.items = items;
  Object.assign(PV, { list: shops, read: Date.now() });
  Object.assign(INDEX, index);
}
