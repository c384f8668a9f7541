import type { HeritageSite } from '../../../../src/places/heritage/types';
import { ISLAND_SITES } from './island-sites';
import type { KnownSite } from './site';
import { TOWN_SITES } from './town-sites';

export const KNOWN_SITES: KnownSite[] = [...TOWN_SITES, ...ISLAND_SITES];

/** The sites as the list of all of them tells them. */
export const SITES: HeritageSite[] = KNOWN_SITES.map(
  ({ slug, name, kind, period, area, zone, unesco, summary, photo, lat, lng }) => ({
    slug,
    name,
    kind,
    period,
    area,
    zone,
    unesco,
    summary,
    photo,
    lat,
    lng,
  }),
);
