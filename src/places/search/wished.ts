import { atTable, forSale } from '../catalogue/buying';
import { v30Item } from '../catalogue/find';
import { sleepsAll } from '../prices/price';
import type { CatalogueItem } from '../types';
import { isRaw } from './amounts';
import { costsAtMost, costsOver } from './asked-price';
import { BEGINS, SAME } from './match';
import { countedBy } from './pieces';
import { soughtIn, type Word } from './typed-words';
import type { SearchQuery } from './types';
import { isAside, type LikelyKinds } from './understood';
import { areaScore, IN_AREA, leadsElsewhere, leadsTo } from './whereabouts';
import { INDEX, type Indexed } from './word-index';

/**
 * What somebody is after who names a day, a number or a sum. Two things speak for a listing: how likely the sentence is
 * about its kind, and how well its words name just this one.
 */

export interface Wished {
  thing: Indexed;
  /** How much speaks for it: from `SURE` on it is what was meant, below `PERHAPS` it hardly is. */
  how: number;
  /** How well it is named. */
  named: number;
  /** How far it costs more in all than was said. */
  over: number;
}

export const SURE = 0.8;
export const PERHAPS = 0.25;

const NAMED = 0.8;
const TOO_SMALL = 0.4;
const TOO_DEAR = 0.3;
/** It is only told of. */
const NOT_HERE = 0.1;
const ELSEWHERE = 0.5;
const THERE = 0.3;
/** A word that says how, with whom or where tells things apart, and names none. */
const ASIDE = 0.15;
const AROUND = 0.4;

/** How well a word names a thing, by what it scores: as what it is, in its name, by its kind, or only in what is said. */
function names({ typed, scores, is }: Word, at: number, { counts }: SearchQuery): number {
  const score = scores[at]!;
  // Three coconuts are no curry.
  if (counts.some(({ noun }) => noun === typed) && is[at]! < BEGINS) return score ? 0.2 : 0;
  if (score >= 4 * SAME) return score >= 6 * SAME ? 1 : 0.85;
  return score >= 3 * SAME ? 0.6 : score > 2 * SAME ? 0.25 : score ? 0.1 : 0;
}

/** What is named first is what is asked for: a donkey for ten bags of cement. */
const LATER = 0.85;

/** A word that few things are called tells the more. */
function tells({ typed, scores }: Word, { around }: SearchQuery): number {
  const many = scores.reduce((all, score) => all + (score >= 3 * SAME ? 1 : 0), 1);
  const rare = Math.max(0.05, 1 - Math.log(many) / Math.log(scores.length));
  return rare * (isAside(typed) ? ASIDE : around.includes(typed) ? AROUND : 1);
}

/** Whoever stays so many nights rents. */
const MONTH = 28;

/** Fish by the kilo is not cooked, and a plate of it is; a room by the month is for no weekend. */
function isOther(item: CatalogueItem, query: SearchQuery): boolean {
  const { people, time, nights } = query;
  const raw = isRaw(query);
  const isForLater = item.k6 === 'food.takehome';
  if (item.cat === 'food' && (raw ? !isForLater : (raw === false || people || time) && isForLater))
    return true;
  return (
    Boolean(nights) &&
    ['night', 'month'].includes(countedBy(item)) &&
    nights! >= MONTH !== (countedBy(item) === 'month')
  );
}

/** It cannot be had by all who come, as it was asked for, or for that sum. */
function misfits(item: CatalogueItem, query: SearchQuery): number {
  const { people = 0 } = query;
  const isTooSmall = !sleepsAll(item, people) || people > (item.maxPeople || people);
  const over = costsOver(item, query) + (costsAtMost(item, query) ? 0 : 1);
  return (
    (isTooSmall ? TOO_SMALL : 0) +
    (isOther(item, query) ? ELSEWHERE : 0) +
    TOO_DEAR * Math.min(1, over) +
    (forSale(item) ? 0 : NOT_HERE)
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

/** Whether it is, or leads, where it is wanted. */
function there(thing: Indexed, { area, bound, around }: SearchQuery): number {
  if (leadsElsewhere(thing, bound)) return -ELSEWHERE;
  if (around.some(word => leadsTo(thing, word))) return THERE;
  if (!area) return 0;
  const near = areaScore(thing, area);
  return near >= IN_AREA ? THERE : near ? 0 : -THERE;
}

/** All that may be meant, the best first. */
export function meantBy(query: SearchQuery, kinds: LikelyKinds): Wished[] {
  const { words, parts, measures } = soughtIn(query);
  const telling = words.map((word, at) => tells(word, query) * LATER ** at);
  const heard = telling.reduce((all, one, at) => all + (words[at]!.scores.some(Boolean) ? one : 0), 0);
  const whole = Math.sqrt(Math.max(1, heard));
  return INDEX.things
    .flatMap((thing, at): Wished[] => {
      const { entry, person } = thing;
      const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
      const named =
        words.reduce((all, word, place) => all + telling[place]! * names(word, at, query), 0) / whole;
      const kind = item ? kinds.of(item) : person ? kinds.doneBy(person.service) : 0;
      if (!kind && !named) return [];
      const how =
        kind +
        NAMED * named * (1 - kinds.none) +
        (item ? (sits(item, query) ? TABLE : 0) - misfits(item, query) : -BY_SOMEBODY) +
        ([...parts, ...measures].some(({ scores }) => scores[at]) ? AS_SAID : 0) +
        there(thing, query);
      return how > 0 && (item || person || entry)
        ? [{ thing, how, named, over: item ? costsOver(item, query) : 0 }]
        : [];
    })
    .sort((a, b) => b.how - a.how || b.thing.s - a.thing.s);
}
