import type { Ask } from '../asking/ask';
import { refuse, signedIn } from '../asking/ask';
import type { Business, Person, Town } from '../store/town';

declare module '../store/town' {
  interface Person {
    /** The one of their businesses that they work on now. */
    shop?: number;
  }

  interface Town {
    /** Whether team members pass a second check when they sign in. */
    two_step?: boolean;
  }
}

/** Who may do what. The app hides what a person may not do; here it is refused. */
export interface Right {
  [holds]: (person: Person) => boolean;
}
const holds = Symbol('holds');
const right = (fits: (person: Person) => boolean): Right => ({ [holds]: fits });

const isStaff = ({ role }: Person): boolean => role === 'agent' || role === 'admin';
const isAdmin = ({ role }: Person): boolean => role === 'admin';

/** Approvals, places on the map, moderation: field agents too. */
export const team = right(person => isStaff(person) || person.agent);
/** Planning and care tools of the community. */
export const staffOnly = right(isStaff);
/** Deleting for good, money reports, making agents. */
export const admin = right(isAdmin);
/** The map survey. */
export const surveyor = right(person => isAdmin(person) || person.super);
/** Making and removing admins. */
export const superAdmin = right(person => person.super);

/** The people whom an alarm reaches. */
export const staffOf = ({ people }: Town): Person[] => people.filter(isStaff);

/** In a town that asks its team for a second check: whether it is still to come. */
export const checkDue = ({ town, person, checked }: Ask): boolean =>
  town.two_step === true && person !== undefined && (team[holds](person) || person.super) && !checked;

/** Whether the person of a request has a right, and has passed the second check. */
export const may = (ask: Ask, { [holds]: fits }: Right): boolean =>
  ask.person !== undefined && fits(ask.person) && !checkDue(ask);

/** The signed-in person, when they have the right. */
export function allowed(ask: Ask, right: Right, otherwise = 'Your account may not do this'): Person {
  const person = signedIn(ask);
  if (checkDue(ask)) refuse(403, 'Confirm with the code from your phone first');
  return may(ask, right) ? person : refuse(403, otherwise);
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
  const among = may(ask, team) ? ask.town.businesses : own;
  return among.find(({ slug }) => slug === ask.as) ?? refuse(404, 'You may not act for this business');
}
