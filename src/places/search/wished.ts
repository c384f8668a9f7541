import { atTable, forSale } from '../catalogue/buying';
import { sleepsAll } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw } from './amounts';
import { costsAtMost, costsOver } from './asked-price';
import { countedBy } from './pieces';
import { names, soughtIn, tells } from './typed-words';
import type { SearchQuery } from './types';
import type { LikelyKinds } from './understood';
import { nightCount } from './when';
import { there } from './whereabouts';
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
const TOO_SMALL = 0.4;
const TOO_DEAR = 0.3;
/** It is only told of. */
const NOT_HERE = 0.2;
const OF_OTHER_KIND = 0.5;
/** What is named first is what is asked for: a donkey for ten bags of cement. */
const LATER = 0.85;

/** Whoever stays so many nights rents. */
const MONTH = 28;

/** Fish by the kilo is not cooked, and a plate of it is; a room by the month is for no weekend. */
function isOther(item: CatalogueItem, query: SearchQuery): boolean {
  const { people, time } = query;
  const nights = nightCount(query);
  const raw = isRaw(query);
  const isForLater = item.k6 === 'food.takehome';
  if (item.cat === 'food' && (raw ? !isForLater : (raw === false || people || time) && isForLater))
    return true;
  return (
    nights > 0 &&
    ['night', 'month'].includes(countedBy(item)) &&
    nights >= MONTH !== (countedBy(item) === 'month')
  );
}

/** What has no price may be had for any sum. */
const tooDear = (item: CatalogueItem, query: SearchQuery): number =>
  (item.price ? TOO_DEAR : 0) * Math.min(1, costsOver(item, query) + (costsAtMost(item, query) ? 0 : 1));

/** It cannot be had by all who come, or as it was asked for. */
function misfits(item: CatalogueItem, query: SearchQuery): number {
  const { people = 0 } = query;
  const isTooSmall = !sleepsAll(item, people) || people > (item.maxPeople || people);
  return (
    (isTooSmall ? TOO_SMALL : 0) + (isOther(item, query) ? OF_OTHER_KIND : 0) + (forSale(item) ? 0 : NOT_HERE)
  );
}

/** A listing has a price and a day; whoever does it has to be asked. */
const BY_SOMEBODY = 0.2;
/** It speaks of the time of day that was named, or is sold by the dozen. */
const AS_SAID = 0.15;

/** Who names an hour, or how many eat, wants a table. */
const TABLE = 0.15;
const sits = (item: CatalogueItem, { people, time, counts }: SearchQuery): boolean =>
  atTable(item) && forSale(item) && Boolean(people || (time && !counts.length));

/** All that may be meant, the best first. */
export function meantBy(query: SearchQuery, kinds: LikelyKinds): Wished[] {
  const { words, parts, measures } = soughtIn(query);
  const telling = words.map((word, at) => tells(word, query) * LATER ** at);
  const heard = telling.reduce((all, one, at) => all + (words[at]!.scores.some(Boolean) ? one : 0), 0);
  const whole = Math.sqrt(Math.max(1, heard));
  return INDEX.things
    .flatMap((thing, at): Wished[] => {
      const { entry, person } = thing;
      const item = itemOf(thing);
      const named =
        words.reduce((all, word, place) => all + telling[place]! * names(word, at, query), 0) / whole;
      const kind = item ? kinds.of(item) : person ? kinds.doneBy(person.service) : 0;
      if (!kind && !named) return [];
      const fits =
        kind +
        NAMED * named * (1 - kinds.none) +
        (item ? (sits(item, query) ? TABLE : 0) - misfits(item, query) : -BY_SOMEBODY) +
        ([...parts, ...measures].some(({ scores }) => scores[at]) ? AS_SAID : 0) +
        there(thing, query);
      const how = fits - (item ? tooDear(item, query) : 0);
      return how > 0 && (item || person || entry)
        ? [{ thing, how, fits, named, over: item ? costsOver(item, query) : 0 }]
        : [];
    })
    .sort((a, b) => b.how - a.how || b.thing.s - a.thing.s);
}
