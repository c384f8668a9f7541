import { DB } from '../catalogue/db';
import type { CatalogueItem } from '../types';
import { V334 } from './state';
import type { HeritageSite } from './types';

/** Heritage sites that are packaged listings too: the fort, the museum. */

/** Shorter names say too little to be found inside others. */
const SHORT = 6;

/** The heritage site that the name of a listing stands for. */
export function v334Match(listing: string): HeritageSite | undefined {
  const name = listing
    .toLowerCase()
    .replace(/\([^)]*\)/g, '')
    .trim();
  if (!name) return undefined;
  return V334.sites?.find(site => {
    const known = site.name.toLowerCase();
    return (
      known.startsWith(name) ||
      name.startsWith(known.split(' and ')[0]!) ||
      (name.length > SHORT && known.includes(name))
    );
  });
}

/** The heritage site that a packaged listing stands for; what businesses list is never one. */
export const v335SiteOf = ({ srvId, name }: CatalogueItem): HeritageSite | undefined =>
  srvId == null ? v334Match(name) : undefined;

/** The packaged listing of a heritage site. */
export const v335ItemOf = (slug: string): CatalogueItem | undefined =>
  DB.items.find(item => v335SiteOf(item)?.slug === slug);
