/*
 * Checks the records that xPlaceData makes from a small catalogue, with the clock and the starting
 * point of the walk held still. The lists are filled anew before each test, so a test may change
 * them freely. told boils a record down to plain words, which the rows of the table are compared
 * with.
 */
import { beforeEach, expect, test } from 'vitest';
import { llXY } from '../../map/units';
import { SV } from '../../server/state';
import { clock } from '../../shell/clock';
import { walkFromPoint } from '../../town/streets/distance';
import { DB } from '../catalogue/db';
import { PV } from '../catalogue/providers';
import { PL } from '../catalogue/public-places';
import type { CatalogueItem, Provider, PublicPlace, ShelaPlace } from '../types';
import { installPlaceData, xPlaceData } from './place-data';
import { startNotes } from './visitor-notes';

const AT = { lat: -2.29, lng: 40.91 };

/**
 * Drops the tags, so that a line compares as plain words; a line that is false or missing becomes
 * an empty string.
 */
const text = (part: unknown): string => String(part || '').replace(/<[^>]*>/g, '');

/** What the page of a place says, in the few words that a test asks for. */
function told(kind: string, id: string) {
  // Needs a record and throws without one, so the test for missing places calls xPlaceData itself.
  // An empty claim reads "anybody", a claim by a known business reads its slug.
  const place = xPlaceData(kind, id)!;
  return {
    name: place.name,
    line: text(place.line),
    book: place.book?.join(' '),
    claim: place.claim && (place.claim.slug ?? 'anybody'),
    desc: place.desc ?? '',
    facts: place.info?.map(([, fact]) => fact),
    photos: place.photos.map(photo => photo.f.split('/').pop()),
  };
}

/**
 * Live and claimed unless a test says otherwise; what is in "more" wins because it is spread last.
 */
const shop = (slug: string, more: Partial<Provider> = {}): Provider =>
  ({ id: 1, slug, name: slug, status: 'live', claimed: true, ...AT, ...more }) as Provider;
const printed = (id: string, industry: string): ShelaPlace =>
  ({ id, no: 7, name: id, industry, x: 0, y: 0, phone: '' }) as ShelaPlace;
const place = (ref: string, more: Partial<PublicPlace> = {}): PublicPlace => ({
  ref,
  name: ref,
  cat: 'health',
  ...AT,
  ...more,
});

beforeEach(() => {
  installPlaceData();
  startNotes();
  // The row on prayers depends on this hour: it expects the next Dhuhr at twelve something.
  clock.now = () => Date.parse('2026-12-24T08:00:00Z');
  SV.on = true;
  DB.items = [
    {
      id: 'fort',
      name: 'Fort',
      cat: 'history',
      bookType: 'instant',
      price: 0,
      rating: 4,
      littleWins: 0,
      halal: false,
      live: false,
      desc: '',
    } as CatalogueItem,
  ];
  DB.shelaMap = [printed('sh-1', 'Food & Drink'), printed('sh-2', 'Landmark'), printed('sh-3', 'Shop')];
  PV.read = clock.now();
  // The ref of "nobody" is the id of the printed place sh-3, which is how that place finds its
  // business.
  PV.list = [
    shop('mine', { open_now: true, closed_today: true, cover: 'a.jpg', gallery: ['b.jpg', 'a.jpg'] }),
    shop('house', { category: 'stay', open_now: false, opens: '07:00' }),
    shop('nobody', { claimed: false, tagline: 'Taken from elsewhere', ref: 'sh-3' }),
  ];
  // Read just now, so the marks for open and closed count as fresh.
  PL.at = PL.read = clock.now();
  PL.list = [
    place('clinic'),
    place('bank', { hours: 'sat-thu 08:00-20:00', open_now: true }),
    place('linked', { shop: { slug: 'mine', claimed: true } }),
    place('unclaimed', { shop: { slug: 'nobody', claimed: false } }),
    place('ruin', { cat: 'sight', note: 'Go early' }),
    place('prayers', { cat: 'mosque' }),
    place('told', { cat: 'mosque', about: 'Old', visit: 'Ask the keeper' }),
  ];
  const [x, y] = llXY(AT.lat, AT.lng);
  // The walk starts 1234 / 44.13, about 28 map units, beside the places; the clinic row expects
  // this as 1.2 km.
  walkFromPoint.give(() => [x + 1234 / 44.13, y]);
});

test.each([
  // Heritage is not booked, whatever its kind of booking says.
  ['item', 'fort', { book: undefined, line: '' }],
  // A business that rests today is closed, whatever its hours say; no picture comes twice.
  ['shop', 'mine', { line: 'Closed today', book: 'openShop mine', photos: ['a.jpg', 'b.jpg'] }],
  ['shop', 'house', { line: '' }],
  ['shop', 'nobody', { book: undefined, claim: 'nobody' }],
  // A place of the printed map that nobody runs here can be claimed, a landmark cannot.
  ['sm', 'sh-1', { claim: 'anybody' }],
  ['sm', 'sh-2', { claim: undefined }],
  ['sm', 'sh-3', { claim: 'nobody', desc: '', book: undefined }],
  ['plc', 'clinic', { facts: ['On the map', '1.2 km away · about 21 min walk'] }],
  ['plc', 'bank', { line: 'Open now · Sat–Thu 08:00–20:00' }],
  ['plc', 'linked', { name: 'mine', book: 'openShop mine', claim: undefined }],
  ['plc', 'unclaimed', { name: 'unclaimed', book: undefined, claim: 'nobody' }],
  ['plc', 'ruin', { line: '', desc: expect.stringMatching(/^Go early\n\nDress modestly/) }],
  [
    'plc',
    'prayers',
    { line: expect.stringMatching(/^Closed to visitors during prayer · next Dhuhr at 12:/) },
  ],
  ['plc', 'told', { line: '', desc: 'Old\n\nVisiting: Ask the keeper' }],
])('%s %s', (kind, id, says) => {
  // Only the fields that a row names are compared; one written as undefined has to be undefined.
  expect(told(kind, id)).toMatchObject(says);
});

test('a list that the phone kept since the morning does not know who is open', () => {
  // Three hours back: the opening hours are still told, the mark "Open now" is not.
  PL.read -= 3 * 3_600_000;
  expect(told('plc', 'bank').line).toBe('Sat–Thu 08:00–20:00');
});

test('what is not there any more has no page', () => {
  // "closed" is in the list but hidden; the other three are unknown ids or, with "dream", an
  // unknown kind.
  PL.list = [place('closed', { status: 'hidden' })];
  for (const [kind, id] of [
    ['item', 'gone'],
    ['sm', 'sh-9'],
    ['plc', 'closed'],
    ['dream', 'fort'],
  ] as const)
    expect(xPlaceData(kind, id)).toBeNull();
});
