import type { MapPoint } from '../../map/types';
import { shPt } from '../../map/units';
import { DB } from '../catalogue/db';
import type { CatalogueItem, ShelaBusiness, ShelaPlace } from '../types';

/** The printed-map places that are not hidden. */
export const shelaPlaces = (): ShelaPlace[] => DB.shelaMap.filter(place => !place._hide);

export const smById = (id: string): ShelaPlace | undefined => shelaPlaces().find(place => place.id === id);

/** Plain names by the names they were made from: every place is compared with every listing. */
const plainNames = new Map<string, string>();

/** What two spellings of one name have in common: "The Coral House" and "coral guesthouse" are the same. */
function plainName(name: string): string {
  const known = plainNames.get(name);
  if (known !== undefined) return known;
  const plain = name
    .toLowerCase()
    .replace(/[^a-z0-9]/g, '')
    .replace(/^the/, '')
    .replace(/(hotel|house|guesthouse|restaurant|cafe|shop|ltd)$/, '');
  plainNames.set(name, plain);
  return plain;
}

interface Named {
  name: string;
}

/** Finds rows by a name that is spelled alike. */
export function named<T extends Named>(rows: readonly T[]): (like: Named) => T | undefined {
  const byName = new Map(rows.toReversed().map(row => [plainName(row.name), row]));
  byName.delete('');
  return ({ name }) => byName.get(plainName(name));
}

/** Finds the listings of many places by their names. */
export const listingsByName = (): ((place: Named) => CatalogueItem | undefined) => named(DB.items);

/** The listing of a place, found by its name. */
export const smMatchItem = (place: Named): CatalogueItem | undefined => listingsByName()(place);

/** A directory row has no position: it gets one along the seafront, always the same for the same name. */
export function bizPos({ name }: Pick<ShelaBusiness, 'name'>): MapPoint {
  const sum = [...name].reduce((total, letter) => total + letter.charCodeAt(0), 0);
  return shPt(0.1 + ((sum >> 3) % 85) / 100, 0.4 + (sum % 5) * 0.95);
}
