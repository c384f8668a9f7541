import { bookable, soldOut } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { landingCalled } from '../../places/search/landings';
import { spoken } from '../../places/search/match';
import { countedBy } from '../../places/search/pieces';
import { tie } from '../../places/search/things';
import type { CatalogueItem } from '../../places/types';
import { isLoad } from './asked-way';
import { ON_ONE_SHORE } from './boat-runs';
import type { Jetty } from './jetty-list';

const called = (words = ''): string[] => words.split(' ').flatMap(word => landingCalled(word) ?? []);

/** Who comes to the village or the town is near the other one, too; between them that is no help. */
const isNear = (ends: readonly string[], { id }: Jetty, crosses: boolean): boolean =>
  ends.includes(id) || (crosses && ON_ONE_SHORE.includes(id) && ends.some(end => ON_ONE_SHORE.includes(end)));

/**
 * Businesses sell ways over the water like any other listing: "Night transfer, Mokowe to Shela", "Ferry to Pate and Faza".
 * Cargo boats help whoever brings a load, and come last.
 */
export function boatsToBook(from: Jetty, to: Jetty, people: number, typed: string): CatalogueItem[] {
  const crosses = ![from, to].every(({ id }) => ON_ONE_SHORE.includes(id));
  const leads = DB.items.filter(item => {
    if (item.cat !== 'transport' || !bookable(item) || soldOut(item) || people > (item.maxPeople ?? people))
      return false;
    const [start, end] = tie(spoken(item.name)).split(' to ');
    const starts = called(start);
    return isNear(called(end), to, crosses) && (!starts.length || isNear(starts, from, crosses));
  });
  const units = [['person', 'boat'], isLoad(typed) ? ['load'] : []];
  return units.flatMap(some => leads.filter(item => some.includes(countedBy(item))));
}
