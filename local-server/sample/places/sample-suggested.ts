/*
 * Makes the sample places that people suggest and the corrections they send in. Both builders
 * return new rows and leave storing them to the caller. They look people up by email, so the
 * people should be in the town first.
 */
import { nextId, type RowOf, type Town } from '../../store/town';

type KeptPlace = RowOf<'public_places'>;
type KeptFix = RowOf<'place_fixes'>;

/** Places that people have added, and what they say is wrong: most of it waits for the team. */

type Found = Omit<KeptPlace, 'id' | 'person' | 'made' | 'status'> & { by: string; status?: 'live' };

const FOUND: Found[] = [
  {
    by: 'guest',
    name: 'The sand pitch behind the school',
    cat: 'sport',
    emoji: '⚽',
    lat: -2.29652,
    lng: 40.91294,
    note: 'Matches on Friday afternoons. The goat on the left wing counts.',
  },
  {
    by: 'captain',
    name: 'Tap at the fishermen’s steps',
    cat: 'water',
    emoji: '🚰',
    lat: -2.26915,
    lng: 40.90321,
    note: 'Sweet water, mornings only',
    hours: 'mon-sun 06:00-10:00',
  },
  {
    by: 'guest',
    name: 'Sunset wall',
    cat: 'view',
    emoji: '🌅',
    status: 'live',
    lat: -2.29331,
    lng: 40.91562,
    note: 'Room for six, or for ten who like each other.',
  },
];

const idOf = ({ people }: Town, who: string): number =>
  people.find(({ email }) => email === `${who}@zandrel.example`)?.id ?? 0;

const DAY = 86_400_000;

/**
 * Without a status a place is 'pending'; only the sunset wall is 'live'. The rows are one, two and
 * three days old, so the first is the newest.
 */
export const samplePlaces = (town: Town): KeptPlace[] =>
  FOUND.map(({ by, status, ...place }, i) => ({
    ...place,
    status: status ?? ('pending' as const),
    id: nextId(town),
    person: idOf(town, by),
    made: Date.now() - (i + 1) * DAY,
  }));

/**
 * Besides the note, a row carries only the fields that should change: a new name, or a new lat and
 * lng. place_name is the name as it stood.
 */
const FIXES: (Omit<KeptFix, 'id' | 'person'> & { by: string })[] = [
  {
    by: 'captain',
    ref: 'sm:sh-022',
    place_name: 'Zafarani House',
    name: 'Zafarani Guest House',
    note: 'They painted the new name over the door',
  },
  { by: 'guest', ref: 'p1', place_name: 'Seafront Pharmacy', note: 'Closes at 19:00 now, not at 21:00' },
  { by: 'guest', ref: 'sm:sh-093', place_name: 'Mbuyu House', lat: -2.29479, lng: 40.91468 },
];

/**
 * Ages run as in samplePlaces, but a fix gets no status here.
 */
export const sampleFixes = (town: Town): KeptFix[] =>
  FIXES.map(({ by, ...fix }, i) => ({
    ...fix,
    id: nextId(town),
    person: idOf(town, by),
    made: Date.now() - (i + 1) * DAY,
  }));
