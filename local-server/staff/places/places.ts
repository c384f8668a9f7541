/*
 * Lets the team list, add, change and approve public places, and settle the corrections that
 * people suggest. Places live in one list, where some records stand on their own and others only
 * override a place of the printed map, tied to it by ref. A printed place that moves becomes two
 * records: a hidden one over the print, and a live one at the new spot that remembers it in was.
 * Changes to a place first pass placeAsSeen, and approving one's own contribution is refused
 * before anything is written.
 */
import { shelaMap } from '../../../src/data/shela-map';
import { kmApart } from '../../../src/map/units';
import { PL_EMO } from '../../../src/places/catalogue/place-types';
import { MOST_PHOTOS } from '../../../src/places/limits';
import type { PlaceSuggestion, PublicPlace } from '../../../src/places/types';
import { named } from '../../../src/places/village/printed-map';
import { own } from '../../../src/shell/own';
import { allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, text, texts } from '../../asking/fields';
import { stillAs } from '../../asking/mark';
import { noteTo } from '../../me/notes/notes';
import { sentPhoto } from '../../media/uploads';
import { isRename, type KeptPlace, PLACE_STATUS, phoneOf, placesIn } from '../../places/public/kept-places';
import { fixesIn, type KeptFix, placeOfFix, shownToTeam, told, where } from '../../places/public/suggested';
import { type Listing, nextId, type Town } from '../../store/town';
import { notOwnWord } from '../own-word';

/** The team keeps the public places true, and looks at what people have added and reported. */

export const teamPlaceRoutes: Routes = {
  'GET team/places': (ask): PublicPlace[] => {
    allowed(ask, team);
    // Records that only override the printed map are left out of this list.
    return placesIn(ask.town)
      .filter(place => !isRename(place))
      .map(shownToTeam(ask.town));
  },
  'POST team/places': (ask): PublicPlace => {
    const { id: person } = allowed(ask, team);
    const { town, body } = ask;
    const ref = text(body, 'ref');
    if (ref && !isRename({ ref })) refuse(400, 'Only places of the printed map have such a reference');
    const status = body.status ? oneOf(body, 'status', PLACE_STATUS) : 'live';
    const fields = { ...told(body), ...about(body), status };
    // With a ref the one record for that printed place is written over; without one, each request
    // adds a place.
    return shownToTeam(town)(ref ? renamed(town, { ref, ...fields }, person) : added(town, fields, person));
  },
  'PATCH team/places/:id': (ask): PublicPlace => {
    allowed(ask, team);
    const { town, body } = ask;
    const place = placeAsSeen(ask);
    // Kept aside because the status is overwritten below, and the author hears only when the place
    // stops waiting.
    const before = place.status;
    // This stands before the first change, because place is the stored record itself. Only the yes
    // is barred: people may still turn down what they added.
    if (before === 'pending' && ask.body.status === 'live') notOwnWord(ask, { people: [place.person] });
    // A body with a name is read as the whole form, so kind and phone are replaced too; one with
    // only a position just moves the place.
    if ('name' in body) Object.assign(place, told(body), about(body));
    else if ('lat' in body) Object.assign(place, where(body));
    if ('status' in body) place.status = oneOf(body, 'status', PLACE_STATUS);
    if (before === 'pending' && place.status !== 'pending') tellAuthor(town, place);
    return shownToTeam(town)(place);
  },
  'PATCH team/places/:id/profile': (ask): PublicPlace => {
    allowed(ask, team);
    const place = placeAsSeen(ask);
    // Photos already on the place are taken as they are; only new paths go through sentPhoto.
    const known = place.photos ?? [];
    return shownToTeam(ask.town)(
      Object.assign(place, {
        about: text(ask.body, 'about', 'long'),
        visit: text(ask.body, 'visit', 'long'),
        photos: texts(ask.body, 'photos', MOST_PHOTOS).map(path =>
          known.includes(path) ? path : sentPhoto(ask, path),
        ),
      }),
    );
  },
  'GET team/suggestions': (ask): PlaceSuggestion[] => {
    allowed(ask, team);
    const { town } = ask;
    // The person's number and the time are taken out, and the name is given instead.
    return fixesIn(town).map(({ person, made: _, ...fix }) => ({
      ...fix,
      by: town.people.find(({ id }) => id === person)?.name,
    }));
  },
  'POST team/suggestions/:id': ask => {
    const { id: person } = allowed(ask, team);
    const { town, params, body } = ask;
    const fix =
      fixesIn(town).find(({ id }) => id === Number(params.id)) ??
      refuse(404, 'Somebody has looked at this already');
    // Only applying is barred for the author of a suggestion; dismissing one's own is allowed.
    if (oneOf(body, 'action', ['apply', 'dismiss']) === 'apply') {
      notOwnWord(ask, { people: [fix.person] });
      apply(ask, fix, person);
    }
    // This comes last, so a suggestion that apply refuses stays in the list.
    town.place_fixes = fixesIn(town).filter(one => one !== fix);
  },
};

const placeIn = ({ town, params }: Ask): KeptPlace =>
  placesIn(town).find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This place is not here any more');

