import type { Desk } from '../../src/server/account/desks';
import type { Person, Town } from './town';

declare module './town' {
  interface Town {
    at_it?: AtIt[];
  }
}

/** Somebody of the team has begun with what waits: for a while the others leave it to them. */
interface AtIt {
  desk: Desk;
  code: string;
  person: number;
  at: number;
}

const LASTS = 10 * 60_000;

const begun = ({ at_it = [] }: Town): AtIt[] => at_it.filter(({ at }) => at + LASTS > Date.now());

/** The colleague who is at it; undefined when nobody else is. */
export function colleagueAt(
  town: Town,
  { id }: Pick<Person, 'id'>,
  desk: Desk,
  code: string,
): string | undefined {
  const other = begun(town).find(one => one.desk === desk && one.code === code && one.person !== id);
  return other && town.people.find(person => person.id === other.person)?.name;
}

/** Begins with it, unless a colleague has. Whoever goes on to the next thing has left the last one; money may be on its way. */
export function begin(town: Town, person: Person, desk: Desk, code: string): string | undefined {
  const other = colleagueAt(town, person, desk, code);
  if (other) return other;
  const rest = begun(town).filter(
    one => one.person !== person.id || (one.desk === 'refunds' && one.code !== code),
  );
  town.at_it = [...rest, { desk, code, person: person.id, at: Date.now() }];
  return undefined;
}
