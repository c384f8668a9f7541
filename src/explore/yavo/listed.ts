import { pictureTap } from '../../places/card/card-taps';
import { soldOut, v322Sample } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { PEOPLE } from '../../places/people';
import { inBoth, plain } from '../../places/search/letters';
import { named } from '../../places/search/named';
import { searchScreens } from '../../places/search/screens';
import { isOnlyTold, search, whyNotBest } from '../../places/search/search';
import type { SearchHits } from '../../places/search/types';
import type { CatalogueItem } from '../../places/types';
import { call } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { toTown } from '../ask-town';
import { itemCard, offersFor, placesIn, saysFound, shopCard, soughtIn } from './offers';
import { type Reply, saying, type Way } from './reply';
import { saysAll } from './same-word';
import { boatsStay } from './sea-and-sky';
import { namedIn, saysNothing, topicsOf } from './topics';
import type { YavoReplyCard } from './types';
import { AT_SEA } from './wishes';

/** What the phone knows of what the town offers: listings, businesses, sights, tools of the app, who can be hired. */

/** What can be had, the most popular first. */
export const onSale = (): CatalogueItem[] =>
  DB.items.filter(item => !v322Sample(item) && !soldOut(item)).sort((a, b) => b.pop - a.pop);

/** Where there is more than the search shows: what the boats at sea have caught, and all pharmacies. */
const MORE: Partial<Record<string, Way>> = {
  freshFish: ['Fresh fish', call('fishOpen')],
  pharmacy: ['Pharmacy', call('v335Health', 'rx')],
};

/** What the map knows by that name. */
export function onMap(hits: SearchHits): Reply | undefined {
  const [first] = hits.sections;
  if (!first || !('places' in first)) return undefined;
  const places = first.places.slice(0, MOST_PLACES);
  const names = places.map(({ n }) => n);
  return {
    says: saysFound(hits, names, k29T),
    ways: places.map((place): Way => [place.n, [call('yavoLeave'), call('xqPick', place)]]),
    isFound: true,
  };
}
const MOST_PLACES = 3;

/** Another sentence can follow. */
const ended = (text: string): string => (/[.!?…]$/.test(text) ? text : `${text}.`);

/** What fits a wish, out of what the phone knows of the town. */
export function offersHere(question: string): Reply | undefined {
  const found = offersFor(question, k29T);
  const hits = search(question);
  if (!found) return onMap(hits);
  const ways: Way[] = isOnlyTold(hits) ? [['Ask the town for it', toTown(hits, question)]] : [];
  ways.push(...placesIn(hits).map((entry): Way => [entry.title, pictureTap(entry)]));
  const more = MORE[topicsOf(question)[0] ?? ''];
  if (more) ways.push(more);
  const { reply, cards = [], chips } = found;
  const stays = cards.some(({ title }) => AT_SEA.test(title)) && boatsStay(question);
  const gone = whyNotBest(hits);
  const says = saying(gone ? ended(serverText(gone)) : stays, reply);
  return { says, cards, chips, ways: [...ways, ...hiring(hits)], isFound: true };
}

/** What the listing or the business says of itself whose name a question holds. */
export function about(question: string): Reply | undefined {
  const { item, shop } = named(question);
  if (item) return { says: item.desc || `${item.name}.`, cards: [itemCard(item)], isFound: true };
  if (!shop) return undefined;
  const sold = DB.items.filter(one => one.shop?.slug === shop.slug);
  const has = new Set([...(shop.amenities ?? []), ...sold.flatMap(one => one.amenities?.split(';') ?? [])]);
  const [first = shop.tagline || `${shop.name}.`] = shop.bio?.split('\n') ?? [];
  return {
    says: saying(ended(first), has.size > 0 && `${joined(...[...has].map(serverText))}.`),
    cards: [shopCard(shop)],
    isFound: true,
  };
}

// ---- sights ----

const isSight = (card?: YavoReplyCard): boolean => v30Item(card?.id ?? '')?.cat === 'history';

/** One sight tells of itself, several are named. */
export function sight(here?: Reply): Reply | undefined {
  const [first, ...more] = here?.cards ?? [];
  if (!isSight(first)) return undefined;
  return { ...here!, says: (more.length === 0 && v30Item(first!.id!)?.desc) || here!.says };
}

/** The sight that is called so. */
export function sightCalled(name: string): CatalogueItem | undefined {
  const words = soughtIn(name);
  return words.length
    ? DB.items.find(item => item.cat === 'history' && saysAll(item.name, words))
    : undefined;
}

/** What the app tells of a sight; how old it is or who built it, it may not know. */
export function past(question: string): Reply | undefined {
  const item = sightCalled(namedIn('past', question) ?? '');
  return (
    item && {
      says: saying(k29T('This is what I know of it.'), item.desc),
      cards: [itemCard(item)],
      ways: [['Audio walks', call('v3Walks')]],
    }
  );
}

// ---- what the app has for it ----

const MOST_SCREENS = 2;

/** The tools of the app that a question names with all its words. */
export function tools(question: string): Way[] {
  const words = soughtIn(question);
  if (!words.length) return [];
  const found = searchScreens().filter(([more, name]) => {
    // One word of a long name is not what the tool is about.
    const about =
      plain(name)
        .split(' ')
        .filter(word => !saysNothing(word)).length <=
      2 * words.length;
    return saysAll(about ? `${inBoth(name)} ${more}` : more, words);
  });
  return found.slice(0, MOST_SCREENS).map(([, name, open]): Way => [name, open]);
}

/** Those whom the search finds first for a service, and their screen. */
function hiring({ sections }: SearchHits): Way[] {
  const people = sections.flatMap(section => ('people' in section ? section.people : []));
  return PEOPLE.svc.flatMap(({ id, name }): Way[] => {
    const first = people.find(({ service }) => service === id);
    return first ? [[joined(first.name, serverText(name)), call('hireService', id)]] : [];
  });
}
