import { storedText } from '../../shell/storage/stored';

/** Where things were last to be brought, as it was typed; the next form begins with it. */
export const lastPlace = storedText('qz37-spot');

/** Shorter than this it is no place yet. */
const LEAST = 3;

export function k37Spot(typed: string): void {
  const place = typed.trim();
  if (place.length >= LEAST) lastPlace.set(place);
}
