import { storedJson, storedKeys, storedText } from '../../shell/storage/stored';
import { NOBODY, whose } from './person';

/**
 * Plans tell of flights, health and party, so they belong to the person who was signed in: the next one on this phone
 * does not see them, and whoever comes back finds them again. What was planned before signing in comes along.
 */
interface Kept<T> {
  get(): T;
  set(value: T): void;
}

const OWN = 'qz-plan:';
const placeOf = (key: string, who: number): string => (who === NOBODY ? key : `${OWN}${who}:${key}`);

/** Holds what the phone refuses to keep, until the app is closed. */
const unkept = new Map<string, unknown>();

/**
 * `join` makes one of the person's own plan and of one that was made before signing in; without it each stays where it
 * is, and a person without a plan takes over the other.
 */
export function kept<T>(key: string, absent: T, join?: (own: T, before: T) => T): Kept<T> {
  const has = (place: string): boolean => unkept.has(place) || storedText(place).get() !== '';
  const read = (place: string): T => (unkept.get(place) as T) ?? storedJson(place, absent).get();
  function write(place: string, value: T): void {
    unkept.delete(place);
    if (!storedJson(place, absent).set(value)) unkept.set(place, value);
  }
  function takeOver(own: string): void {
    if (!has(key) || (has(own) && !join)) return;
    write(own, has(own) ? join!(read(own), read(key)) : read(key));
    unkept.delete(key);
    storedText(key).remove();
  }
  return {
    get: () => {
      const place = placeOf(key, whose() ?? NOBODY);
      if (place !== key) takeOver(place);
      return read(place);
    },
    set: value => write(placeOf(key, whose() ?? NOBODY), value),
  };
}

/** An account is deleted, and its plans with it. */
export function forgetPlansOf(id = whose()): void {
  if (id) for (const place of storedKeys(`${OWN}${id}:`)) storedText(place).remove();
}
