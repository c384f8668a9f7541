/*
 * Lists captains for guests, shows the one who sails a given boat and takes changes to that
 * profile. Both readings go through captainAs, which joins a sailor with one boat, so a sailor
 * without a fitting boat is missing from the list. Reading one profile and changing it share two
 * rules: describes decides who may edit, and written picks the values that the mark covers.
 * Editors get the sailor through asWritten, with changesOf beside it; others get the stored one.
 */
import type { Captain, CaptainList } from '../../../src/boats/captains/types';
import { businessesOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text, texts, typedWhole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { ownUpload } from '../../media/uploads';
import { asWritten, changesOf, write } from '../../server/checked-anew';
import type { Town } from '../../store/town';
import { keeps } from '../fleet/belongs';
import { boatOf, type KeptBoat, sails, whereIs } from '../kept-boats';
import { ownBoat } from './captains';
import { captainOf, isLicensed, type Sailor } from './sailors';

/** Captains as guests choose them, and as they describe themselves. */
export const profileRoutes: Routes = {
  'GET captains': ({ town, query }): CaptainList => ({
    captains: town.sailors
      .flatMap(sailor => captainOn(town, sailor, query.class) ?? [])
      .filter(({ tags }) => !query.tag || tags.includes(query.tag))
      .sort((a, b) => Number(b.online) - Number(a.online)),
    tags: CAPTAIN_TAGS,
  }),
  'GET captains/:id': (ask): Captain => {
    // The id in the path is that of a boat, not of a sailor; a boat without a captain ends in a
    // 404 from captainOf.
    const boat = boatOf(ask.town, Number(ask.params.id));
    const sailor = captainOf(ask.town, boat);
    if (!describes(ask, boat, sailor)) return marked(captainAs(sailor, boat), written(sailor));
    const shown = { ...captainAs(asWritten(sailor), boat), changes: changesOf(sailor) };
    return marked(shown, written(asWritten(sailor)));
  },
  'PATCH boats/:id/captain': ask => {
    const boat = ownBoat(ask);
    const sailor = captainOf(ask.town, boat);
    // Having the boat is not enough: its captain may have been registered by another business,
    // which alone keeps the profile then.
    if (!describes(ask, boat, sailor))
      refuse(403, 'This profile belongs to the captain and to the business that registered them');
    const before = asWritten(sailor);
    // Has to cover the same values as the mark that editors get when they read the profile, hence
    // asWritten here too; it runs before write changes the sailor.
    stillAs(ask.body, captainAs(before, boat), written(before));
    // The team has compared their face with their licence.
    write(sailor, profileIn(ask), isLicensed(sailor) ? ['photo'] : []);
  },
};

/** Captains themselves, and whoever registered them. */
function describes({ town, person }: Ask, boat: KeptBoat, sailor: Sailor): boolean {
  // Visitors who are not signed in get the public view, not an error.
  if (!person) return false;
  return (
    sails(person, boat) ||
    sailor.owner === person.id ||
    businessesOf(town, person).some(business => keeps(business, sailor))
  );
}

/** What captains may say of themselves. */
const CAPTAIN_TAGS: Record<string, string> = {
  calm: 'Calm ride',
  fast: 'Fast',
  family: 'Good with children',
  airport: 'Airport runs',
  luggage: 'Much luggage',
  groups: 'Big groups',
  sunset: 'Sunset sails',
  stories: 'Tells stories',
  music: 'Music on board',
  women: 'Woman at the helm',
};

/** A captain with the boat that is online, else the first. */
function captainOn(town: Town, sailor: Sailor, wanted?: string): Captain | undefined {
  // Counts only boats where the sailor is the main captain; a captain among the crew is not listed
  // through that boat.
  const boats = town.boats.filter(
    boat =>
      boat.captain === sailor.id &&
      boat.status === 'live' &&
      !boat.no_rides &&
      (!wanted || boat.class === wanted),
  );
  // With boats A and B, where only B has a position, B is shown; with no fitting boat the result
  // is undefined and the list skips this sailor.
  const boat = boats.find(one => whereIs(one)) ?? boats[0];
  return boat && captainAs(sailor, boat);
}

function captainAs(sailor: Sailor, boat: KeptBoat): Captain {
  const { id, name, photo, sample, years, languages, stars, reviews, bio, tags } = sailor;
  return {
    id,
    // Captains have a name once they have been out with it.
    name: name || boat.name,
    sample,
    years,
    languages,
    reviews,
    bio,
    tags,
    licence_seen: isLicensed(sailor),
    photo: photo || undefined,
    rating: stars,
    boat: boat.name,
    number: boat.number,
    seats: boat.capacity,
    lifejackets: boat.lifejackets,
    online: whereIs(boat) !== null,
  };
}

/**
 * The same five fields that profileIn accepts: one that is added there belongs here too, or the
 * mark would not notice its changes.
 */
const written = ({ bio, years, languages, photo, tags }: Sailor) => [bio, years, languages, photo, tags];

/** What was sent of a profile; the rest of it stays. */
function profileIn(ask: Ask): Partial<Sailor> {
  const { body } = ask;
  const change: Partial<Sailor> = {};
  // Looks at whether a key was sent, not at its value, so an empty one still counts as a change.
  if ('bio' in body) change.bio = text(body, 'bio');
  // An emptied field becomes null, which keeps "not said" apart from 0 years.
  if ('years' in body) change.years = body.years === '' ? null : typedWhole(body, 'years', 0, 80);
  if ('languages' in body) change.languages = text(body, 'languages');
  if ('photo' in body) change.photo = ownUpload(ask, body.photo, 'photo');
  // An unknown key such as "quiet" is dropped without refusing the rest of the change.
  if ('tags' in body) change.tags = texts(body, 'tags', 10).filter(key => key in CAPTAIN_TAGS);
  return change;
}
