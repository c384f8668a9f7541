import type { BizStaff } from '../../../src/business/owner/types';
import type { StaffRole } from '../../../src/server/types';
import { addPerson, personBy } from '../../accounts/accounts';
import { ownBusiness, STAFF_REACH } from '../../accounts/rights';
import { phoneIn } from '../../accounts/sign-in';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { noteTo, toStudio } from '../../me/notes/notes';
import type { Personal } from '../../store/personal';

/** People who work for a business sign in with their own numbers, and find it among theirs. */
export const staffRoutes: Routes = {
  'GET provider/staff': (ask): BizStaff[] => {
    const { staff = [] } = ownBusiness(ask, 'own');
    return staff.flatMap(({ person, role }) => {
      const { id, name, phone } = ask.town.people.find(one => one.id === person) ?? {};
      return id ? { user_id: id, name: name!, phone: phone!, role } : [];
    });
  },
  'POST provider/staff': ask => {
    const { town, body } = ask;
    const business = ownBusiness(ask, 'own');
    const name = text(body, 'name', 80) || refuse(400, 'Type their name');
    const phone = phoneIn(body);
    const role = oneOf(body, 'role', Object.keys(STAFF_REACH) as StaffRole[]);
    const person = personBy(town, phone) ?? addPerson(town, phone, { name });
    if (business.owners.includes(person.id)) refuse(409, 'This is the number of an owner');
    const others = (business.staff ?? []).filter(one => one.person !== person.id);
    business.staff = [...others, { person: person.id, role }];
    const link = STAFF_REACH[role].includes('bookings')
      ? toStudio(business, 'bookings')
      : `?go=stock&of=${business.slug}`;
    noteTo(town, person, { grp: 'business', title: `You work for ${business.name} now`, body: role, link });
  },
  'DELETE provider/staff/:id': ask => {
    const business = ownBusiness(ask, 'own');
    business.staff = business.staff?.filter(({ person }) => person !== Number(ask.params.id));
  },
};

export const staffRecords: Personal = {
  tells: ({ businesses }, id) => ({
    works_for: businesses.flatMap(({ name, staff = [] }) =>
      staff.flatMap(({ person, role }) => (person === id ? { business: name, role } : [])),
    ),
  }),
  forgets({ businesses }, id) {
    for (const business of businesses)
      if (business.staff) business.staff = business.staff.filter(({ person }) => person !== id);
  },
};
