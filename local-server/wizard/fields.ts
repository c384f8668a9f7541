/*
 * Reads the fields of a request into a listing. FIELDS maps a field's name to a reader, which gets
 * the request, the listing and its details, and writes into these directly or refuses. Several
 * readers also look at what the listing already holds, such as its status, photos or area, so the
 * same request can end differently for two listings.
 */
import { QZ_AREAS } from '../../src/places/catalogue/area-names';
import { DEAREST, MOST_CLIPS, MOST_PHOTOS } from '../../src/places/limits';
import type { Season, Seasons } from '../../src/wizard/types';
import { type Ask, refuse } from '../asking/ask';
import {
  day,
  degrees,
  type Fields,
  oneOf,
  record,
  records,
  text,
  texts,
  typedWhole,
  whole,
} from '../asking/fields';
import { keptFor } from '../market/booking/stock';
import { ownUpload } from '../media/uploads';
import type { Details, Listing } from '../store/town';
import { questionsOf } from './answers';
import { becomes } from './kinds';
import { startTimes } from './times';

declare module '../store/town' {
  interface Details {
    /** The same as their owner typed them. */
    times_typed?: string;
    attrs?: Record<string, unknown>;
    /** How far its owner came in the wizard. */
    draft_step?: number;
  }
}

/** How each field that a draft can change is read into its listing. */
type Read = (ask: Ask, item: Listing, more: Details) => void;

export const UNTITLED = 'Untitled';

/** What an emptied number field sends. */
const isEmpty = (value: unknown): boolean => value === '' || value === null;

/**
 * Undefined stands for an emptied field, and each caller decides what that means: 0 for per_day,
 * null for offer_pct.
 */
const number = (ask: Ask, name: string, least: number, most: number): number | undefined =>
  isEmpty(ask.body[name]) ? undefined : typedWhole(ask.body, name, least, most);

export const priceIn = (fields: Fields): number => typedWhole(fields, 'price', 1, DEAREST);

/** Guests of a live listing never see it without a name. */
function title({ body }: Ask, item: Listing): void {
  // A draft may stay without a name, but in any other status the placeholder is refused, even if
  // somebody typed that very word.
  item.title = text(body, 'title') || UNTITLED;
  if (item.title === UNTITLED && item.status !== 'draft') refuse(400, 'Give it a name');
}

/** Answers that the server gives itself. */
const FIXED = ['parent', 'prepared_by', 'prepared_at'];

function attrs({ body }: Ask, item: Listing, more: Details): void {
  const sent = body.attrs as Fields;
  if (typeof sent !== 'object' || !sent) refuse(400, '“attrs” must be a record of answers');
  // A number question that was not sent counts as 0, and an empty text converts to 0 as well, so
  // only something like "two" is refused here.
  if (questionsOf(item).some(([key, { t }]) => t === 'num' && Number.isNaN(Number(sent[key] ?? 0))))
    refuse(400, 'Type a number');
  // What was sent is laid over what was saved, and emptied answers go: {a: 1, b: 2} with {b: ''}
  // sent leaves {a: 1}.
  const all = Object.entries({ ...more.attrs, ...sent }).filter(([, value]) => !isEmpty(value));
  // The size is measured after merging, so many small requests cannot pile up more than one large
  // one could.
  const fits = all.every(([key]) => /^[a-z]\w{0,40}$/i.test(key)) && JSON.stringify(all).length < 20_000;
  // Only the sent keys are compared with FIXED, because the saved answers may hold these and must
  // outlast the merge.
  if (!fits || Object.keys(sent).some(key => FIXED.includes(key))) refuse(400, 'These answers do not fit');
  more.attrs = Object.fromEntries(all);
}

export function photos(ask: Ask, item: Pick<Listing, 'photos'>): void {
  const known = item.photos ?? [];
  // The sent list decides order and removal. An address that the listing already has is kept as it
  // is; a new one has to pass ownUpload.
  item.photos = texts(ask.body, 'photos', MOST_PHOTOS).map(url =>
    known.includes(url) ? url : ownUpload(ask, url, 'photo'),
  );
}

export function clips(ask: Ask, item: Pick<Listing, 'clips'>): void {
  item.clips = records(ask.body, 'clips', MOST_CLIPS, `Up to ${MOST_CLIPS} videos please`).map(
    ({ url, poster }) => {
      // A known clip is returned whole, so its saved poster stays even if another one is sent with
      // it.
      const known = item.clips?.find(clip => clip.url === url);
      if (known) return known;
      const own = { url: ownUpload(ask, url, 'video') };
      return poster ? { ...own, poster: ownUpload(ask, poster, 'photo') } : own;
    },
  );
}

