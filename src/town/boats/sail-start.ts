import type { MapPoint } from '../../map/types';
import { DB } from '../../places/catalogue/db';
import { xXY } from '../streets/distance';
import { jetties } from './jetties';

/** Sails call this jetty otherwise than the boat taxi does. */
const CALLED: Record<string, string> = { 'Zandrel town jetty': 'zandrel-main' };

/** Where a sail starts: at a jetty, or on the beach of a house. Nothing where nobody can say which one is meant. */
export function sailStart(name: string): MapPoint | null {
  const place =
    jetties().find(jetty => jetty.name === name || jetty.id === CALLED[name]) ??
    DB.items.find(item => item.name === name);
  return place ? xXY(place) : null;
}
