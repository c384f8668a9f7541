import { bookable, soldOut } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { countedBy } from '../../places/prices/price';
import { plain } from '../../places/search/sentence/letters';
import type { CatalogueItem } from '../../places/types';
import { howManyFit } from '../../places/who-comes';
import { ON_ONE_SHORE } from './boat-runs';
import { type Jetty, landingOf } from './jetty-list';

const called = (words = ''): string[] => words.split(' ').flatMap(word => landingOf([word]) ?? []);

/** Who comes to the village or the town is near the other one, too; between them that is no help. */
const isNear = (ends: readonly string[], { id }: Jetty, crosses: boolean): boolean =>
  ends.includes(id) || (crosses && ON_ONE_SHORE.includes(id) && ends.some(end => ON_ONE_SHORE.includes(end)));

/**
 * Businesses sell ways over the water like any other listing: "Night transfer, Mokowe to Shela", "Ferry to Pate and Faza".
 * Cargo boats help whoever brings a load, and come last.
 */
export function boatsToBook(from: Jetty, to: Jetty, people: number, load: boolean): CatalogueItem[] {
  const crosses = ![from, to].every(({ id }) => ON_ONE_SHORE.includes(id));
  const leads = DB.items.filter(item => {
    if (item.cat !== 'transport' || !bookable(item) || soldOut(item) || people > howManyFit(item))
      return false;
    const [start, end] = plain(item.name).split(' to ');
    const starts = called(start);
    return isNear(called(end), to, crosses) && (!starts.length || isNear(starts, from, crosses));
  });
  const units = [['person', 'boat'], load ? ['load'] : []];
  return units.flatMap(some => leads.filter(item => some.includes(countedBy(item))));
}
