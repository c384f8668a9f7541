import { asRead, PL } from '../../places/catalogue/public-places';
import type { PublicPlace } from '../../places/types';

/** All public places as the team last read them, with those that wait or are hidden. */
export const PLS = { list: null as PublicPlace[] | null };

/** The team's list tells more than everybody's. */
export const teamPlaces = (): PublicPlace[] =>
  PLS.list ?? (PL.list ?? []).filter(({ ref }) => !ref?.startsWith('sm:'));

export const teamPlace = (id: number): PublicPlace | undefined => teamPlaces().find(place => place.id === id);

export function keepPlaces(all: PublicPlace[]): void {
  PLS.list = asRead(all);
}

/** Takes over what the server has answered about a place. */
export function keepPlace(answer: PublicPlace): void {
  if (!PLS.list) return;
  const saved = asRead([answer])[0]!;
  const at = PLS.list.findIndex(({ id }) => id === saved.id);
  if (at < 0) PLS.list.push(saved);
  else PLS.list[at] = saved;
}
