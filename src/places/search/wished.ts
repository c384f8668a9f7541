import { atTable, forSale } from '../catalogue/buying';
import { eventDays } from '../events';
import { countedBy, isBed, sleepsAll, v42Person } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw, soldAsOne } from './amounts';
import { costsAtMost, costsOver } from './asked-price';
import { SAME } from './letters';
import { isOn } from './open-then';
import { countOf, isGoods, piecesOf, sitsDown } from './pieces';
import { languagesIn, speaks } from './speaks';
import { isItself, names, soughtIn, tells } from './typed-words';
import type { SearchQuery } from './types';
import { isAside, type LikelyKinds } from './understood';
import { WEIGHTS } from './weights';
import { nightCount } from './when';
import { fartherFor, there } from './whereabouts';
import { INDEX, type Indexed, itemOf } from './word-index';

/**
 * What somebody is after who names a day, a number or a sum. Two things speak for a listing: how likely the sentence is
 * about its kind, and how well its words name just this one.
 */

export interface Wished {
  thing: Indexed;
  /** How much speaks for it: from `WEIGHTS.sure` on it is what was meant, below `WEIGHTS.perhaps` it hardly is. */
  how: number;
  /** The same, whatever it costs. */
  fits: number;
  /** How well it is named. */
  named: number;
  /** How far it costs more in all than was said. */
  over: number;
}

/** Whoever stays so many nights rents. */
const MONTH = 28;

/** Fish by the kilo is not cooked, and a plate of it is; a room by the month is for no weekend, and a jetty is no boat. */
function isOther(item: CatalogueItem, query: SearchQuery): boolean {
  const { people, time } = query;
  const nights = nightCount(query);
  const raw = isRaw(query);
  const isForLater = item.k6 === 'food.takehome';
  if (item.cat === 'food' && (raw ? !isForLater : (raw === false || people || time) && isForLater))
    return true;
  if (item.cat === 'transport' && !forSale(item)) return true;
  return (
    nights > 0 &&
    (item.cat === 'stay' || countedBy(item) === 'month') &&
    nights >= MONTH !== (countedBy(item) === 'month')
  );
}

/** What has no price may be had for any sum. */
function tooDear(item: CatalogueItem, query: SearchQuery): number {
  const over = item.price ? costsOver(item, query) : 0;
  const alone = costsAtMost(item, query) ? 0 : 1;
  return (
    over && WEIGHTS.tooDear * Math.min(1, over * (countedBy(item) === 'hour' ? WEIGHTS.byTheHour : 1) + alone)
  );
}

/** A kilo of nails is for no hands. */
const isDoneTo = (item: CatalogueItem): boolean => item.cat === 'service' && v42Person(item);

/** Whether all who come find a seat. */
export const holdsAll = ({ maxPeople }: CatalogueItem, { people = 0 }: SearchQuery): boolean =>
  people <= (maxPeople || people);

/** It cannot be had by all who come, or as it was asked for. */
function misfits(item: CatalogueItem, query: SearchQuery): number {
  const { people = 0 } = query;
  const isTooSmall = !sleepsAll(item, people) || !holdsAll(item, query);
  const isTooLarge = people > 0 && (item.guests ?? 0) > 2 * people && !isBed(item);
  return (
    (isTooSmall ? WEIGHTS.tooSmall : isTooLarge ? WEIGHTS.tooLarge : 0) +
    (isOther(item, query) ? WEIGHTS.ofOtherKind : 0) +
    (forSale(item) ? 0 : WEIGHTS.notHere)
  );
}

const lastsSo = (item: CatalogueItem | undefined, query: SearchQuery): boolean =>
  item !== undefined &&
  ((query.hours !== undefined && countedBy(item) === 'hour') ||
    (item.cat === 'stay' && nightCount(query) > 0));

function asCounted(item: CatalogueItem, query: SearchQuery): number {
  const count = isGoods(item) ? countOf(item, query) : undefined;
  if (!count) return 0;
  if (count.pieces > 1 && soldAsOne(item.name, count.measure) === count.pieces) return WEIGHTS.justSo;
  return piecesOf(item, count) === 0 ? -WEIGHTS.notCounted : 0;
}

function asEaten(item: CatalogueItem, query: SearchQuery, { brought }: LikelyKinds): number {
  if (!atTable(item) || !forSale(item)) return 0;
  if (brought > WEIGHTS.brought) return -WEIGHTS.onlyThere;
  return sitsDown(query) ? WEIGHTS.table : query.counts.length ? -WEIGHTS.onlyThere : 0;
}

const inTheirs = (speaks?: boolean): number =>
  speaks === undefined ? 0 : speaks ? WEIGHTS.inTheirs : -WEIGHTS.inTheirs;

const doneBy = ({ person, does = [] }: Indexed, { doneBy }: LikelyKinds): number =>
  Math.max(
    0,
    ...does.map(service => doneBy(service) * (service === person?.service ? 1 : WEIGHTS.besideWork)),
  );

/** All that may be meant, the best first. */
export function meantBy(query: SearchQuery, kinds: LikelyKinds): Wished[] {
  const { words, parts, measures } = soughtIn(query);
  const telling = words.map((word, at) => tells(word, query) * WEIGHTS.later ** at);
  const heard = telling.reduce((all, one, at) => all + (words[at]!.scores.some(Boolean) ? one : 0), 0);
  const whole = Math.sqrt(Math.max(1, heard));
  const things = words.filter(
    ({ typed, itself }) => !isAside(typed) && !query.around.includes(typed) && itself.includes(SAME),
  );
  const isWeighed = isRaw(query);
  const farther = fartherFor(query);
  const languages = languagesIn(query, kinds);
  return INDEX.things
    .flatMap((thing, at): Wished[] => {
      const { entry, person, event } = thing;
      const item = itemOf(thing);
      const said = words.reduce((all, word, place) => all + telling[place]! * names(word, at, query), 0);
      const isAnother = things.length > 0 && isGoods(item) && !isItself(things, at);
      const named = ((isAnother ? WEIGHTS.anotherThing : 1) * said) / whole;
      const kind = item ? kinds.of(item) : doneBy(thing, kinds);
      // Three kilos of prawns are no other dish.
      const isDish = isAnother && item?.cat === 'food';
      if (!isOn(event?.days ?? (item && eventDays(item)), query)) return [];
      if ((!kind && !named) || (isWeighed && item && (isDish || isDoneTo(item)))) return [];
      const fits =
        kind +
        WEIGHTS.named *
          named *
          (named >= WEIGHTS.wholly || (isGoods(item) && isItself(things, at)) ? 1 : 1 - kinds.none) +
        (item
          ? asEaten(item, query, kinds) +
            (isItself(things, at) ? asCounted(item, query) : 0) -
            misfits(item, query)
          : -WEIGHTS.bySomebody) +
        ([...parts, ...measures].some(({ scores }) => scores[at]) || lastsSo(item, query)
          ? WEIGHTS.asSaid
          : 0) +
        there(thing, query) +
        (kind && inTheirs(speaks(thing, languages))) -
        farther(thing);
      const how = fits - (item ? tooDear(item, query) : 0);
      return how > 0 && (item || person || entry || event)
        ? [{ thing, how, fits, named, over: item ? costsOver(item, query) : 0 }]
        : [];
    })
    .sort((a, b) => b.how - a.how || b.thing.s - a.thing.s);
}
