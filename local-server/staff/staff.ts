/*
 * Lets the team mark a business as checked, note who runs it, and change what role a person has.
 * Each handler asks for the right first, then looks up the business or person, and writes last, so
 * a refused request leaves the town as it was. Both role routes end in `withRole`.
 */
import { loginName, personBy } from '../accounts/accounts';
import { admin, allowed, superAdmin, team } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { flag, oneOf, text } from '../asking/fields';
import type { Business, Person } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** What the team noted about its owners. */
    run_by?: { women: boolean; youth: boolean };
  }
}

export const staffRoutes: Routes = {
  'POST team/providers/:id/checked': ask => {
    allowed(ask, team);
    businessIn(ask).checked = flag(ask.body, 'on');
  },
  'PATCH team/providers/:id/owners': ask => {
    allowed(ask, team);
    businessIn(ask).run_by = { women: flag(ask.body, 'women'), youth: flag(ask.body, 'youth') };
  },
  'POST team/users/role': ask => {
    allowed(ask, admin);
    const person = personIn(ask);
    // Admins are changed through `team/admins` alone, which asks for the higher right.
    if (person.role === 'admin') refuse(403, 'Only the super admin can change an admin');
    return withRole(person, oneOf(ask.body, 'role', ['client', 'provider', 'agent']));
  },
  'POST team/admins': ask => {
    allowed(ask, superAdmin);
    const person = personIn(ask);
    const makes = flag(ask.body, 'admin');
    // Without this, taking the admin role from a client would turn them into an agent, since the
    // next line gives `agent` to whoever is not made admin.
    if (!makes && person.role !== 'admin') refuse(409, 'This number belongs to no admin');
    return withRole(person, makes ? 'admin' : 'agent');
  },
};

/**
 * An id that is no number becomes NaN, which equals no id, and so ends in the 404 too.
 */
export const businessIn = ({ town, params }: Ask): Business =>
  town.businesses.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'No such business');

const personIn = ({ town, body }: Ask): Person =>
  personBy(town, loginName(text(body, 'phone'))) ??
  refuse(404, 'Nobody with this phone number has signed in yet');

function withRole(person: Person, role: Person['role']) {
  // Read before the assignment below overwrites it; the answer reports both roles.
  const was = person.role;
  Object.assign(person, { role, agent: false });
  return { name: person.name, role, was };
}
