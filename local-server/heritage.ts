import type { HeritageSite, HeritageTours, TownHistory } from '../src/places/heritage/types';
import type { Routes } from './asking/ask';
import { ERAS } from './sample/sample-eras';
import { SITES, TOPICS, TOURS } from './sample/sample-heritage';

/** What the town keeps of its past. */
export const heritageRoutes: Routes = {
  'GET heritage-sites': (): { sites: HeritageSite[] } => ({ sites: SITES }),
  'GET heritage-sites/history': (): TownHistory => ({
    eras: ERAS.map(([when, title, text, ...slugs]) => ({
      ...{ when, title, text },
      links: SITES.filter(({ slug }) => slugs.includes(slug)).map(({ slug, name }) => ({ slug, name })),
    })),
  }),
  'GET heritage-tours': (): HeritageTours => ({ tours: TOURS, topics: TOPICS }),
};