function placeAsSeen(ask: Ask): KeptPlace {
  const place = placeIn(ask);
  // This only chooses the words of the refusal: a bare answer to a place that no longer waits gets
  // its own text.
  const decided = !('name' in ask.body) && 'status' in ask.body && place.status !== 'pending';
  const text = decided ? 'Somebody of the team has answered this one' : undefined;
  stillAs(ask.body, shownToTeam(ask.town)(place), place, text);
  return place;
}

const about = (body: Ask['body']): Pick<KeptPlace, 'kind' | 'phone'> => ({
  kind: text(body, 'kind'),
  phone: phoneOf(text(body, 'phone')),
});

type New = Omit<KeptPlace, 'id' | 'person' | 'made'>;

function added(town: Town, fields: New, person: number): KeptPlace {
  const place = { ...fields, id: nextId(town), person, made: Date.now() };
  // The new place is kept only because placesIn gives the town's own list.
  placesIn(town).push(place);
  return place;
}

/** What the team says of a place of the printed map: there is one such record for each. */
function renamed(town: Town, fields: New, person: number): KeptPlace {
  const known = placesIn(town).find(({ ref }) => ref === fields.ref);
  // Writing over a known record keeps its id, its first author and its time.
  return known ? Object.assign(known, fields) : added(town, fields, person);
}

function tellAuthor(town: Town, { person, name, status, lat, lng }: KeptPlace): void {
  const live = status === 'live';
  const body = live ? 'It is on the map now. Asante!' : 'The team has not put it on the map';
  const link = live ? `?ll=${lat.toFixed(6)},${lng.toFixed(6)}` : '';
  noteTo(town, { id: person }, { grp: 'zandrel', title: name, body, link });
}

/** The type of a public place that stands for a printed one. */
const TYPE: Partial<Record<string, string>> = {
  Accommodation: 'stay',
  'Food & Drink': 'food',
  Shop: 'shop',
  Wellness: 'service',
  Service: 'service',
  Landmark: 'sight',
  Civic: 'service',
};

/**
 * A place with a record of its own is changed directly. For a printed one, the override is written
 * first, and a move also needs a live place at the new position.
 */
function apply({ town, body }: Ask, fix: KeptFix, person: number): void {
  const { ref, name, cat, lat, lng } = fix;
  // The latitude is compared with undefined because 0 is a real latitude.
  if (!name && !cat && lat === undefined)
    refuse(409, 'This one only says it in words: change the place yourself');
  if (!isRename(fix)) {
    const place = placeOfFix(town, ref) ?? refuse(404, 'This place is not here any more');
    // This has to run before the new name and position are written: the business and listing are
    // found by the old ones.
    if (place.was && lat !== undefined && lng !== undefined) namesakesMove(town, place, { lat, lng });
    if (name) place.name = name;
    if (cat) Object.assign(place, { cat, emoji: PL_EMO[cat] });
    if (lat !== undefined) Object.assign(place, { lat, lng });
    return;
  }
  const known = placesIn(town).find(place => place.ref === ref);
  const onPaper = shelaMap.find(({ id }) => ref === `sm:${id}`);
  // An empty name falls through as well: first the suggestion, then the earlier override, then the
  // name stored with the suggestion.
  const printed = {
    name: name || known?.name || fix.place_name,
    kind: cat || known?.kind || onPaper?.industry,
  };
  const moved = lat !== undefined && lng !== undefined;
  const status = moved ? 'hidden' : (known?.status ?? 'live');
  renamed(town, { ref, ...printed, cat: 'other', ...where(body), status }, person);
  // The printed map can't be moved: the place is hidden there and stands where it really is.
  if (!moved) return;
  // A kind of Shop becomes the type shop; a kind that the table lacks becomes other.
  const type = own(TYPE, printed.kind ?? '') ?? 'other';
  const there = { ...printed, cat: type, emoji: PL_EMO[type], lat, lng, status: 'live' as const, was: ref };
  // A printed place that was moved before already has its live record, which is moved again
  // instead of adding a second.
  const before = placesIn(town).find(place => place.was === ref);
  const from = before ?? onPaper;
  // When before exists, from is the same object, so this must come ahead of the assignment that
  // replaces its old position.
  if (from) namesakesMove(town, from, there);
  if (before) Object.assign(before, there);
  else added(town, there, person);
}

/** So near to a place its listing stands in it, km. */
const IN_IT = 0.1;

/** The business of that name and its listing, where they stood there, move along. */
function namesakesMove(
  { items, businesses }: Town,
  from: Pick<KeptPlace, 'name' | 'lat' | 'lng'>,
  to: Pick<KeptPlace, 'lat' | 'lng'>,
): void {
  const isIt = named([from]);
  // A missing position never matches, while 0 is allowed. At 0.05 km a listing moves along; at
  // exactly 0.1 it stays.
  const stood = ({ lat, lng }: Partial<Pick<Listing, 'lat' | 'lng'>>): boolean =>
    lat != null && lng != null && kmApart([lat, lng], [from.lat, from.lng]) < IN_IT;
  // The target may be a whole place, so only its position is picked out and its name and status
  // are not copied.
  const { lat, lng } = to;
  for (const one of businesses) if (isIt(one) && stood(one)) Object.assign(one, { lat, lng });
  for (const item of items)
    if (isIt({ name: item.title }) && stood(item)) Object.assign(item, { lat, lng, changed: Date.now() });
}
