/*
 * Keeps the people who work for a business, from the owner's request to the day they leave. An
 * owner's request waits in wanted_staff under a phone number, and only a yes from the signed-in
 * person with that number moves its role into staff, now under their account id. Owners can list
 * both, change a role or remove either kind. When an account ends, both lists are cleared of it.
 */
import type { BizStaff } from '../../../src/business/owner/types';
import type { StaffRole } from '../../../src/server/types';
import { personBy } from '../../accounts/accounts';
import { wakes } from '../../accounts/how-often';
import { phoneOf } from '../../accounts/proved';
import { ownBusiness, STAFF_REACH } from '../../accounts/rights';
import { phoneIn } from '../../accounts/sign-in';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, oneOf, text } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import type { Personal } from '../../store/personal';
import { type Business, nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** Who was asked to work for it, under the name that its owner typed, and has not answered yet. */
    wanted_staff?: { id: number; name: string; phone: string; role: StaffRole }[];
  }
}

/** People who work for a business sign in with their own numbers, and find it among theirs once they have said yes. */
export const staffRoutes: Routes = {
  'GET provider/staff': (ask): BizStaff[] => {
    const { staff = [], wanted_staff = [] } = ownBusiness(ask, 'own');
    const works = staff.flatMap(({ person, role }): BizStaff[] => {
      // Staff whose account is not found give an empty object here, so they are left out of the
      // list instead of failing it.
      const { id, name, phone } = ask.town.people.find(one => one.id === person) ?? {};
      return id ? [{ user_id: id, name: name!, phone: phone!, role }] : [];
    });
    // A request has no account to show, so its own id goes out as user_id; the delete route
    // therefore looks for the number it gets in both lists.
    return [...works, ...wanted_staff.map(({ id, ...one }) => ({ user_id: id, ...one, asked: true }))];
  },
  'POST provider/staff': ask => {
    const { town, body } = ask;
    const business = ownBusiness(ask, 'own');
    const name = text(body, 'name') || refuse(400, 'Type their name');
    const phone = phoneIn(body);
    const role = oneOf(body, 'role', Object.keys(STAFF_REACH) as StaffRole[]);
    const person = personBy(town, phone);
    if (person && business.owners.includes(person.id)) refuse(409, 'This is the number of an owner');
    // Without an account for this number nothing matches, and a new request is made. Whoever works
    // here already just gets the new role, with no second question and no note.
    const works = business.staff?.find(one => one.person === person?.id);
    if (works) return void Object.assign(works, { role });
    wakes(town, 'invitations', { by: `business ${business.id}`, to: phone });
    // One number has one open request per business: asking again replaces the name, role and id,
    // so an answer to the earlier id is refused with 404.
    const others = (business.wanted_staff ?? []).filter(one => one.phone !== phone);
    business.wanted_staff = [...others, { id: nextId(town), name, phone, role }];
    const title = `${business.name} asks whether you work there`;
    noteTo(town, person, { grp: 'business', title, body: 'Answer on your Me page', link: '?go=me' });
  },
  'DELETE provider/staff/:id': ask => {
    const business = ownBusiness(ask, 'own');
    const gone = Number(ask.params.id);
    // Only those who have said yes are told; a request that is withdrawn goes without a word.
    const leaving = business.staff?.filter(({ person }) => person === gone);
    tellStaff(ask.town, leaving, `You do not work for ${business.name} any more`);
    business.staff = business.staff?.filter(({ person }) => person !== gone);
    business.wanted_staff = business.wanted_staff?.filter(({ id }) => id !== gone);
  },
  'POST me/work/:id': ask => {
    const person = signedIn(ask);
    // Id and phone must both match, so nobody can answer a request made to another number.
    const asked = (business: Business) =>
      business.wanted_staff?.find(
        ({ id, phone }) => id === Number(ask.params.id) && phone === phoneOf(person),
      );
    const business = ask.town.businesses.find(asked) ?? refuse(404, 'They do not ask any more');
    const { id, role } = asked(business)!;
    // The request goes whatever the answer is; a no leaves nothing behind. Its role has been read
    // before this.
    business.wanted_staff = business.wanted_staff!.filter(one => one.id !== id);
    if (flag(ask.body, 'yes')) business.staff = [...(business.staff ?? []), { person: person.id, role }];
  },
};

/** Those who work for a business hear what becomes of it, or of their work. */
export function tellStaff(town: Town, staff: Business['staff'] = [], title: string, body = ''): void {
  for (const { person } of staff)
    noteTo(town, { id: person }, { grp: 'business', title, body, link: '?go=me' });
}

export const staffRecords: Personal = {
  tells: ({ businesses }, id) => ({
    works_for: businesses.flatMap(({ name, staff = [] }) =>
      staff.flatMap(({ person, role }) => (person === id ? { business: name, role } : [])),
    ),
  }),
  forgets({ businesses, people }, id) {
    // Requests know a person only by phone, so the number has to be read while the account is
    // still among the people.
    const phone = phoneOf(people.find(one => one.id === id)!);
    for (const business of businesses) {
      business.staff = business.staff?.filter(({ person }) => person !== id);
      business.wanted_staff = business.wanted_staff?.filter(one => one.phone !== phone);
    }
  },
};
