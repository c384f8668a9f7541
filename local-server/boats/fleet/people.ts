/*
 * Searches, registers and documents the sailors of the town, puts them on boats and takes them
 * off, and answers what is kept about a person or has to be forgotten. A boat names its main
 * captain in `captain` and its further people in `crew`; `command` and `leaves` below are how
 * these routes change the first. The changing routes end with `fleetNow`, so the app gets the
 * fleet as it stands after the change. A profile is tied to somebody who signs in by its phone
 * number alone, which is why registering refuses a number that another profile has.
 */
import { PERSON } from '../../../src/boats/fleet/fields';
import type { FleetMade, FleetNow, FoundPerson } from '../../../src/boats/fleet/types';
import { phoneNumber } from '../../../src/shell/text/phone';
import { nameIn } from '../../accounts/names';
import { phoneOf } from '../../accounts/proved';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { day, flag, oneOf, text, typedWhole } from '../../asking/fields';
import { ownUpload } from '../../media/uploads';
import { paperOut, takePaper, withPaper } from '../../server/papers';
import { withId } from '../../store/lists';
import type { Personal } from '../../store/personal';
import { nextId, type Town } from '../../store/town';
import { isLicensed, type Sailor } from '../captains/sailors';
import { takesOver } from '../captains/takes-over';
import { isVetted, type KeptBoat, roleOn, sails } from '../kept-boats';
import { fleetBoat, fleetPerson } from './belongs';
import { PERSON_PAPERS, tellOfBoat } from './checking';
import { BOAT_ROLES } from './choices';
import { fleetNow } from './fleet-now';
import { needsAll } from './sent';

/** Captains and crew: whoever works on boats has one profile, on however many. */
export const fleetPeopleRoutes: Routes = {
  'GET fleet/people/search': (ask): FoundPerson[] => {
    ownBusiness(ask);
    const { town, query } = ask;
    const wanted = (query.q ?? '').trim().toLowerCase();
    const number = phoneNumber(wanted);
    // Too short a query finds nobody instead of being refused: "al" gives an empty list, "ali" is
    // looked up.
    if (wanted.length < LEAST) return [];
    // A name fits by any part of it, a phone only as a whole. The test for '' matters: a query
    // that is no phone number gives '', and so does a sailor without a phone, so each of those
    // would fit.
    const fits = ({ name, phone = '', sample }: Sailor): boolean =>
      !sample && (name.toLowerCase().includes(wanted) || (number !== '' && phone === number));
    // Only the last three digits of the phone go out, enough to tell two people of one name apart.
    return town.sailors
      .filter(fits)
      .slice(0, MOST_FOUND)
      .map(sailor => ({
        id: sailor.id,
        name: sailor.name,
        phone_end: (sailor.phone ?? '').slice(-3),
        boats: town.boats.filter(boat => roleOn(boat, sailor.id)).map(({ name }) => name),
        licensed: isLicensed(sailor),
      }));
  },
  'POST fleet/people': (ask): FleetMade => {
    const { town, body } = ask;
    const { id: business } = ownBusiness(ask);
    needsAll(body, PERSON);
    // The text as typed is kept beside the number read from it: text without a number in it is
    // refused, while an empty field passes and skips the search for duplicates.
    const given = text(body, 'phone');
    const phone = phoneNumber(given);
    if (given && !phone) refuse(400, 'This phone number is not right');
    if (phone && town.sailors.some(one => one.phone === phone))
      refuse(409, 'This phone is already registered');
    // An expiry date without a licence number is dropped: the profile gets `licence` only when
    // there is a number.
    const licence = {
      number: text(body, 'licence_no'),
      expires: day(body, 'licence_expires'),
    };
    // Of the identity number only the last four characters are kept: "12345678" becomes "5678".
    // Years left out stay null, which is not the same as a beginner's 0.
    const sailor: Sailor = {
      id: nextId(town),
      business,
      phone,
      sample: false,
      headline: '',
      tags: [],
      name: nameIn(body),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
      years: body.years ? typedWhole(body, 'years', 0, 80) : null,
      languages: text(body, 'langs'),
      bio: text(body, 'bio'),
      stars: null,
      reviews: 0,
      trips: 0,
      licence_seen: false,
      papers: [],
      id_type: text(body, 'id_type'),
      id_last4: text(body, 'id_no').slice(-4),
      licence: licence.number ? licence : undefined,
    };
    // Added last, so a field that is refused above leaves no half-filled profile behind.
    town.sailors.push(sailor);
    return { id: sailor.id, ...fleetNow(ask) };
  },
  'POST fleet/people/:id/docs': async (ask): Promise<FleetNow> => {
    const person = fleetPerson(ask);
    const kind = oneOf(ask.body, 'kind', Object.keys(PERSON_PAPERS));
    const paper = await takePaper(ask, kind);
    // `person.papers` is read after the upload has ended, so a paper that arrived meanwhile is
    // kept.
    person.papers = withPaper(person.papers, paper);
    // A profile that belongs to no business yet joins the one that adds the paper; an existing tie
    // stays.
    person.business ??= ownBusiness(ask).id;
    if (kind === 'licence') person.licence = { number: paper.number, expires: paper.expires };
    else if (paper.number) person.id_last4 = paper.number;
    return fleetNow(ask);
  },
  'POST fleet/boats/:id/crew': (ask): FleetNow => {
    const boat = fleetBoat(ask);
    const { town, body } = ask;
    const person =
      town.sailors.find(({ id, sample }) => id === body.person_id && !sample) ??
      refuse(404, 'This person is not here any more');
    const role = oneOf(body, 'role', Object.keys(BOAT_ROLES));
    // A captain becomes the main one when asked for, when the boat has none (0), or when they are
    // it already. With 7 as main captain, adding 9 without `main` puts 9 into the crew.
    const main = role === 'captain' && (flag(body, 'main') || !boat.captain || boat.captain === person.id);
    if (role === 'captain' && isVetted(boat) && !isLicensed(person))
      refuse(
        409,
        'Their captain licence has to be checked first: take them as crew, and add it under their papers',
      );
    // Dropping the person's earlier entry makes a second call change their role instead of listing
    // them twice.
    const others = (boat.crew ?? []).filter(one => one.person !== person.id);
    if (main && boat.captain && boat.captain !== person.id)
      others.unshift({ person: boat.captain, role: 'captain' });
    // Comes before the crew is written: when the main captain gets another role and nobody can
    // follow, `leaves` refuses and the boat stays as it was.
    if (!main) leaves(town, boat, person.id);
    boat.crew = main ? others : [...others, { person: person.id, role }];
    if (main) command(town, boat, person.id);
    return fleetNow(ask);
  },
  'DELETE fleet/boats/:id/crew/:person': (ask): FleetNow => {
    // An id that is not on the boat, or is no number at all, matches nobody, and the crew stays as
    // it is.
    leaves(ask.town, fleetBoat(ask), Number(ask.params.person));
    return fleetNow(ask);
  },
};

