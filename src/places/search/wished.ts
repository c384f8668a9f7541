import { atTable, forSale } from '../catalogue/buying';
import { eventDays } from '../events';
import { isBed, sleepsAll, v42Person } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw, soldAsOne } from './amounts';
import { costsAtMost, costsOver } from './asked-price';
import { SAME } from './match';
import { isOn } from './open-then';
import { countedBy, countOf, isGoods, piecesOf, sitsDown } from './pieces';
import { languagesIn, speaks } from './speaks';
import { isItself, names, soughtIn, tells } from './typed-words';
import type { SearchQuery } from './types';
import { isAside, type LikelyKinds } from './understood';
import { nightCount } from './when';
import { fartherFor, there } from './whereabouts';
import { INDEX, type Indexed, itemOf } from './word-index';

/**
 * What somebody is after who names a day, a number or a sum. Two things speak for a listing: how likely the sentence is
 * about its kind, and how well its words name just this one.
 */

export interface Wished {
  thing: Indexed;
  /** How much speaks for it: from `SURE` on it is what was meant, below `PERHAPS` it hardly is. */
  how: number;
  /** The same, whatever it costs. */
  fits: number;
  /** How well it is named. */
  named: number;
  /** How far it costs more in all than was said. */
  over: number;
}

export const SURE = 0.65;
export const PERHAPS = 0.25;

const NAMED = 0.8;
/** From here on its words leave no doubt, whatever the sentence is likely about. */
export const WHOLLY = 0.9;
const TOO_SMALL = 0.4;
/** A room for five is for two who find no other. */
const TOO_LARGE = 0.1;
const TOO_DEAR = 0.3;
/** It is only told of. */
const NOT_HERE = 0.2;
const OF_OTHER_KIND = 0.6;
/** What is named first is what is asked for: a donkey for ten bags of cement. */
const LATER = 0.85;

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

/** An hour's work is the same, whatever it is called: the cheaper one comes first. */
const BY_THE_HOUR = 3;

/** What has no price may be had for any sum. */
function tooDear(item: CatalogueItem, query: SearchQuery): number {
  const over = item.price ? costsOver(item, query) : 0;
  const alone = costsAtMost(item, query) ? 0 : 1;
  return over && TOO_DEAR * Math.min(1, over * (countedBy(item) === 'hour' ? BY_THE_HOUR : 1) + alone);
}

/** A kilo of nails is for no hands. */
const isDoneTo = (item: CatalogueItem): boolean => item.cat === 'service' && v42Person(item);

/** It cannot be had by all who come, or as it was asked for. */
function misfits(item: CatalogueItem, query: SearchQuery): number {
  const { people = 0 } = query;
  const isTooSmall = !sleepsAll(item, people) || people > (item.maxPeople || people);
  const isTooLarge = people > 0 && (item.guests ?? 0) > 2 * people && !isBed(item);
  return (
    (isTooSmall ? TOO_SMALL : isTooLarge ? TOO_LARGE : 0) +
    (isOther(item, query) ? OF_OTHER_KIND : 0) +
    (forSale(item) ? 0 : NOT_HERE)
  );
}

/** A listing has a price and a day; whoever does it has to be asked. */
const BY_SOMEBODY = 0.2;
/** It speaks of the time of day that was named, is sold by the dozen, or lasts as long: paid by the hour, slept in at night. */
const AS_SAID = 0.15;

const lastsSo = (item: CatalogueItem | undefined, query: SearchQuery): boolean =>
  item !== undefined &&
  ((query.hours !== undefined && countedBy(item) === 'hour') ||
    (item.cat === 'stay' && nightCount(query) > 0));

/** A tray of thirty for who wants thirty; six fish are no kilos. */
const JUST_SO = 0.4;
const NOT_COUNTED = 0.1;
function asCounted(item: CatalogueItem, query: SearchQuery): number {
  const count = isGoods(item) ? countOf(item, query) : undefined;
  if (!count) return 0;
  if (count.pieces > 1 && soldAsOne(item.name, count.measure) === count.pieces) return JUST_SO;
  return piecesOf(item, count) === 0 ? -NOT_COUNTED : 0;
}

const TABLE = 0.15;
/** Fifty samosas are fetched or brought. */
const ONLY_THERE = 0.4;
const BROUGHT = 0.2;
function asEaten(item: CatalogueItem, query: SearchQuery, { brought }: LikelyKinds): number {
  if (!atTable(item) || !forSale(item)) return 0;
  if (brought > BROUGHT) return -ONLY_THERE;
  return sitsDown(query) ? TABLE : query.counts.length ? -ONLY_THERE : 0;
}

/** So much speaks for who speaks their language, and against who does not. */
const IN_THEIRS = 0.4;
const inTheirs = (speaks?: boolean): number => (speaks === undefined ? 0 : speaks ? IN_THEIRS : -IN_THEIRS);

/** What somebody does beside their work comes second. */
const BESIDE = 0.8;
const doneBy = ({ person, does = [] }: Indexed, { doneBy }: LikelyKinds): number =>
  Math.max(0, ...does.map(service => doneBy(service) * (service === person?.service ? 1 : BESIDE)));

/** A wooden bowl is no wooden door. */
const ANOTHER = 0.5;

/** All that may be meant, the best first. */
export function meantBy(query: SearchQuery, kinds: LikelyKinds): Wished[] {
  const { words, parts, measures } = soughtIn(query);
  const telling = words.map((word, at) => tells(word, query) * LATER ** at);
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
      const named = ((isAnother ? ANOTHER : 1) * said) / whole;
      const kind = item ? kinds.of(item) : doneBy(thing, kinds);
      // Three kilos of prawns are no other dish.
      const isDish = isAnother && item?.cat === 'food';
      if (!isOn(event?.days ?? (item && eventDays(item)), query)) return [];
      if ((!kind && !named) || (isWeighed && item && (isDish || isDoneTo(item)))) return [];
      const fits =
        kind +
        NAMED * named * (named >= WHOLLY || (isGoods(item) && isItself(things, at)) ? 1 : 1 - kinds.none) +
        (item
          ? asEaten(item, query, kinds) +
            (isItself(things, at) ? asCounted(item, query) : 0) -
            misfits(item, query)
          : -BY_SOMEBODY) +
        ([...parts, ...measures].some(({ scores }) => scores[at]) || lastsSo(item, query) ? AS_SAID : 0) +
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
