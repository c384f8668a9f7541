import type { Order } from '../../../src/market/types';
import { type Facts, noteOf, orderFacts, placeWords } from '../../../src/places/orders/booking-note';
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { isAsked, isHad, isOff, isWithSeller } from '../../../src/places/orders/states';
import { countsOf } from '../../../src/places/prices/counted';
import { joined } from '../../../src/shell/text/text';
import { asWritten } from '../../server/checked-anew';
import { withId } from '../../store/lists';
import { type Business, type Listing, nextId, type Town } from '../../store/town';

/** A booking or purchase, as it is kept. */
export interface KeptOrder extends Order {
  /** Who made it; 0 for one that came by telephone. */
  person: number;
  business: number;
  made: number;
  /** When its money came; absent for what has cost nothing. */
  paid_at?: number;
  /** When the rest of a deposit was given from hand to hand. */
  cash_at?: number;
  /** When its guest got it, or it was called off; absent for what is over by itself. */
  ended_at?: number;
  /** The account that has called it off; none where its time was up. */
  off_by?: number;
  /** Until when it keeps its place unpaid. */
  held: number;
  /** The number that was given with it, in international digits. */
  phone: string;
  /** What its business reads of it, written from its facts. */
  note: string;
  facts?: Facts;
  variant?: number;
  /** Points that it has brought its guest by now. */
  earned?: number;
  /** When the business answers by itself. */
  answers?: number;
  /** The business was asked, and has said yes: it is not asked again once the money is there. */
  agreed?: true;
  /** When its captain has said that it is too windy that day. */
  blown_off?: number;
  /** The town has said so, and not its captain. */
  kept_in?: true;
  /** Not the wind: its business cannot have its guest that day. */
  not_then?: true;
  /** What it needs was taken away, and since when: its guest reads that it is not sure. */
  lacks?: { what: 'boat' | 'business'; since: number };
  /** The day for which its business stands by it, whatever it has closed, hidden or made less since. */
  stays?: string;
  /** Opens it for whoever has no account: who comes along, arrives, or takes it at the door. */
  key?: string;
  /** Who wants it, when they have no account. */
  guest?: string;
  /** Made to the guest's own wishes, and only a part of it is paid. */
  deposit?: boolean;
}

declare module '../../store/town' {
  interface Town {
    orders: KeptOrder[];
    /** What is sold without standing in any list, such as a catch or a runner's errand. */
    unlisted?: Listing[];
  }
}

/** Something that can be ordered, and stands in no list. */
export function addUnlisted(
  town: Town,
  what: Pick<Listing, 'business' | 'title' | 'price' | 'cat'> & Partial<Listing>,
): Listing {
  const item: Listing = {
    id: nextId(town),
    description: '',
    photos: [],
    ftags: [],
    book_type: 'instant',
    status: 'live',
    changed: 0,
    ...what,
  };
  town.unlisted = [...(town.unlisted ?? []), item];
  return item;
}

/** What was ordered; nothing where it has gone since. */
export const listingOf = (
  { items, unlisted = [] }: Town,
  { item: { id = 0 } }: Pick<KeptOrder, 'item'>,
): Listing | undefined => withId(items, id) ?? withId(unlisted, id);

/** What its number stands for; what was booked before orders kept it is told by its listing. */
export function countsIn(town: Town, order: KeptOrder): Order['counts'] {
  const item = listingOf(town, order);
  return order.counts ?? (item && countsOf(item));
}

/** The village that its boat leaves from, wherever it leads; nothing for what has no boat. */
export const leavesFrom = (town: Town, order: KeptOrder): string | undefined =>
  String(listingOf(town, order)?.more?.attrs?.jetty ?? '') || undefined;

/** The village where its guest has to be: goods and meals are where their business is by now. */
export function startsIn(town: Town, order: KeptOrder): string | undefined {
  const isThere = order.cat === 'shop' || order.cat === 'food';
  const shop = isThere ? withId(town.businesses, order.business)?.area : undefined;
  return leavesFrom(town, order) ?? (shop || listingOf(town, order)?.area);
}

/** How its guest finds that place, in the words of its owner. */
export const foundBy = (town: Town, order: KeptOrder): string =>
  String(listingOf(town, order)?.more?.attrs?.meet_point ?? '');

/** Who sells it, as they are called and reached now; what was written down speaks for a business that is gone. */
export function sellerOf(town: Town, { business, provider }: KeptOrder): Order['provider'] {
  const seller = withId(town.businesses, business);
  return seller ? reached(seller) : provider;
}

/** How its guests reach a business, also under a number that the team has still to look at. */
export function reached(business: Business): NonNullable<Order['provider']> {
  const { whatsapp, phone } = asWritten(business);
  return { slug: business.slug, name: business.name, whatsapp, phone };
}

/** What is still asked for: friends may have paid a part. */
export const toPay = ({ amount, shared = 0 }: KeptOrder): number => amount - shared;

/** Its guest has had it: a meal once it was handed over, not when its hour is past. */
export const wasHad = ({ status, cat, date_for, qty, time, minutes, delivers, food }: KeptOrder): boolean =>
  isHad({ status, cat, date_for, qty, time, minutes, delivers, stage: food?.stage });

/** Until when its place is kept for its money, a day or a moment; nothing once others can take it. */
export const keptUntil = ({ pay_by, held }: KeptOrder): string | number | undefined =>
  pay_by || (held > Date.now() ? held : undefined);

/** Both sides have said yes, and it is neither taken back nor over. */
export const isAgreed = (order: KeptOrder): boolean => !isAsked(order) && !isOff(order) && !wasHad(order);

/** It is paid, and nobody knows whether it takes place: or its guest has still to choose another day or the money. */
export const isUnsure = (order: KeptOrder): boolean =>
  isWithSeller(order) && (order.blown_off ?? order.lacks) !== undefined;

/** Whoever comes to it or takes it, and is called when they are not there. */
export const whoIsThere = (town: Town, order: KeptOrder): WhoComes => order.comes ?? guestOf(town, order);

/** What its business reads of a booking, as one text: it is written last, from all that the booking holds. */
export const writtenNote = (order: Pick<KeptOrder, 'date_for' | 'qty'>, facts: Facts): string =>
  joined(
    noteOf({ date: order.date_for ?? '', qty: order.qty, ...facts }),
    facts.gift_msg && `Card: ${placeWords(facts.gift_msg)}`,
  );

/** What a business reads of a guest and their words: the number and the house come with its yes, and go with the booking. */
export function guestFor(town: Town, order: KeptOrder) {
  const { name, phone } = whoIsThere(town, order);
  const facts = orderFacts(order);
  if (isAgreed(order)) return { client: { name, phone }, facts, note: order.note };
  const known = { ...facts, place: undefined };
  // Who has cash of theirs calls them about it.
  const client = { name, phone: order.cash_back ? phone : '' };
  return { client, facts: known, note: writtenNote(order, known) };
}

/** Who has booked: whoever has no account is known by what they have left. */
export function guestOf(town: Town, { person, guest, phone }: Pick<KeptOrder, 'person' | 'guest' | 'phone'>) {
  const client = town.people.find(({ id }) => id === person);
  return { name: client?.name ?? guest ?? '', phone: client?.phone || phone };
}
