import { heldJson, storedKeys, storedText } from '../../shell/storage/stored';
import { NOBODY, whose } from './person';

/**
 * Plans tell of flights, health and party, so they belong to the person who was signed in: the next one on this phone
 * does not see them, and whoever comes back finds them again. What was planned before signing in comes along.
 */
interface Kept<T> {
  get(): T;
  set(value: T): void;
  remove(): void;
}

const OWN = 'qz-plan:';
const placeOf = (key: string, who: number): string => (who === NOBODY ? key : `${OWN}${who}:${key}`);

/**
 * `join` makes one of the person's own plan and of one that was made before signing in; without it each stays where it
 * is, and a person without a plan takes over the other.
 */
export function kept<T>(key: string, absent: T, join?: (own: T, before: T) => T): Kept<T> {
  const at = (place: string) => heldJson(place, absent);
  const has = (place: string): boolean => heldJson<unknown>(place, null).get() !== null;
  function takeOver(own: string): void {
    if (!has(key) || (has(own) && !join)) return;
    at(own).set(has(own) ? join!(at(own).get(), at(key).get()) : at(key).get());
    at(key).remove();
  }
  return {
    get: () => {
      const place = placeOf(key, whose() ?? NOBODY);
      if (place !== key) takeOver(place);
      return at(place).get();
    },
    set: value => void at(placeOf(key, whose() ?? NOBODY)).set(value),
    remove: () => at(placeOf(key, whose() ?? NOBODY)).remove(),
  };
}

/** The keys that begin so, of what is kept for the person, or was kept for nobody. */
export function keptKeys(prefix: string): string[] {
  const own = placeOf(prefix, whose() ?? NOBODY);
  const keys = storedKeys(own).map(place => prefix + place.slice(own.length));
  return [...new Set([...keys, ...storedKeys(prefix)])];
}

/** An account is deleted, and its plans with it. */
export function forgetPlansOf(id = whose()): void {
  if (id) for (const place of storedKeys(`${OWN}${id}:`)) storedText(place).remove();
}