/** Letters or digits that are enough to look for somebody. */
const LEAST = 3;
const MOST_FOUND = 10;

/** Makes somebody the main captain; they sign in with their own number. */
const command = (town: Town, boat: KeptBoat, id: number): void =>
  takesOver(town, boat, id, withId(town.sailors, id)?.phone ?? '');

/** Takes somebody off a boat; another captain takes over. Once it was sent for checking it has one. */
function leaves(town: Town, boat: KeptBoat, id: number): void {
  const others = (boat.crew ?? []).filter(({ person }) => person !== id);
  if (boat.captain === id) {
    // The first captain in the crew follows. With main captain 7 and crew 9 (captain) and 4,
    // taking off 7 leaves 9 in command and only 4 in the crew. A draft may end up with captain 0
    // and no phone.
    const next = others.find(({ role }) => role === 'captain');
    if (!next && boat.status !== 'draft') refuse(409, 'Choose another captain first');
    boat.crew = others.filter(one => one !== next);
    command(town, boat, next?.person ?? 0);
  } else boat.crew = others;
}

/** What a profile on boats holds about the person whose number it has. */
const profilesOf = ({ people, sailors }: Town, person: number): Sailor[] => {
  // An unknown person has no profiles, and a profile without a phone is nobody's.
  const known = people.find(({ id }) => id === person);
  return sailors.filter(({ phone }) => phone && known && phone === phoneOf(known));
};

export const sailorRecords: Personal = {
  tells: (town, person) => ({
    on_boats: profilesOf(town, person).map(({ papers, ...profile }) => ({
      ...profile,
      papers: papers?.map(paperOut),
    })),
  }),
  forgets(town, person) {
    const known = withId(town.people, person)!;
    for (const boat of town.boats)
      if (boat.owner !== person && sails(known, boat)) {
        // The sailor stays named on the boat, but with an empty number, which `sails` matches with
        // nobody.
        takesOver(town, boat, boat.captain, '');
        tellOfBoat(town, boat, 'Its captain has left: choose another one', 'crew');
      }
    // The list is complete before the first phone is cleared; it could not be found by that phone
    // afterwards.
    for (const profile of profilesOf(town, person))
      Object.assign(profile, { phone: '', id_type: '', id_last4: '', licence: undefined, papers: undefined });
  },
};
