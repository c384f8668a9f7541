/*
 * Chooses what the top row shows, in three steps that each wrap the one before: paying businesses,
 * filled up with the best of other categories, then live adverts before them, then the team's
 * picks before all. The last two steps cut the list to MOST, so what falls off is the end, the
 * least privileged part. The result is kept in V45.top, because drawing, reporting adverts as seen
 * and playing from a tapped card all work by position in that same list.
 */
import { V3 } from '../../market/offers/state';
import type { BusinessTier } from '../../market/offers/types';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { v39Is } from '../../places/categories/belongs';
import { type CategoryKey, V45_ORD } from '../../places/categories/category-tabs';
import { feedNow } from '../../places/feed/feed';
import type { FeedEntry } from '../../places/types';
import { keyOf } from '../category/entry-facts';
import { allOf } from '../home/section-groups';
import { V45 } from '../state';
import type { TopPick } from '../types';
import { V311, V323 } from './state';

/** What stands in the row "Top picks in Zandrel": the team's picks, adverts, businesses that pay, the best of each. */

const MOST = 12;
/** Of each category so many businesses that pay. */
const OF_EACH = 2;
/** With fewer of them the best of the other categories help out. */
const ENOUGH = 3;

/**
 * Higher goes first; a business without a tier here counts as 0, which means that it does not pay.
 */
const LEVEL: Record<BusinessTier, number> = { premium: 2, featured: 1 };

/**
 * A vendor entry has its slug as id, a listing takes the slug of its shop, and other kinds have
 * none.
 */
function level({ t, id }: FeedEntry): number {
  const slug = t === 'vendor' ? id : t === 'item' ? v30Item(id)?.shop?.slug : undefined;
  return LEVEL[V3.feat[slug ?? '']!] ?? 0;
}

const hasPicture = ({ imgs }: FeedEntry): boolean => imgs.length > 0;
/**
 * A film weighs as much as 4 points of s: an entry with a clip and s 1 scores 5 and goes before
 * one without a clip and s 4.
 */
const score = ({ clip, s }: FeedEntry): number => (clip ? 4 : 0) + s;

/**
 * Sorts in place, so callers pass the new array that filter returns and not the one from allOf.
 */
const best = (entries: FeedEntry[]): FeedEntry[] => entries.sort((a, b) => score(b) - score(a));

/**
 * The second sort is stable, so the score still decides within a tier: a premium business with
 * score 3 goes before a featured one with 9, but two featured ones stay in the order of their
 * scores.
 */
function paidOrBest(): TopPick[] {
  const paid = V45_ORD.flatMap(k =>
    best(allOf(k).filter(e => hasPicture(e) && level(e) > 0))
      .sort((a, b) => level(b) - level(a))
      .slice(0, OF_EACH)
      .map(e => ({ e, k, ad: true })),
  );
  if (paid.length >= ENOUGH) return paid;
  // Only categories without a paying business help out, with one entry each: two paid entries from
  // one category are followed by at most one from each of the others.
  const others = V45_ORD.filter(key => !paid.some(({ k }) => k === key));
  return [
    ...paid,
    ...others.flatMap(k =>
      best(allOf(k).filter(hasPicture))
        .slice(0, 1)
        .map(e => ({ e, k })),
    ),
  ];
}

const categoryOf = (entry: FeedEntry): CategoryKey | undefined => V45_ORD.find(key => v39Is(entry, key));

const advertOf = ({ t, id }: FeedEntry): number | undefined => (t === 'item' ? V311.ads[id] : undefined);

/**
 * An advert whose listing already stands in the row is not added again: that entry is marked as an
 * advert where it is. Only the others go to the front, and without a picture or a category they
 * are left out.
 */
function withAdverts(others: TopPick[]): TopPick[] {
  const known = new Set(others.map(({ e }) => keyOf(e)));
  const adverts = feedNow().flatMap(e => {
    const adId = advertOf(e);
    const k = adId && hasPicture(e) && !known.has(keyOf(e)) && categoryOf(e);
    return k ? [{ e, k, ad: true, adId }] : [];
  });
  const marked = others.map(pick => {
    const adId = advertOf(pick.e);
    return adId ? { ...pick, ad: true, adId } : pick;
  });
  return [...adverts, ...marked].slice(0, MOST);
}

function withStaffPicks(others: TopPick[]): TopPick[] {
  const ids = V323.picks.map(id => itemBySrv(id)?.id);
  const picks = ids.flatMap(id => {
    const e = id && feedNow().find(entry => entry.t === 'item' && entry.id === id);
    // Built anew from the feed, without ad or adId, so a listing that is both a pick and an advert
    // stands here as a pick alone. One that fits no category still needs a key for its label and
    // gets "stay".
    return e && hasPicture(e) ? [{ e, k: categoryOf(e) ?? ('stay' as const), pick: true }] : [];
  });
  const picked = new Set(picks.map(({ e }) => keyOf(e)));
  return [...picks, ...others.filter(({ e }) => !picked.has(keyOf(e)))].slice(0, MOST);
}

/** The row as it stands now. */
export function v45TopPick(): TopPick[] {
  V45.top = withStaffPicks(withAdverts(paidOrBest()));
  return V45.top;
}
