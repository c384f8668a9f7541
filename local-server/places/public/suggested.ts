/*
 * Keeps the public places that people add to the town and the fixes they propose for them. Places
 * lie in the list from placesIn, fixes apart from them in town.place_fixes. A writing route first
 * asks who is signed in, then reads the body through told or the field helpers, and only then
 * changes a list, so a refused request leaves both as they were. What people send about a place
 * waits as "pending", and shown takes the inner fields off each place before it goes out.
 */
import { openingAt } from '../../../src/places/catalogue/opening';
import { PL_CAT, PL_EMO, SM_IND } from '../../../src/places/catalogue/place-types';
import type { PlaceSuggestion, PublicPlace } from '../../../src/places/types';
import { own } from '../../../src/shell/own';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { degrees, type Fields, oneOf, text } from '../../asking/fields';
import { marked } from '../../asking/mark';
import { sampleFixes } from '../../sample/places/sample-suggested';
import { goes, stays } from '../../store/personal';
import { nextId, type Town } from '../../store/town';
import { isRename, type KeptPlace, placesIn } from './kept-places';

declare module '../../store/town' {
  interface Town {
    place_fixes?: KeptFix[];
  }
}

/** Free public places of the town: everybody sees them, and people add to them and say what is wrong. */

/** What somebody says is wrong with a place. */
export interface KeptFix extends Omit<PlaceSuggestion, 'by'> {
  person: number;
  made?: number;
}

/**
 * The first call fills the list with the samples. The stored array itself comes back, so what a
 * caller pushes into it is kept.
 */
export function fixesIn(town: Town): KeptFix[] {
  town.place_fixes ??= sampleFixes(town);
  return town.place_fixes;
}

export const publicRoutes: Routes = {
  'GET places': ({ town }): PublicPlace[] =>
    placesIn(town)
      // The phones must know which names of the printed map to hide.
      .filter(place => place.status === 'live' || isRename(place))
      .map(shown),
  'GET me/places': (ask): PublicPlace[] => {
    const { id } = signedIn(ask);
    // The filter makes a new array, so turning it round puts the last added first without touching
    // the stored order.
    return placesIn(ask.town)
      .filter(({ person, survey }) => person === id && !survey)
      .map(shown)
      .reverse();
  },
  'POST places': (ask): PublicPlace => {
    const { id: person } = signedIn(ask);
    // told comes before nextId: a body that is refused has not asked for an id yet.
    const place: KeptPlace = {
      ...told(ask.body),
      id: nextId(ask.town),
      status: 'pending',
      person,
      made: Date.now(),
    };
    placesIn(ask.town).push(place);
    return shown(place);
  },
  'PATCH places/:id': (ask): PublicPlace => {
    // The stored place is changed in place, but told has read the whole body by then, so a refusal
    // leaves the old words standing.
    const place = ownPlace(ask);
    if (place.status === 'hidden') refuse(409, 'The team has taken this place off the map');
    // Nobody has looked at the new words yet.
    return shown(Object.assign(place, told(ask.body), { status: 'pending' }));
  },
  'DELETE places/:id': ask => {
    // The place stays in the list as "hidden", so its number still finds it.
    ownPlace(ask).status = 'hidden';
  },
  'POST places/suggest': ask => {
    const { body, town } = ask;
    const { id: person } = signedIn(ask);
    const ref = text(body, 'ref');
    // A reference to a name of the printed map has no kept place behind it, and its type is looked
    // up in SM_IND instead of PL_CAT.
    const printed = isRename({ ref });
    if (!printed && !placeOfFix(town, ref)) refuse(404, 'This place is not here any more');
    const cat = text(body, 'cat');
    if (cat && !(printed ? SM_IND.some(industry => industry === cat) : own(PL_CAT, cat)))
      refuse(400, 'This type is not known');
    const fix: KeptFix = {
      id: nextId(town),
      person,
      made: Date.now(),
      ref,
      place_name: text(body, 'place_name'),
      name: text(body, 'name'),
      cat,
      note: text(body, 'note'),
      ...(body.lat == null ? {} : where(body)),
    };
    // place_name alone says nothing about a fault. The latitude is compared with undefined because
    // 0 is a real one.
    if (!fix.name && !cat && !fix.note && fix.lat === undefined) refuse(400, 'Tell us what is wrong');
    fixesIn(town).push(fix);
  },
};

export const publicPersonal = [goes('place_fixes'), stays('public_places')];

/** The public place that a fix is about: its reference is "p" and the number. */
export const placeOfFix = (town: Town, ref: string): KeptPlace | undefined =>
  placesIn(town).find(({ id }) => `p${id}` === ref);

export const where = (body: Fields): { lat: number; lng: number } => ({
  lat: degrees(body, 'lat', 90),
  lng: degrees(body, 'lng', 180),
});

/** A place as people tell of it. */
export function told(
  body: Fields,
): Pick<KeptPlace, 'name' | 'cat' | 'emoji' | 'note' | 'hours' | 'lat' | 'lng'> {
  // The emoji follows from the type and is not read from the body.
  const cat = oneOf(body, 'cat', Object.keys(PL_CAT));
  return {
    name: text(body, 'name') || refuse(400, 'Give it a name'),
    cat,
    emoji: PL_EMO[cat],
    note: text(body, 'note'),
    hours: text(body, 'hours'),
    ...where(body),
  };
}

function shown({ person: _, made: __, survey: ___, ...place }: KeptPlace): PublicPlace {
  return { ...place, open_now: openingAt(place.hours, Date.now()).open_now };
}

export const shownToTeam =
  ({ people }: Town) =>
  (place: KeptPlace): PublicPlace =>
    marked({ ...shown(place), added_by: people.find(({ id }) => id === place.person)?.name }, place);

function ownPlace(ask: Ask): KeptPlace {
  const { id } = signedIn(ask);
  // A place of somebody else and a number that is not there get the same 404.
  const place = placesIn(ask.town).find(one => one.id === Number(ask.params.id) && one.person === id);
  return place ?? refuse(404, 'This place is not here any more');
}
