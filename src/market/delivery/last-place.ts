import { type SaidThere, saidThere, stillHolds } from '../../places/said-there';
import { storedJson, storedText } from '../../shell/storage/stored';

const text = storedText('qz37-spot');
const said = storedJson<SaidThere>('qz37-spot-of', {});

/** Where things were last to be brought, as it was typed; the next form begins with it, as long as they still sleep there. */
export const lastPlace = {
  get: (): string => (stillHolds(said.get()) ? text.get() : ''),
  set(place: string): void {
    text.set(place);
    said.set(saidThere());
  },
  remove(): void {
    text.remove();
    said.remove();
  },
};

/** Shorter than this it is no place yet. */
const LEAST = 3;

export function k37Spot(typed: string): void {
  const place = typed.trim();
  if (place.length >= LEAST) lastPlace.set(place);
}
