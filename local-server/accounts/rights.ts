import type { Ask } from '../asking/ask';
import { refuse, signedIn } from '../asking/ask';
import type { Business, Person, Town } from '../store/town';

/** Who may do what. The app hides what a person may not do; here it is refused. */
type Right = (person: Person) => boolean;

const staff: Right = ({ role }) => role === 'agent' || role === 'admin';

/** Approvals, places on the map, moderation: field agents too. */
export const team: Right = person => staff(person) || person.agent;
/** Planning and care tools of the community. */
export const staffOnly: Right = staff;
/** Deleting for good, money reports, making agents. */
export const admin: Right = ({ role }) => role === 'admin';
/** The map survey. */
export const surveyor: Right = person => admin(person) || person.super;
/** Making and removing admins. */
export const superAdmin: Right = person => person.super;

/** In a town that asks its team for a second check: whether it is still to come. */
export const checkDue = ({ town, person, checked }: Ask): boolean =>
  town.two_step === true && person !== undefined && team(person) && !checked;

/** The signed-in person, when they have the right. */
export function allowed(ask: Ask, right: Right): Person {
  const person = signedIn(ask);
  if (checkDue(ask)) refuse(403, 'Confirm with the code from your phone first');
  return right(person) ? person : refuse(403, 'Your account may not do this');
}

/** The businesses of a person, first the one that they work on now. */
export const businessesOf = (town: Town, { id, shop }: Person): Business[] =>
  town.businesses
    .filter(({ owners }) => owners.includes(id))
    .sort((a, b) => Number(b.id === shop) - Number(a.id === shop));

/** The business that a request works on: the person's own, or the one a team member acts for. */
export function ownBusiness(ask: Ask): Business {
  const person = signedIn(ask);
  const own = businessesOf(ask.town, person);
  if (!ask.as) return own[0] ?? refuse(404, 'You have no shop here yet');
  const among = team(person) && !checkDue(ask) ? ask.town.businesses : own;
  return among.find(({ slug }) => slug === ask.as) ?? refuse(404, 'You may not act for this business');
}
