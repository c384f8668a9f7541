/*
 * Lets the team suspend businesses, hide listings and change people's roles. Each route checks the
 * caller's right before it looks for its target, and then changes the town's own objects in place.
 * Roles have two levels: an admin gives out the ordinary ones, and making or unmaking an admin
 * takes a super admin.
 */
import { loginName, personBy } from './accounts';
import { type Ask, type Routes, refuse } from './ask';
import { flag, oneOf, text } from './fields';
import { admin, allowed, superAdmin, team } from './rights';
import type { Person } from './town';

export const staffRoutes: Routes = {
  'POST team/providers/:id/status': ask => {
    allowed(ask, team);
    const { items, businesses } = ask.town;
    const business =
      businesses.find(one => one.id === Number(ask.params.id)) ?? refuse(404, 'No such business');
    business.status = oneOf(ask.body, 'status', ['live', 'suspended']);
    // The listings keep their own status but get a new time, so the change to their business shows
    // on them too.
    for (const item of items) if (item.business === business.id) item.changed = Date.now();
  },
  'POST team/items/:id/status': ask => {
    allowed(ask, team);
    const item =
      ask.town.items.find(one => one.id === Number(ask.params.id)) ?? refuse(404, 'No such listing');
    item.status = oneOf(ask.body, 'status', ['live', 'hidden']);
    item.changed = Date.now();
  },
  'POST team/users/role': ask => {
    allowed(ask, admin);
    const person = personIn(ask);
    // This looks at the person to be changed, not at the caller, so admins cannot lower each other
    // or themselves.
    if (person.role === 'admin') refuse(403, 'Only the super admin can change an admin');
    return withRole(person, oneOf(ask.body, 'role', ['client', 'provider', 'agent']));
  },
  'POST team/admins': ask => {
    allowed(ask, superAdmin);
    return withRole(personIn(ask), flag(ask.body, 'admin') ? 'admin' : 'agent');
  },
};

const personIn = ({ town, body }: Ask): Person =>
  personBy(town, loginName(text(body, 'phone'))) ??
  refuse(404, 'Nobody with this phone number has signed in yet');

function withRole(person: Person, role: Person['role']) {
  person.role = role;
  return { name: person.name, role };
}
