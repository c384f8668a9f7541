import type { Said } from '../../../src/discover/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { isOnePerson } from '../../accounts/one-person';
import { reachOf, worksFor } from '../../accounts/rights';
import { type Ask, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { hasBrought, isAllBack } from '../../market/orders/brought';
import { type KeptOrder, listingOf, wasHad } from '../../market/orders/kept-order';
import { tellOwners } from '../../me/notes/notes';
import { sampleSaid } from '../../sample/discover/sample-said';
import { levelsOf } from '../../staff/upkeep/levels';
import type { Happening } from '../../store/happenings';
import { lately } from '../../store/lately';
import { withId } from '../../store/lists';
import { type Business, type Listing, nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What people say about things; absent until somebody asks. */
    said?: KeptSaid[];
  }
}

declare module '../../market/orders/kept-order' {
  interface KeptOrder {
    /** All of its money has gone back, and the praise for it is gone, too. */
    unpraised?: true;
  }
}

/** What people say about things. Stars, and how many gave them, come from here and nowhere else. */

/** A comment or review as it is kept. */
export interface KeptSaid {
  id: number;
  /** The social key of what it is about. */
  k: string;
  /** Who wrote it; 0 for a guest of the sample. */
  person: number;
  name: string;
  stars?: number | null;
  booked?: boolean;
  body: string;
  created_at: string;
  /** The media path of the writer's own photo. */
  photo?: string;
  /** What the business answered. */
  reply?: string;
}

export function saidIn(town: Town): KeptSaid[] {
  town.said ??= sampleSaid(town);
  return town.said;
}

export const about = (town: Town, ...keys: string[]): KeptSaid[] =>
  saidIn(town).filter(({ k }) => keys.includes(k));

/** The listing that a key names; that of a ready-made plan stands in no list. */
const ratedWith = (town: Town, k: string): Listing | undefined =>
  k.startsWith('item:') ? listingOf(town, { item: { id: Number(k.slice(5)), title: '' } }) : undefined;

/** What it counts for: a business is rated by what guests say about its listings, too. */
function countsFor(town: Town, { k }: KeptSaid): string[] {
  const item = ratedWith(town, k);
  const business = item && withId(town.businesses, item.business);
  return business ? [k, `vendor:${business.slug}`] : [k];
}

export const reviewsOf = (town: Town, key: string): KeptSaid[] =>
  saidIn(town).filter(one => countsFor(town, one).includes(key));

/** The mean of the stars, and how many people gave some. */
export function ratingOf(said: readonly KeptSaid[]): Pick<Said, 'stars' | 'rated'> {
  const stars = said.flatMap(one => one.stars ?? []);
  const mean = stars.reduce((sum, one) => sum + one, 0) / stars.length;
  return { stars: stars.length ? Math.round(mean * 10) / 10 : null, rated: stars.length };
}

type Rated = (key: string) => { rating?: number; reviews: number };

/** The same, as listings and businesses carry it; sorted once for all of them, until the town changes. */
export const ratings = (town: Town): Rated => lately(town, 'ratings', () => sorted(town));

function sorted(town: Town): Rated {
  const said = new Map<string, KeptSaid[]>();
  for (const one of saidIn(town))
    for (const key of countsFor(town, one)) {
      const known = said.get(key);
      if (known) known.push(one);
      else said.set(key, [one]);
    }
  return key => {
    const { stars, rated } = ratingOf(said.get(key) ?? []);
    return { rating: stars ?? undefined, reviews: rated };
  };
}

const isAbout = ({ person, item }: KeptOrder, writer: number, key: string): boolean =>
  person === writer && key === `item:${item.id}`;

/** So many stars are a complaint, which counts also when the money has gone back; more are praise, which has to be earned. */
const COMPLAINT = 3;

/** Why somebody may not give so many stars to this; empty when they may. What cannot be booked is open to everybody. */
function whyNoStars(town: Town, person: number, key: string, stars: number): string {
  const rated = ratedWith(town, key);
  const business = town.businesses.find(({ id, slug }) => id === rated?.business || key === `vendor:${slug}`);
  if (!business) return '';
  if (reachOf(business, person)?.length !== 0) return 'Your guests give the stars to your own business';
  const offered = rated ? [rated] : town.items.filter(item => item.business === business.id);
  const bookable = offered.some(({ book_type, price }) => book_type !== 'info' && price > 0);
  const own = town.orders.filter(
    order => isAbout(order, person, key) || (order.person === person && order.business === business.id),
  );
  if (!(levelsOf(town).reviews_booked_only && bookable) || own.some(order => hasBrought(town, order)))
    return '';
  // Who was let down has not been there, or has all their money back: they can still say how that was.
  if (!own.some(order => order.let_down || (wasHad(order) && isAllBack(order))))
    return 'Only guests who booked here can give stars';
  return stars > COMPLAINT ? 'Your money went back: say with 1 to 3 stars how that was' : '';
}

