import { kmApart } from '../../map/units';
import { type Degrees, shoreAt } from '../../places/catalogue/area-points';
import { plain } from '../../places/search/sentence/letters';
import { type Jetty, landingOf } from './jetty-list';

/** Where a boat goes that leads to one jetty alone. Whoever books it, and the town itself, ask here. */

/** Further than this from where its boat lands a house is elsewhere, km. */
const NEAR = 2;

/** The jetty to which it goes, as its name says it: "Airport boat to Shela". */
export const onlyTo = (name: string): string | undefined =>
  landingOf((plain(name).split(' to ')[1] ?? '').split(' '));

/** A boat that goes to Shela takes nobody to another island. */
export function isBy({ lat, lng }: Pick<Jetty, 'lat' | 'lng'>, there: Degrees): boolean {
  const lands: Degrees = [lat, lng];
  return kmApart(lands, there) < NEAR && shoreAt(lands) === shoreAt(there);
}
