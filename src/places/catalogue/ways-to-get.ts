import type { CatalogueItem } from '../types';

/** How buyers get a thing: in the shop, carried through the town, or sent home. */
export type WayToGet = 'pickup' | 'carried' | 'kenya' | 'abroad';

export const isSent = (way: WayToGet): boolean => way === 'kenya' || way === 'abroad';

/**
 * A shop that has said nothing hands its things over there and lets them be carried. What needs a prescription is handed
 * over to whoever brings it.
 */
export const comesBy = ({ ways, rx }: Pick<CatalogueItem, 'ways' | 'rx'>, way: WayToGet): boolean =>
  rx ? way === 'pickup' : (ways?.includes(way) ?? true);
