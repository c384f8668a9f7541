import { secret } from '../asking/codes';
import type { Person, Town } from '../store/town';
import { accountFor, addPerson, personBy } from './accounts';
import { isOfTeam } from './rights';

/** The account of somebody who has just proved a number or address; a new one where nobody had. */
export const provedBy = (town: Town, login: string, more: Partial<Person> = {}): Person =>
  personBy(town, login) ?? begun(town, login, more);

/**
 * Whoever had only typed it may be somebody else. They keep an account in which something else was proved, without it;
 * any other begins anew, and only what was bought and what it runs stays.
 */
function begun(town: Town, login: string, more: Partial<Person>): Person {
  const typed = accountFor(town, login);
  if (!typed || isOfTeam(typed)) return addPerson(town, login, more);
  const by = typed.email === login ? 'email' : 'phone';
  if (by === 'email' ? typed.phone : typed.email) {
    Object.assign(typed, { [by]: '', unproved: undefined });
    return addPerson(town, login, more);
  }
  const { id, role } = typed;
  town.people = town.people.filter(one => one !== typed);
  town.sessions = town.sessions.filter(({ person }) => person !== id);
  closeTo(town, id);
  return addPerson(town, login, { ...more, id, role });
}

/** Ends all by which others see somebody, or pay with what is theirs. */
function closeTo(town: Town, id: number): void {
  const others = ({ person }: { person: number }): boolean => person !== id;
  town.friendships = town.friendships?.filter(one => others(one) && one.friend !== id);
  town.shared_days = town.shared_days?.filter(others);
  for (const list of town.lists ?? []) if (!others(list)) list.token = secret();
  town.trips = town.trips.filter(others);
  town.qcards = town.qcards?.filter(card => others(card) || card.tx.length > 0);
}
