import { countedBy, isForParty } from '../prices/price';
import type { CatalogueItem } from '../types';
import { wordsOf } from './listing-words';
import { amountIn, type Count, soldAsOne } from './sentence/amounts';
import { isPart, isVessel } from './sentence/english-words';
import { sentenceOf } from './sentence/in-english';
import { qzMatch } from './sentence/match';
import { alsoCalled } from './sentence/things';
import type { SearchQuery } from './types';

/** How much of a listing a sentence asks for. */

/** What is bought is a thing. */
export const isGoods = (item?: CatalogueItem): boolean => item?.cat === 'shop' || item?.cat === 'food';

/** Who names an hour, or how many eat, sits down for it; who counts the samosas has them brought. */
export const sitsDown = ({ people, time, counts }: SearchQuery): boolean =>
  Boolean(people || (time && !counts.length));

const says = (text: string, word: string): boolean =>
  [word, ...alsoCalled(word)].some(one => qzMatch(text, one));

/** Its name says so: other words may only tell of it. */
export const isCalled = ({ name }: CatalogueItem, word: string): boolean => says(name, word);

export const answersWord = (item: CatalogueItem, word: string): boolean =>
  says(`${wordsOf(item)} ${item.k6 ?? ''} ${item.unit ?? ''}`, word);

/**
 * The number that belongs to it: of two things each has its own. Of what is bought, its word may say only how many
 * ("loaves" of bread); whoever cleans three rooms comes once, and whoever washes by the kilo washes three.
 */
export function countOf(
  item: CatalogueItem,
  { counts, groups, people }: Pick<SearchQuery, 'counts' | 'groups' | 'people'>,
): Count | undefined {
  // A pot for eight, or a tray of thirty: so many eat of it.
  if (people && !counts.length && item.cat === 'food' && !item.unit && (soldAsOne(item.name) ?? 1) > 1)
    return { noun: '', pieces: people };
  const answers = (word: string): boolean => word !== '' && answersWord(item, word);
  const isSoldSo = ({ measure = '' }: Count): boolean => MEASURED[measure]?.test(countedBy(item)) ?? false;
  const own =
    counts.find(({ noun }) => answers(noun)) ?? (counts.length === 1 ? counts.find(isSoldSo) : undefined);
  // Whatever was counted is carried in loads, or washed by the basket.
  if (own || !isGoods(item)) return own ?? (isLoose(item) ? counts[0] : undefined);
  if (groups.length < 2) return counts.length === 1 ? counts[0] : undefined;
  const group = groups.find(words => words.some(answers)) ?? [];
  return counts.find(({ noun }) => group.includes(noun));
}

/** Two donkeys go twice, whatever they carry. */
const isItself = (item: CatalogueItem, noun: string): boolean =>
  ['boat', 'trip'].includes(countedBy(item)) &&
  [item.name, `${item.k6 ?? ''} ${item.unit}`].every(text => noun !== '' && qzMatch(text, noun));
const MEASURED: Record<string, RegExp> = { kilo: /^k(?:g|ilo)/i, litre: /^l(?:it|$)/i, metre: /^m(?:et|$)/i };

/** Luggage, whatever it is called: "valigie", "mizigo". */
export const isBag = (word: string): boolean => word !== '' && qzMatch('bags porter', word);

/** "Camere", "Zimmer", "vyumba". */
export const isRoom = (word: string): boolean => word !== '' && qzMatch('room', word);

/** So many bags come along on a boat: "with 5 suitcases", "na mizigo 5". */
export function bagsOf({ along, things }: Pick<SearchQuery, 'along' | 'things'>): number | undefined {
  const counts = things.flatMap(thing => amountIn(sentenceOf(thing)).counts);
  return (
    counts
      .filter(({ noun }) => along.includes(noun) || isBag(noun))
      .reduce((sum, { pieces }) => sum + pieces, 0) || undefined
  );
}

/** "Soda by the crate", bananas "per bunch". */
const soldBy = (item: CatalogueItem): string[] => [
  countedBy(item),
  / by the (\w+)$/.exec(item.name)?.[1] ?? '',
];

/** Nobody knows how many are in it: a crate of soda, a kilo of tomatoes, a load of sand. */
const isLoose = (item: CatalogueItem): boolean =>
  soldBy(item).some(
    by => by === 'load' || isVessel(by) || Object.values(MEASURED).some(weighed => weighed.test(by)),
  );

/**
 * So many have to be bought: one dozen for ten samosas. 0 where nobody knows how many that are: five kilos of what is sold
 * by the piece, thirty bags of what comes in loads, six blocks of what comes in bags.
 */
export function piecesOf(item: CatalogueItem, count?: Count): number | undefined {
  const unit = countedBy(item);
  if (!count || (isForParty(item) && !isItself(item, count.noun))) return undefined;
  const { pieces, measure, noun } = count;
  const isCountedSo = !isLoose(item) || (noun !== '' && says(soldBy(item).join(' '), noun));
  // Two trays are two, however many eggs lie on them.
  if (!measure && isVessel(noun)) return isCountedSo || isVessel(unit) ? pieces : 0;
  if (isPart(noun) && !says(item.name, noun)) return 0;
  const sold = soldAsOne(item.name, measure, part => !noun || says(part, noun));
  if (sold) return Math.ceil(pieces / sold);
  const by = measure && MEASURED[measure];
  // A parcel of five kilos is one.
  if (by && !by.test(unit)) return isGoods(item) || isLoose(item) ? 0 : undefined;
  return by || isCountedSo ? Math.ceil(pieces) : 0;
}
