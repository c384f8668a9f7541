import { buying, isBrought } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { MOST_PEOPLE } from '../../places/limits';
import { countedBy } from '../../places/prices/price';
import { partsNamed } from '../../places/search/hours-meant';
import { answersWord, countOf, isCalled, isRoom, piecesOf } from '../../places/search/pieces';
import { v343Parse } from '../../places/search/sentence/query';
import { withoutSum } from '../../places/search/sentence/sums';
import { dayCount, nightCount, nightsOf } from '../../places/search/sentence/when';
import type { SearchQuery } from '../../places/search/types';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { type CHOSEN, type Counted, sayJust } from '../../places/visit';
import { V42 } from '../state';
import { takeSaid } from './day-out';
import { hasWishes } from './special-wishes';

/** People come for it themselves; to more than a booking takes, food can still be brought. */
const goesAlong = ({ cat }: CatalogueItem): boolean => !['shop', 'food'].includes(cat);

/** What else is counted and does not lie in the cart yet: "5 kg of rice and 2 litres of oil". */
function others(
  item: CatalogueItem,
  { counts, groups, around, things, text }: SearchQuery,
  meant: readonly string[],
  own = '',
): Counted['others'] {
  if (buying(item) !== 'cart' || groups.length < 2) return [];
  const bought = V30.cart.flatMap(({ id }) => v30Item(id) ?? []);
  return counts.flatMap(({ noun, begins = noun }) => {
    const group = groups.find(words => words.includes(noun)) ?? [];
    const isOther = noun && !(own ? [noun, ...group].includes(own) : answersWord(item, noun));
    const thing = isOther && things.find(one => one.includes(begins));
    // Loaves are called bread.
    if (!thing || group.some(word => bought.some(one => isCalled(one, word)))) return [];
    // "2 juices" are "2 tamarind juices", and "2 packs" are "nappies, 2 packs".
    const named = group.filter(word => !around.includes(word));
    const parts = [thing, ...named].filter(part => text.includes(part));
    const ends = parts.map(part => text.indexOf(part) + part.length);
    const said = text.slice(Math.min(...parts.map(part => text.indexOf(part))), Math.max(...ends));
    const isIt = (other?: CatalogueItem): boolean =>
      other !== undefined && isBrought(other) && named.every(word => answersWord(other, word));
    return { said: said || thing, id: meant.find(id => isIt(v30Item(id))) };
  });
}

/**
 * What was typed into a search serves the booking that comes next: its day and hour or its nights, how many come, and how
 * much of it. `meant` are the listings that answer it, whatever they are called.
 */
export function takeWishes(
  typed: string,
  isStay: boolean,
  meant: readonly string[] = [],
  query: SearchQuery = v343Parse(typed),
): void {
  const { arrive, leave } = nightsOf(query);
  const { day, days, nights, due, people = 0, kids, time, early, hours, words } = query;
  const told = withoutSum(typed, query);
  const rooms = query.counts.find(({ noun }) => isRoom(noun));
  // What is lent by the day is needed on all of them, and whoever is paid by the hour comes on each.
  const lasts = (item?: CatalogueItem): number | undefined =>
    item && ['day', 'hour'].includes(countedBy(item)) ? dayCount(query) : days;
  const counted: typeof CHOSEN.counted = item => {
    if (!meant.includes(item.id) && !words.some(word => answersWord(item, word))) return {};
    const count = countOf(item, query);
    const pieces = piecesOf(item, count);
    // Of a house the rooms are counted: they are ticked in its booking.
    const inField = item.cat === 'stay' ? rooms?.noun : pieces && count?.noun;
    const more = hasWishes(query, item, inField || undefined);
    return {
      noun: count?.noun,
      pieces,
      others: others(item, query, meant, count?.noun),
      hours,
      nights: nightCount(query) || undefined,
      days: lasts(item),
      people,
      kids,
      day,
      due,
      time,
      early,
      parts: partsNamed(query),
      typed: told,
      more,
      unsure:
        pieces === 0 || (!count && query.unsure.length > 0) || (people > MOST_PEOPLE && goesAlong(item)),
    };
  };
  sayJust(typed);
  // Whoever names nights is in town for them, whatever they look at first.
  const isVisit = isStay || Boolean(nights && !days);
  const first = meant.map(id => v30Item(id)).find(Boolean);
  // For other people as few will do as hold them.
  if (isVisit && (rooms || people)) V42.rooms = rooms?.pieces ?? 1;
  const said = { from: isVisit ? arrive : day, to: leave, days: lasts(first), people, kids, time };
  takeSaid({ ...said, counted, forIt: words.length > 0 }, isVisit);
}
