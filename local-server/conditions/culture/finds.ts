/*
 * Doors and sounds are posted with a place and a time, listed with the newest first, reported and
 * removed. A door is on the board at once, while a sound waits for the team unless the team has
 * sent it. Posting goes through one helper that stamps author, time and place, which clean-ups use
 * too, and lists go through another that blurs the place for others. Removal depends on who asks:
 * authors delete their own, and the team takes off the rest.
 */
import type { CultureSound, DoorFind, DoorStyle } from '../../../src/conditions/culture/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { allowed, may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { degrees, type Fields, text } from '../../asking/fields';
import { keepSound, ownUpload, sentPhoto } from '../../media/uploads';
import { readDoor } from '../../sample/conditions/culture/doors';
import { keepReport } from '../../server/usage/reports';
import { teamTakesOff } from '../../staff/content/content';
import { nextId } from '../../store/town';
import { cultureOf, type KeptDoor, type KeptFind, type KeptSound } from './kept';

/** Carved doors and recorded sounds, each with its place on the map. */
export const findRoutes: Routes = {
  'GET doors': (ask): DoorFind[] =>
    newest(cultureOf(ask.town).doors)
      .map(door => doorOf(ask, door))
      .filter(({ mine }) => mine || !ask.query.mine),
  'POST doors': (ask): { mine: number } => {
    const { doors } = cultureOf(ask.town);
    const photo = ownUpload(ask, ask.body.photo, 'photo');
    const style = text(ask.body, 'style') || 'Not sure';
    doors.push({ ...found(ask), photo, style, note: text(ask.body, 'note') });
    // Counted after the push, so the first door of a person gives 1.
    return { mine: doors.filter(door => isOwn(ask, door)).length };
  },
  /** It only knows the carvings that it has seen before. */
  'POST doors/style': async (ask): Promise<DoorStyle> => {
    // The media store is asked for the bare file name, without the path under which the photo is
    // served. If it has nothing there, the answer is empty rather than an error.
    const photo = ask.media.read(sentPhoto(ask, ask.body.photo).replace('/uploads/', ''));
    return photo ? readDoor(photo) : {};
  },
  'GET sounds': (ask): CultureSound[] =>
    newest(cultureOf(ask.town).sounds)
      .filter(sound => maySee(ask, sound))
      .map(sound => soundOf(ask, sound)),
  'POST sounds': async (ask): Promise<{ status: KeptSound['status'] }> => {
    const title = text(ask.body, 'title') || refuse(400, 'Give it a name');
    // Title and place are checked before the sound is kept, so that a request refused for either
    // leaves no file behind.
    const place = found(ask);
    const url = await keepSound(ask, ask.body.audio);
    const status = may(ask, team) ? 'live' : 'waiting';
    cultureOf(ask.town).sounds.push({ ...place, title, url, status });
    return { status };
  },
  'DELETE doors/:id': ask => remove(ask, 'doors'),
  'DELETE sounds/:id': ask => remove(ask, 'sounds'),
  'POST doors/:id/report': ask => {
    signedIn(ask);
    const { who, style, note, photo, lat, lng } = findOf(ask, cultureOf(ask.town).doors);
    // The door's own note goes into "about", as it belongs to what is reported; the report itself
    // carries no words of the sender.
    keepReport(ask, { kind: 'doors', note: '', about: joined(who, style, note), photo, lat, lng });
  },
  'POST sounds/:id/report': ask => {
    signedIn(ask);
    const { who, title, lat, lng } = findOf(ask, cultureOf(ask.town).sounds);
    keepReport(ask, { kind: 'sounds', note: '', about: joined(who, title), lat, lng });
  },
};

/**
 * Sorting changes an array in place, so a copy is sorted and the town's own list keeps its order.
 */
const newest = <T extends { at: number }>(all: readonly T[]): T[] => [...all].sort((a, b) => b.at - a.at);

/** Forms send their numbers as texts. */
const degreesIn = (body: Fields, name: string, most: number): number =>
  degrees(
    { [name]: typeof body[name] === 'string' ? Number.parseFloat(body[name]) : body[name] },
    name,
    most,
  );

/** Who posts something, when and where. */
export function found(ask: Ask): KeptFind {
  // Refuses whoever is not signed in, before any other field is looked at, as callers spread this
  // first or call it early.
  const { id, name } = signedIn(ask);
  return {
    id: nextId(ask.town),
    person: id,
    who: name,
    at: Date.now(),
    lat: degreesIn(ask.body, 'lat', 90),
    lng: degreesIn(ask.body, 'lng', 180),
  };
}

/**
 * Finds of the sample town have no person, and neither has a visitor who is not signed in. Without
 * the first check the two would be equal, and such a visitor would own all of those finds.
 */
const isOwn = ({ person }: Ask, find: KeptFind): boolean => person !== undefined && find.person === person.id;

/** What the team has not approved is seen by whoever sent it, and by the team. */
export const maySee = (ask: Ask, find: KeptFind & { status: string }): boolean =>
  find.status === 'live' || (find.status === 'waiting' && (isOwn(ask, find) || may(ask, team)));

/** Others are led to its lane and read its day: where somebody stood to the metre, and at which minute, is nobody's business. */
function shown(ask: Ask, find: KeptFind) {
  const { id, who, at } = find;
  const mine = isOwn(ask, find);
  // Three decimals are steps of about 110 metres in latitude: -2.27184 becomes -2.272. The author
  // and the team get the exact place.
  const near = (degrees: number): number => (mine || may(ask, team) ? degrees : Number(degrees.toFixed(3)));
  return { id, who, lat: near(find.lat), lng: near(find.lng), created_at: townDay(0, at), mine };
}

const doorOf = (ask: Ask, door: KeptDoor): DoorFind => ({
  ...shown(ask, door),
  photo: door.photo,
  style: door.style,
  note: door.note,
});

const soundOf = (ask: Ask, sound: KeptSound): CultureSound => ({
  ...shown(ask, sound),
  title: sound.title,
  url: sound.url,
});

type Kind = 'doors' | 'sounds';

/**
 * An id that is no number becomes NaN, which equals nothing, so it ends in the same 404 as one
 * that has been removed.
 */
const findOf = <T extends KeptFind>({ params }: Ask, all: readonly T[]): T =>
  all.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This is not here any more');

/**
 * Somebody else's find is only for the team to take off, and that goes through the content desk by
 * kind and id. One's own is cut out of the town's list directly.
 */
function remove(ask: Ask, kind: Kind): void {
  const all: KeptFind[] = cultureOf(ask.town)[kind];
  const find = findOf(ask, all);
  if (!isOwn(ask, find)) {
    allowed(ask, team, 'Only whoever sent it can remove it');
    return teamTakesOff(ask, kind === 'doors' ? 'door' : 'sound', find.id);
  }
  // The find comes from this very list, so its index is never -1, which would cut off the last
  // entry instead.
  all.splice(all.indexOf(find), 1);
}
