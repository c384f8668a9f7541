import { jetties, jettyXY } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { isOver, isVisited } from '../../town/boats/way-over';
import { apart, xOrigin, xXY } from '../../town/streets/distance';
import { inArea } from '../feed/filter';
import type { CatalogueItem } from '../types';
import { landingCalled } from './sentence/landings';
import { plain } from './sentence/letters';
import { meanings, otherWordFor } from './sentence/match';
import { thingMeant } from './sentence/things';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';
import { type Indexed, itemOf } from './word-index';

/** Whether something is, or leads, where it is wanted. */

/** Whether one area lies in another, by both names. */
const lies = new Map<string, boolean>();

function liesIn({ area, name }: Indexed, asked: string): boolean {
  const both = `${area} in ${asked}`;
  let here = lies.get(both);
  if (here === undefined) {
    here = inArea(area, asked) || ` ${plain(area)} `.includes(` ${plain(asked)} `);
    lies.set(both, here);
  }
  // A boat "to Shela" leads there, wherever it starts.
  return here || name.includes(`to ${plain(asked)}`);
}

const landingsIn = (text = ''): string[] => text.split(' ').flatMap(word => landingCalled(word) ?? []);

/** What says where it leads leads nowhere else; a boat that is called by a jetty, or lies there, comes from it. */
function leadsElsewhere({ name, group, area }: Indexed, { bound, fetched }: SearchQuery): boolean {
  if (!bound && !fetched) return false;
  const [from, to] = name.split(' to ');
  const [starts, ends] = [landingsIn(from), landingsIn(to)];
  if (bound && to && !ends.includes(bound)) return true;
  if (group !== 'boats') return false;
  const lies = starts.length ? starts : landingsIn(plain(area));
  if (bound && !to && (starts.length || lies.includes(bound))) return true;
  return Boolean(fetched && (starts.length || to) && !lies.includes(fetched));
}

const leadsTo = ({ name }: Indexed, word: string): boolean => {
  const [, to] = name.split(' to ');
  return to?.split(' ').some(one => meanings(otherWordFor(word) ?? word).includes(one)) ?? false;
};

/** "Near the jetty": so far whoever has luggage walks, m. */
const BESIDE = 250;
const nearWater = new WeakMap<CatalogueItem, boolean>();

/** A house that cooks for others has no table, and the food is fetched there. */
const isThere = (item: CatalogueItem): boolean => isVisited(item) || item.cat === 'food';

function isByJetty(item: CatalogueItem): boolean {
  const at = xXY(item);
  const near =
    nearWater.get(item) ?? (at !== null && jetties().some(one => apart(jettyXY(one), at) < BESIDE));
  nearWater.set(item, near);
  return near;
}

/** What the place that was named says for a thing, or against it. */
export function there(thing: Indexed, query: SearchQuery): number {
  const { area, bound, around } = query;
  const { name } = thing;
  // What stops there on its way elsewhere comes nearer than the others.
  if (leadsElsewhere(thing, query))
    return landingsIn(name).includes(bound ?? '') ? -WEIGHTS.there / 2 : -WEIGHTS.elsewhere;
  if (around.some(word => leadsTo(thing, word))) return WEIGHTS.there;
  const item = itemOf(thing);
  if (item && isThere(item) && around.some(word => thingMeant(word)?.name === 'harbour'))
    return isByJetty(item) ? WEIGHTS.there / 2 : 0;
  // A boat from the airport waits for those who land there.
  if (!area || (bound && landingCalled(name.split(' ')[0]!) === AIRPORT)) return 0;
  // Whoever wants to be taken there is after what leads there.
  if (bound && thing.group !== 'boats' && liesIn(thing, area) && !leadsTo(thing, plain(area))) return 0;
  return liesIn(thing, area) ? WEIGHTS.there : name.includes(plain(area)) ? 0 : -WEIGHTS.there;
}

/** Of several banks the nearest is meant. */
export function farFromHere(): (thing: Indexed) => number {
  const here = xOrigin();
  return ({ place }) => (place ? apart(here, [place.x, place.y]) : 0);
}

export function fartherFor({ area, bound, fetched }: SearchQuery): (thing: Indexed) => number {
  const here = xOrigin();
  return thing => {
    const item = bound || fetched || (area && liesIn(thing, area)) ? undefined : itemOf(thing);
    return item && isOver(item, here) ? WEIGHTS.overWater : 0;
  };
}
