/*
 * Turns a guest's wish for a house with extras into one listing with one price. A request waits in
 * town.package_asks until the practice business answers, somebody writes a price, or a week has
 * passed. Both kinds of answer go through offered, and the request keeps the new listing's id. A
 * written price starts as pending, and the guest hears of it only once that status has changed.
 * The field told marks a request as finished, with or without a listing.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import type { PackageAsk } from '../../../src/staff/planning/types';
import { businessesOf, may, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { text, texts, whole } from '../../asking/fields';
import { noteTo, tellOwners } from '../../me/notes/notes';
import { onSale } from '../../places/on-sale';
import { liveItem } from '../../places/places';
import {
  type Answerable,
  answeredByHand,
  practiceAnswers,
  waitForAnswer,
} from '../../server/practice-answers';
import type { Happening } from '../../store/happenings';
import { withId } from '../../store/lists';
import { type Listing, nextId, type Town } from '../../store/town';
import { halfway, keyOf, type Waiting } from '../../store/waiting';
import { costOf, oneOn } from '../booking/day-price';
import { playing } from '../paying/playing';
import { extrasOf } from './extras';
import { comesDaily } from './offers';

declare module '../../store/town' {
  interface Town {
    package_asks?: KeptPackageAsk[];
  }
}

/** Guests ask for one price for a house and what goes with it; the answer is a listing for everybody. */

interface KeptPackageAsk extends Answerable {
  id: number;
  person: number;
  item: number;
  nights: number;
  /** Keys of the extras. */
  extras: string[];
  note: string;
  made?: number;
  /** The listing that answers it. */
  listing?: number;
  /** The guest has heard how it ended. */
  told?: true;
}

export const packageAskRoutes: Routes = {
  'POST package-requests': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const item = liveItem(town, body.item_id);
    const known = extrasOf(town, item).map(({ key }) => key);
    // A key sent twice counts once. The check below uses what is offered at this moment, so a page
    // left open too long gets a 409.
    const extras = [...new Set(texts(body, 'extras', 20))];
    if (!extras.length) refuse(400, 'Pick what you want in the package');
    if (!extras.every(key => known.includes(key))) refuse(409, 'Not all of this is offered any more');
    const made: KeptPackageAsk = {
      id: nextId(town),
      person,
      item: item.id,
      extras,
      nights: whole(body, 'nights', 1, 60),
      note: text(body, 'note'),
      made: Date.now(),
    };
    const house = withId(town.businesses, item.business)!;
    // The key has to match the kind and code that priceWaits gives for the same request.
    tellOwners(town, house, 'A guest asks for a package price', item.title, PRICES, {
      asks: keyOf({ kind: 'price', code: made.id }),
    });
    waitForAnswer(town, house, made);
    town.package_asks = [...(town.package_asks ?? []), made];
  },
  /** What somebody has asked for, or can answer. */
  'GET package-requests': (ask): { requests: PackageAsk[] } => {
    const { id: person } = signedIn(ask);
    const all = (ask.town.package_asks ?? []).map(made => ({ made, can: mayAnswer(ask, made) }));
    return {
      requests: all
        .filter(({ made, can }) => can || made.person === person)
        .map(({ made, can }) => askOf(ask.town, made, can))
        .reverse(),
    };
  },
  'POST package-requests/:id/answer': ask => {
    const { town, params, body } = ask;
    const made = town.package_asks?.find(({ id }) => id === Number(params.id));
    // Inside the refusal signedIn comes first, so somebody who is not signed in is stopped there
    // and only the others get the 403. A request that does not exist also ends here for anybody
    // but the team.
    if (!mayAnswer(ask, made)) refuse(signedIn(ask) && 403, 'Only the team and its businesses answer this');
    const item = town.items.find(({ id }) => id === made?.item);
    if (!made || !item) return refuse(404, 'This request is not there any more');
    if (made.listing || made.told) refuse(409, 'This has been answered already');
    const price = whole(body, 'price', 1, DEAREST);
    answeredByHand(made);
    // The pending status replaces the one copied from the house and holds back the guest's note
    // until tellAnswered sees another.
    made.listing = offered(town, item, made, { price, status: 'pending' }).id;
  },
};

const DEAREST = 10_000_000;

/** The team, and who runs the house. */
function mayAnswer(ask: Ask, made?: KeptPackageAsk): boolean {
  // If the house is gone this is undefined, which matches no business, and only the team is left.
  const business = ask.town.items.find(({ id }) => id === made?.item)?.business;
  return (
    may(ask, staffOnly) ||
    (ask.person !== undefined && businessesOf(ask.town, ask.person).some(({ id }) => id === business))
  );
}

