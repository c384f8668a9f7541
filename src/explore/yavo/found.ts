import { forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { beforeOffer } from '../../places/prices/price';
import { comesShort, search } from '../../places/search/search';
import { asTyped } from '../../places/search/sentence/letters';
import { alsoCalled } from '../../places/search/sentence/things';
import { nightsOf } from '../../places/search/sentence/when';
import type { SearchHits, SearchQuery, SearchSection } from '../../places/search/types';
import type { CatalogueItem, FeedEntry, Provider } from '../../places/types';
import type { Word } from '../../words';
import type { YavoReplyCard } from './types';

/** How Yavo says what the search finds, on the phone and in the town. */

/** Says a text of the app with its values, in the language of whoever asks. */
export type Say = (text: Word, ...values: (string | number)[]) => string;

export const itemCard = (item: CatalogueItem): YavoReplyCard => ({
  type: 'item',
  id: item.srvId ?? item.id,
  title: item.name,
  price: beforeOffer(item),
  unit: item.unit,
  area: item.area,
  photo: item.photos?.[0] ?? item.img,
  shop: item.shop?.name,
  offer_pct: item.offer || undefined,
});

export const shopCard = ({ slug, name, kind, area, cover, open_now }: Provider): YavoReplyCard => ({
  type: 'shop',
  slug,
  title: name,
  photo: cover,
  kind,
  area,
  open_now: open_now ?? undefined,
});

/** What its owner tells of it. */
export const storyOf = (thing: CatalogueItem | Provider): string =>
  ('desc' in thing ? thing.desc : thing.bio || thing.tagline) || `${thing.name}.`;

function cardOf({ t, id }: FeedEntry): YavoReplyCard | [] {
  const item = t === 'item' ? v30Item(id) : undefined;
  if (item) return itemCard(item);
  const shop = t === 'vendor' ? providerOf(id) : undefined;
  return shop ? shopCard(shop) : [];
}

/** Whoever names a day or the people reads what each costs then, for them, and finds the booking of the first filled in. */
export const asAsked = (cards: readonly YavoReplyCard[], query: SearchQuery): YavoReplyCard[] =>
  cards.map((card, at) => {
    const { day, time, people, kids } = query;
    const item = card.type === 'item' && (day || people) ? v30Item(card.id!) : undefined;
    if (!item || !forSale(item)) return card;
    const { arrive, leave } = nightsOf(query);
    const when = item.cat === 'stay' ? { date: arrive, until: leave } : { date: day, time };
    return { ...card, ...when, people, kids, type: at ? 'item' : 'book' };
  });

export const FEW = 3;

/** What the first results are called. */
const namesIn = (first?: SearchSection): string[] => {
  if (!first) return [];
  if ('entries' in first) return first.entries.map(({ title }) => title);
  if ('places' in first) return first.places.map(({ n }) => n);
  return ('people' in first ? first.people : first.events).map(({ name }) => name);
};

/** The first of what the search finds, as it says it itself; it says nothing where there is no such thing. */
export function found(
  typed: string,
  say: Say,
): { says: string | undefined; cards: YavoReplyCard[] } & Pick<SearchHits, 'sections' | 'screens'> {
  const hits = search(typed);
  // Of eggs and bread both are shown.
  const shown = hits.sections.slice(0, hits.query.groups.length || 1);
  const names = shown.flatMap(namesIn).slice(0, FEW);
  const short = comesShort(hits);
  const cards = shown
    .flatMap(section => ('entries' in section ? section.entries : []))
    .slice(0, FEW)
    .flatMap(cardOf);
  const missing = hits.missing.find(word => alsoCalled(word).length > 0);
  return {
    says: short
      ? `${say(...short)}${hits.asksKitchen ? '' : ` ${names.join(', ')}.`}`
      : names[0]
        ? say('{1} fits best.', names[0])
        : missing && say('There is no “{1}” here yet.', asTyped([missing], hits.query)),
    cards: short ? cards : asAsked(cards, hits.query),
    sections: shown,
    screens: hits.screens,
  };
}
