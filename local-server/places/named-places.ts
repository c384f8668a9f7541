import { PLACES0 } from '../../src/data/public-places';
import { QZ_AREAS } from '../../src/places/catalogue/area-names';
import { plain } from '../../src/places/search/sentence/letters';
import type { Town } from '../store/town';
import { onSale } from './on-sale';

/** A place as people call it, and where it lies. */
interface NamedPlace {
  name: string;
  area: string;
}

/** Houses in which guests sleep, and public places. */
export const namedPlaces = (town: Town): NamedPlace[] =>
  [
    ...town.items
      .filter(item => item.cat === 'stay' && !item.parent_id && onSale(town, item))
      .map(({ title, area }) => ({ name: title, area })),
    ...PLACES0,
  ].map(({ name, area = '' }) => ({ name, area }));

/** The area of a place that somebody has typed; empty when nobody can tell. */
export function areaNamed(town: Town, typed: string): string {
  const words = ` ${plain(typed)} `;
  const isNamed = (name: string): boolean => words.includes(` ${plain(name)} `);
  const hosts = town.businesses.map(({ name, area = '' }) => ({ name, area }));
  return (
    QZ_AREAS.find(isNamed) ??
    [...namedPlaces(town), ...hosts].find(({ name, area }) => area && isNamed(name))?.area ??
    ''
  );
}