function askOf(town: Town, made: KeptPackageAsk, can: boolean): PackageAsk {
  const { id, nights, extras, note, told } = made;
  const item = town.items.find(one => one.id === made.item);
  const answer = town.items.find(one => one.id === made.listing);
  const labels = item ? extrasOf(town, item).filter(({ key }) => extras.includes(key)) : [];
  // The listing is looked at first because told is also set after a good answer; told alone means
  // that it ended without one.
  const status = answer ? 'answered' : told ? 'over' : 'open';
  return {
    id,
    title: item?.title ?? '',
    nights,
    extras: labels.map(({ label }) => label),
    note,
    status,
    price: answer?.price,
    can_answer: can && status === 'open',
    who: can ? town.people.find(({ id }) => id === made.person)?.name : undefined,
    usual: can && item ? partsPrice(town, item, made) : undefined,
  };
}

/** What the house and the extras cost one by one: few of them come every day. */
const partsPrice = (town: Town, item: Listing, { nights, extras }: KeptPackageAsk): number =>
  extrasOf(town, item)
    .filter(({ key }) => extras.includes(key))
    .reduce(
      (sum, { key, from = 0 }) => sum + from * (comesDaily(key) ? nights : 1),
      costOf(town, item, { qty: nights }),
    );

/** What a package costs less than its parts. */
const LESS = 0.9;

const PRICES = '?go=prices';
const WEEK = 7 * 86_400_000;

/** The house and the team have a week to answer; nothing once they have. */
export function priceWaits(town: Town, ask: KeptPackageAsk): Waiting | undefined {
  const { id, person, made = Date.now() } = ask;
  if (ask.listing || ask.told) return undefined;
  const item = town.items.find(one => one.id === ask.item);
  const by = town.businesses.find(one => one.id === item?.business);
  return {
    kind: 'price',
    code: id,
    person,
    what: item?.title ?? '',
    since: made,
    link: `?item=${ask.item}`,
    asked: by?.owners,
    by,
    work: PRICES,
    remind: halfway(made, made + WEEK),
    until: made + WEEK,
    ends() {
      // Closes the request: priceWaits then returns nothing, askOf shows it as over, and a late
      // answer is refused.
      ask.told = true;
      return '';
    },
  };
}

/** The business answers by itself. */
function packageAnswered(town: Town, ask: KeptPackageAsk): void {
  const item = town.items.find(({ id }) => id === ask.item);
  // If the house is gone, off sale or the host declines, no listing is made, but the guest is
  // still told below.
  if (item && onSale(town, item) && playing(town).host !== 'declines')
    ask.listing = offered(town, item, ask).id;
  tellAsker(town, ask);
}

/** Tells the guest how it ended. */
function tellAsker(town: Town, ask: KeptPackageAsk): void {
  // Set so that tellAnswered passes this request over the next time and the guest gets one note.
  ask.told = true;
  const answer = town.items.find(({ id }) => id === ask.listing);
  const house = town.items.find(({ id }) => id === ask.item)?.title ?? 'The house';
  // Any answer that is not live reads like no answer at all: the guest is sent back to the house
  // itself.
  const note =
    answer?.status === 'live'
      ? {
          title: 'Your package price is here',
          body: `${answer.title} · ${money0(oneOn(town, answer, townDay()))}`,
          link: `?item=${answer.id}`,
        }
      : {
          title: 'No package price this time',
          body: `${house} can be booked as it is.`,
          link: `?item=${ask.item}`,
        };
  noteTo(town, { id: ask.person }, { grp: 'bookings', ...note });
}

/** Once the team has looked at an answer that somebody wrote, its guest hears of it. */
function tellAnswered(town: Town): void {
  for (const ask of town.package_asks ?? []) {
    const answer = !ask.told && town.items.find(({ id }) => id === ask.listing);
    if (answer && answer.status !== 'pending') tellAsker(town, ask);
  }
}

/** Makes the package a listing, at the same price for everybody. */
function offered(town: Town, item: Listing, wish: KeptPackageAsk, answer: Partial<Listing> = {}): Listing {
  const { nights, extras } = wish;
  const parts = extrasOf(town, item).filter(({ key }) => extras.includes(key));
  const names = parts.map(({ label }) => label.toLowerCase()).join(', ');
  // The house's discount, reference and extra details stay behind, so the package does not inherit
  // them along with the rest.
  const { more: _, ref: __, offer_pct: ___, ...house } = item;
  // Parts of 45,000 for three nights, a cook at 2,500 a day and a massage at 1,950 make 54,450;
  // nine tenths are 49,005, rounded to 49,000. The answer is spread last, so a written price
  // replaces this one.
  const listing: Listing = {
    ...house,
    id: nextId(town),
    ref: null,
    title: `${item.title}, ${nights === 1 ? '1 night' : `${nights} nights`} with ${names}`,
    description: `One price for all of it: the house, ${names}. The date is the day you arrive.`,
    cat: 'experience',
    unit: 'package',
    book_type: 'request',
    changed: Date.now(),
    more: { lets: { house: item.id, nights } },
    price: Math.round((partsPrice(town, item, wish) * LESS) / 100) * 100,
    ...answer,
  };
  town.items.push(listing);
  return listing;
}

/**
 * The practice answers bring their own note through packageAnswered. A written one changes only by
 * its listing's status, so tend has to look for that.
 */
export const packageAskTimes: Happening = {
  ...practiceAnswers(town => town.package_asks, packageAnswered),
  tend: tellAnswered,
};