/** Stars are gone, and the words that came with them stay. */
function withoutStars(town: Town, gone: readonly KeptSaid[]): void {
  for (const one of gone) one.stars = null;
  town.said = saidIn(town).filter(one => one.body || !gone.includes(one));
}

/** Everybody has one rating for a thing, however many accounts they have: the stars that they gave before are gone. */
const takeBackStars = (town: Town, person: number, key: string): void =>
  withoutStars(
    town,
    about(town, key).filter(one => one.stars && one.person && isOnePerson(town, one.person, person)),
  );

/** Praise goes with the money of the booking that it was for. */
export const praiseTimes: Happening = {
  tend(town) {
    for (const order of town.orders) {
      if (order.unpraised || !order.refunds || !isAllBack(order)) continue;
      order.unpraised = true;
      const { person, item, business } = order;
      const slug = withId(town.businesses, business)?.slug;
      const gone = about(town, `item:${item.id}`, `vendor:${slug}`).filter(
        one =>
          one.person === person &&
          (one.stars ?? 0) > COMPLAINT &&
          whyNoStars(town, person, one.k, one.stars!),
      );
      if (!gone.length) continue;
      withoutStars(town, gone);
      for (const one of gone) changedRating(town, one.k);
    }
  },
};

/** Keeps what somebody says about a thing. Whoever has had it says it as a guest. */
export function say(ask: Ask, k: string, stars: number | null, photo?: string): KeptSaid {
  const { town } = ask;
  const { id: person, name } = signedIn(ask);
  const body = text(ask.body, 'body', 'review');
  if (!body && !stars) refuse(400, 'Write a few words first');
  const booked = town.orders.some(order => wasHad(order) && isAbout(order, person, k));
  const created_at = `${townTime(Date.now())}:00`;
  const why = stars ? whyNoStars(town, person, k, stars) : '';
  if (why) refuse(403, why);
  if (stars) takeBackStars(town, person, k);
  const said = { id: nextId(town), k, person, name, stars, booked, body, created_at, photo };
  saidIn(town).unshift(said);
  ratedAnew(town, said);
  tellBusiness(town, said);
  return said;
}

const itemOf = ({ items }: Town, { k }: Pick<KeptSaid, 'k'>) =>
  k.startsWith('item:') ? withId(items, Number(k.slice('item:'.length))) : undefined;

/** The business of which it was said, or of whose listing. */
export const saidOf = (town: Town, said: Pick<KeptSaid, 'k'>): Business | undefined =>
  withId(town.businesses, itemOf(town, said)?.business ?? 0) ??
  town.businesses.find(({ slug }) => said.k === `vendor:${slug}`);

/** Opens all that was said of the same. */
export const toSaid = ({ k }: KeptSaid): string => `?go=said&k=${k}`;

/** Whoever it is about reads it, and can answer. */
function tellBusiness(town: Town, said: KeptSaid): void {
  const business = saidOf(town, said);
  const words = joined(
    itemOf(town, said)?.title,
    said.stars && `${said.stars} ★`,
    said.body && `“${said.body}”`,
  );
  if (business && !worksFor(business, said.person, 'run'))
    tellOwners(town, business, 'A guest has written a review', words, toSaid(said));
}

/** Phones that ask what has changed hear of the listing's new rating. */
export function ratedAnew(town: Town, { k, stars }: KeptSaid): void {
  if (stars) changedRating(town, k);
}

function changedRating({ items }: Town, k: string): void {
  const item = items.find(({ id }) => k === `item:${id}`);
  if (item) item.changed = Date.now();
}

/** From then on somebody can say how it was. */
const hadFrom = ({ made, date_for, let_down, ended_at }: KeptOrder): string =>
  let_down && ended_at ? townTime(ended_at) : [townTime(made), date_for ?? ''].sort()[1]!;

/** Whether somebody has given stars to what they ordered: those of an earlier time say nothing of this one. */
export function reviewedBy(town: Town, writer: number): (order: KeptOrder) => boolean {
  const rated = saidIn(town).filter(({ person, stars }) => stars && person === writer);
  return order =>
    rated.some(({ k, created_at }) => isAbout(order, writer, k) && created_at >= hadFrom(order));
}
