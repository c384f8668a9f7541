import type { Desk, LastAt } from '../../src/server/account/desks';
import type { Person, Town } from './town';

declare module './town' {
  interface Town {
    /** The newest last. */
    at_it?: AtIt[];
  }
}

/** Somebody of the team has begun with what waits: for a while the others leave it to them, and later they read who it was. */
interface AtIt {
  desk: Desk;
  code: string;
  person: number;
  at: number;
}

const LASTS = 10 * 60_000;
/** So long it is known who has called somebody, or may have sent them money. */
const KNOWN = 30 * 86_400_000;

const nameOf = ({ people }: Town, { person }: AtIt): string =>
  people.find(({ id }) => id === person)?.name ?? 'Marhalo Zandrel';

const begunWith = ({ at_it = [] }: Town, desk: Desk, code: string): AtIt[] =>
  at_it.filter(one => one.desk === desk && one.code === code);

/** Whoever goes on to the next thing has left the last one; money may be on its way. */
const isAtIt = ({ at_it = [] }: Town, one: AtIt): boolean =>
  one.at + LASTS > Date.now() &&
  (one.desk === 'refunds' || at_it.findLast(({ person }) => person === one.person) === one);

/** The colleague who is at it; undefined when nobody else is. */
export function colleagueAt(
  town: Town,
  { id }: Pick<Person, 'id'>,
  desk: Desk,
  code: string,
): string | undefined {
  const other = begunWith(town, desk, code).find(one => one.person !== id && isAtIt(town, one));
  return other && nameOf(town, other);
}

/** Who has begun with it last, however long ago, and perhaps never said what came of it. */
export function lastAt(town: Town, desk: Desk, code: string, since = 0): LastAt | undefined {
  const last = begunWith(town, desk, code).at(-1);
  return last && last.at >= since ? { by: nameOf(town, last), at: last.at } : undefined;
}

/** Somebody has begun with it themselves: they know what came of it, whoever has taken it over since. */
export const hasBegun = (town: Town, { id }: Pick<Person, 'id'>, desk: Desk, code: string): boolean =>
  begunWith(town, desk, code).some(({ person }) => person === id);

/** Begins with it, unless a colleague has. */
export function begin(town: Town, { id: person }: Person, desk: Desk, code: string): string | undefined {
  const other = colleagueAt(town, { id: person }, desk, code);
  if (other) return other;
  const at = Date.now();
  const others = (town.at_it ?? []).filter(
    one => one.at + KNOWN > at && !(one.person === person && one.desk === desk && one.code === code),
  );
  town.at_it = [...others, { desk, code, person, at }];
  return undefined;
}
