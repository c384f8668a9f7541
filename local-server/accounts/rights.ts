import type { ShopWork, StaffRole } from '../../src/server/types';
import type { Ask } from '../asking/ask';
import { refuse, signedIn } from '../asking/ask';
import { agentsKeep } from '../staff/upkeep/levels';
import type { Business, Person, Town } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** Who works for its owners. */
    staff?: { person: number; role: StaffRole }[];
  }

  interface Town {
    /** Whether team members pass a second check when they sign in. */
    two_step?: boolean;
  }
}

/** Who may do what. The app hides what a person may not do; here it is refused. */
interface Right {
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

/** Nobody comes into such an account by a link. */
export const isOfTeam = (person: Person): boolean => team[holds](person) || person.super;

/** In a town that asks its team for a second check: whether it is still to come. */
export const checkDue = ({ town, person, checked }: Ask): boolean =>
  town.two_step === true && person !== undefined && isOfTeam(person) && !checked;

/** The signed-in person, who changes their own account: whoever is due a second check changes nothing before it. */
export function ownAccount(ask: Ask): Person {
  const person = signedIn(ask);
  return checkDue(ask) ? refuse(403, CHECK_FIRST) : person;
}

const CHECK_FIRST = 'Confirm with the code from your phone first';

/** Whether the person of a request has a right, and has passed the second check. */
export const may = (ask: Ask, { [holds]: fits }: Right): boolean =>
  ask.person !== undefined && fits(ask.person) && !checkDue(ask);

/** The signed-in person, when they have the right. */
export function allowed(
  ask: Ask,
  right: Right,
  otherwise = 'Your account is not allowed to do this',
): Person {
  const person = signedIn(ask);
  if (checkDue(ask)) refuse(403, CHECK_FIRST);
  return may(ask, right) ? person : refuse(403, otherwise);
}

/** What each role of a business's staff reaches; "own" is its owners' alone. */
export const STAFF_REACH: Record<StaffRole, ShopWork[]> = {
  cashier: ['till'],
  manager: ['run', 'bookings', 'till'],
  captain: ['bookings'],
  'front desk': ['bookings'],
  kitchen: ['bookings'],
};

/** What somebody may do in a business; absent for its owners, who may do everything. */
export function reachOf({ owners, staff = [] }: Business, person: number): ShopWork[] | undefined {
  if (owners.includes(person)) return undefined;
  return staff.flatMap(one => (one.person === person ? STAFF_REACH[one.role] : []));
}

/** Whether somebody may do this in a business, as its owner or as one of its staff. */
export const worksFor = (business: Business, person: number, work: ShopWork): boolean =>
  reachOf(business, person)?.includes(work) ?? true;

/** The businesses where a person may do this, their own first. */
function withWork(town: Town, { id }: Person, may: (business: Business) => boolean): Business[] {
  const place = (business: Business): number => (business.owners.includes(id) ? 0 : 1);
  return town.businesses.filter(may).sort((a, b) => place(a) - place(b));
}

/** The businesses that a person runs. */
export const businessesOf = (town: Town, person: Person): Business[] =>
  withWork(town, person, business => worksFor(business, person.id, 'run'));

/** Those that they run, and those where they only work. */
export const workplacesOf = (town: Town, person: Person): Business[] =>
  withWork(town, person, business => reachOf(business, person.id)?.length !== 0);

/** What the whole team does for everybody, and which of its own people do it. */
const FOR_ALL = {
  /** Seeing the business as its people see it. */
  look: 'bookings',
  /** Listings that wait for their owner. */
  prepare: 'run',
} as const satisfies Record<string, ShopWork>;

const isForAll = (work: Work): work is keyof typeof FOR_ALL => work in FOR_ALL;

type Work = ShopWork | keyof typeof FOR_ALL;

/** Whether the team does this for a business: admins everything, agents the content that is theirs to keep. */
const teamDoes = (ask: Ask, business: Business, work: Work): boolean =>
  ask.as === business.slug &&
  (may(ask, admin) ||
    (may(ask, team) && (isForAll(work) || (work !== 'own' && agentsKeep(ask.town, business)))));

/** Whether a request may do this in a business: as its owner, as one of its staff, or as the team that acts for it. */
export const reaches = (ask: Ask, business: Business, work: Work): boolean =>
  teamDoes(ask, business, work) ||
  worksFor(business, ask.person?.id ?? 0, isForAll(work) ? FOR_ALL[work] : work);

export const OWNER_KEEPS = 'Its owner keeps this page: an admin can help them';

/** Whether a request changes what a business shows and sells: its own people, admins, and agents where they keep it. */
export const changes = (ask: Ask, business: Business): boolean =>
  (ask.person !== undefined && worksFor(business, ask.person.id, 'run')) ||
  may(ask, admin) ||
  (may(ask, team) && agentsKeep(ask.town, business));

/**
 * The business that a request names, when the person may work on it. Pages from before it had to be named mean the only
 * one that the person has.
 */
export function ownBusiness(ask: Ask, work: Work = 'run'): Business {
  const own = workplacesOf(ask.town, signedIn(ask));
  if (!ask.as && own.length > 1)
    refuse(409, 'You have several businesses. Close the app and open it again, then choose one');
  const among = ask.as && may(ask, team) ? ask.town.businesses : own;
  const business = ask.as ? among.find(({ slug }) => slug === ask.as) : own[0];
  if (!business)
    return ask.as
      ? refuse(404, 'You are not allowed to manage this business')
      : refuse(404, 'You have no shop here yet', 'no shop');
  if (reaches(ask, business, work)) return business;
  return refuse(403, own.includes(business) ? 'Your work here does not reach this' : OWNER_KEEPS);
}

/** A business by its name, for its own people alone: the team does not act here. */
export function workplaceOf({ town, person }: Ask, slug: string, work: ShopWork): Business {
  const business = town.businesses.find(one => one.slug === slug);
  const own = business && person && worksFor(business, person.id, work);
  return own ? business : refuse(person ? 403 : 401, 'This is for the people of this business');
}
