/*
 * Keeps the team's picks as an ordered list of ids, and answers with those that are on sale at
 * that moment. An id off sale stays stored and comes back by itself.
 */
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { flag, whole } from '../../asking/fields';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Listings that the team puts in front of everybody, by their ids. */
    top_picks?: number[];
  }
}

const picks = (town: Town): number[] =>
  (town.top_picks ?? []).filter(id => town.items.some(item => item.id === id && onSale(town, item)));

export const topPickRoutes: Routes = {
  'GET top-picks': ({ town }): number[] => picks(town),
  'POST team/top-picks': (ask): { picks: number[] } => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const id = whole(body, 'item_id', 1, 1e9);
    const others = (town.top_picks ?? []).filter(one => one !== id);
    // Picking a listing again moves it to the end without doubling it. Taking one out skips the
    // lookup of the listing.
    town.top_picks = flag(body, 'on') ? [...others, liveItem(town, id).id] : others;
    return { picks: picks(town) };
  },
};