/** The islands lie within. */
function pin({ body }: Ask, item: Listing): void {
  // FIELDS has no entry for lng; it is read here, so that both halves of a place change together.
  const lat = degrees(body, 'lat', 90);
  const lng = degrees(body, 'lng', 180);
  if (lat <= -3.5 || lat >= -1 || lng <= 40 || lng >= 42)
    refuse(400, 'That place is not in the Zandrel area');
  Object.assign(item, { lat, lng });
}

function times({ body }: Ask, _item: Listing, more: Details): void {
  // A list such as ["08:00", "14:00"] is joined to "08:00, 14:00", so both forms take the same
  // path.
  const typed = Array.isArray(body.times) ? texts(body, 'times').join(', ') : text(body, 'times');
  more.times = startTimes(typed);
  more.times_typed = typed;
}

/**
 * A month and day without a year, such as "12-15"; an empty text matches too and means that no
 * date is set.
 */
const MONTH_DAY = /^((0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01]))?$/;

function season(fields: Record<string, unknown>, name: keyof Seasons): Season {
  // A festival goes through day at both ends; other seasons may come back every year, so "12-15"
  // is kept without a year.
  const date = (end: string): string =>
    name === 'festival' || !MONTH_DAY.test(String(fields[end] ?? ''))
      ? day(fields, end)
      : String(fields[end] ?? '');
  // Days outside 1 to 7 are dropped without a refusal: [0, 1, 7, 8] becomes [1, 7].
  const days = Array.isArray(fields.days)
    ? fields.days.filter(one => Number.isInteger(one) && one > 0 && one < 8)
    : [];
  const pct = isEmpty(fields.pct ?? '') ? 0 : whole(fields, 'pct', -90, 300);
  return name === 'weekday' ? { days, pct } : { from: date('from'), to: date('to'), pct };
}

function seasons({ body }: Ask, _item: Listing, more: Details): void {
  const sent = record(body, 'seasons');
  const names = (['high', 'low', 'festival', 'weekday'] as const).filter(name => sent[name]);
  // The whole record is replaced, so a season that is not sent is gone afterwards.
  more.seasons = Object.fromEntries(names.map(name => [name, season(record(sent, name), name)]));
}

export const FIELDS: Record<string, Read> = {
  // This drops answers that the new kind does not ask and may change unit and book_type, so those
  // fields must be applied after it, not before.
  kind: ({ body }, item) => becomes(item, text(body, 'kind')),
  title,
  description: ({ body }, item) => {
    item.description = text(body, 'description', 'listing');
  },
  attrs,
  amenities: ({ body }, item) => {
    // Names are trimmed and cut before the Set sees them, so "Wifi" and " Wifi " become one.
    item.amenities = [...new Set(texts(body, 'amenities').map(name => name.trim().slice(0, 60)))];
  },
  photos,
  clips,
  lat: pin,
  area: ({ body }, item) => {
    // The present area is accepted even if the list does not have it, so saving it again does not
    // fail.
    item.area = oneOf(body, 'area', [...QZ_AREAS, item.area ?? '']);
  },
  // As long as nobody has said it, it is kept as 0.
  price: ({ body }, item) => {
    item.price = Number(body.price) === 0 ? 0 : priceIn(body);
  },
  unit: ({ body }, item) => {
    item.unit = text(body, 'unit').replace(/^per /, '');
  },
  book_type: ({ body }, item) => {
    item.book_type = oneOf(body, 'book_type', ['instant', 'request', 'info']);
  },
  times,
  per_day: (ask, _item, more) => {
    more.per_day = number(ask, 'per_day', 1, 10_000) ?? 0;
  },
  stock: (ask, item, more) => {
    more.stock = keptFor(ask.town, item, number(ask, 'stock', 0, 1e6));
  },
  offer_pct: (ask, item) => {
    // Both 0 and an emptied field become null, so there is one way to say that there is no offer.
    item.offer_pct = number(ask, 'offer_pct', 0, 90) || null;
  },
  offer_until: ({ body }, _item, more) => {
    more.offer_until = day(body, 'offer_until') || undefined;
  },
  seasons,
  draft_step: ({ body }, _item, more) => {
    more.draft_step = whole(body, 'draft_step', 0, 9);
  },
};
