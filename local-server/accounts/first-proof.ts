import type { Person, Town } from '../store/town';
import { accountFor, addPerson, personBy } from './accounts';
import { isOfTeam } from './rights';

declare module '../store/town' {
  interface Person {
    /** The care team has made it for a caller: what they buy there is theirs, and nobody else's account opens by it. */
    by_care?: true;
  }
}

/** The account of somebody who has just proved a number or address; a new one where nobody had. */
export function provedBy(town: Town, login: string, more: Partial<Person> = {}): Person {
  const owner = personBy(town, login) ?? begun(town, login, more);
  plansComeTo(town, owner, login);
  return owner;
}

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
  town.lists = town.lists?.filter(others);
  town.trips = town.trips.filter(others);
  town.qcards = town.qcards?.filter(card => others(card) || card.tx.length > 0);
}

/** What somebody buys, on its way to them and paid. */
const BOUGHT = [
  ...(['orders', 'payments', 'prompts', 'sent_back', 'points', 'deliveries', 'errands'] as const),
  ...(['rides', 'seats', 'sail_seats'] as const),
];

/** What a caller has bought by the links of the care team comes into their own account once their number is proved. */
export function plansComeTo(town: Town, owner: Person, phone: string): void {
  delete owner.by_care;
  for (const made of town.people.filter(one => one.by_care && one.phone === phone)) {
    owner.name ||= made.name;
    for (const list of BOUGHT)
      for (const record of town[list] ?? []) if (record.person === made.id) record.person = owner.id;
    town.sessions = town.sessions.filter(({ person }) => person !== made.id);
    Object.assign(made, { phone: '', unproved: undefined });
  }
}
