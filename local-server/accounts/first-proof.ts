import type { Person, Town } from '../store/town';
import { accountFor, addPerson, personBy } from './accounts';
import { closeTo } from './care-plans';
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
