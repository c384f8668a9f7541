import type { Like } from '../../shell/storage/fitted';
import { heldJson, storedKeys, storedText } from '../../shell/storage/stored';
import { type Beginner, NOBODY, whose, writer } from './person';

/**
 * What somebody plans, saves, searches and puts into their cart tells of them, so it belongs to the person who was signed
 * in: the next one on this phone does not see it, and whoever comes back finds it again. What was gathered before signing
 * in comes along.
 */
interface Kept<T> {
  get(): T;
  /** False when the phone refused to keep it: it stays as long as the page. */
  set(value: T): boolean;
  remove(): void;
  /** Another tab has changed it. */
  elsewhere(then: () => void): void;
}

const OWN = 'qz-plan:';
const placeOf = (key: string, who: number): string => (who === NOBODY ? key : `${OWN}${who}:${key}`);

/**
 * `join` makes one of the person's own plan and of one that was made before signing in; without it each stays where it
 * is, and a person without a plan takes over the other. What is not `like` it counts as absent. It belongs to `who`.
 */
export function kept<T>(
  key: string,
  absent: T,
  join?: (own: T, before: T) => T,
  like?: Like<T>,
  who = whose,
): Kept<T> {
  const at = (place: string) => heldJson(place, absent, like);
  const has = (place: string): boolean => heldJson<unknown>(place, null).get() !== null;
  function takeOver(own: string): void {
    if (!has(key) || (has(own) && !join)) return;
    at(own).set(has(own) ? join!(at(own).get(), at(key).get()) : at(key).get());
    at(key).remove();
  }
  return {
    get: () => {
      const place = placeOf(key, who() ?? NOBODY);
      if (place !== key) takeOver(place);
      return at(place).get();
    },
    set: value => at(placeOf(key, who() ?? NOBODY)).set(value),
    remove: () => at(placeOf(key, who() ?? NOBODY)).remove(),
    elsewhere: then =>
      addEventListener('storage', event => event.key === placeOf(key, who() ?? NOBODY) && then()),
  };
}

/** What is typed and not saved yet, for each listing, photo or other thing of one kind; it belongs to whoever writes, or has begun it. */
export function keptEach<T>(key: string, by: Beginner = writer) {
  const stored = kept<Record<string, T>>(key, {}, undefined, undefined, by);
  return {
    all: stored.get,
    of: (name: string | number): T | undefined => stored.get()[name],
    /** Without a value nothing of it waits any more. */
    put(name: string | number, value?: T): void {
      const { [name]: _, ...others } = stored.get();
      const all = value === undefined ? others : { ...others, [name]: value };
      if (Object.keys(all).length) stored.set(all as Record<string, T>);
      else stored.remove();
    },
  };
}

/** Joins lists: what was gathered before signing in stands first, and nothing twice. */
export const newFirst =
  <T>(same: (one: T) => unknown, most = Number.POSITIVE_INFINITY) =>
  (own: T[], before: T[]): T[] => {
    const known = new Set(before.map(same));
    return [...before, ...own.filter(one => !known.has(same(one)))].slice(0, most);
  };

/** The keys that begin so, of what is kept for the person, or was kept for nobody. */
export function keptKeys(prefix: string): string[] {
  const own = placeOf(prefix, whose() ?? NOBODY);
  const keys = storedKeys(own).map(place => prefix + place.slice(own.length));
  return [...new Set([...keys, ...storedKeys(prefix)])];
}

/** The same where a number stands behind that, such as that of a listing. */
export const keptIds = (prefix: string): number[] =>
  keptKeys(prefix).map(key => Number(key.slice(prefix.length)));

/** An account is deleted, and its plans with it. */
export function forgetPlansOf(id = whose()): void {
  if (id) for (const place of storedKeys(`${OWN}${id}:`)) storedText(place).remove();
}
