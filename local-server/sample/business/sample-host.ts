/*
 * Gives one guest house an owner, guests and something to answer. The opening runs once on a town
 * that has its businesses and items: it makes the host's account, has today's guests booked, then
 * adds a request and a chat. Booking today's guests can be repeated on later days, because it does
 * nothing when a stay already begins today or the host has no account.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { addPerson } from '../../accounts/accounts';
import { noPlace } from '../../market/booking/rooms';
import { nextId, type Person, type Town } from '../../store/town';
import { book } from '../me/sample-stay';

/** Somebody runs a house with rooms: each day guests leave it, others come, and one writes from the airport. */

const HOUSE = 'zandrel-house';
const HOST = 'host@zandrel.example';

type Stay = [room: string, ahead: number, nights: number, name: string, phone: string];

/**
 * Days ahead of today, then nights. The first guest came four days ago for four nights, so she
 * leaves today (-4 + 4 = 0) and the next can have the same suite from today.
 */
const STAYS: Stay[] = [
  ['Zandrel House: Harbour Suite', -4, 4, 'Lena Hoffmann', '4915112345678'],
  ['Zandrel House: Harbour Suite', 0, 3, 'Tom Keller', '4915112345679'],
  ['Zandrel House: Roof Room', -1, 3, 'Otieno Odhiambo', '254700000311'],
];
const BREAKFAST = 'Breakfast on your roof';

export function openHouse(town: Town): void {
  const host = addPerson(town, HOST, { phone: '254700000010', name: 'Mwana Aisha', role: 'provider' });
  const house = town.businesses.find(({ slug }) => slug === HOUSE)!;
  Object.assign(house, { owners: [host.id], claim: undefined });
  // Needs the host's account from above, or it returns without booking.
  receive(town);
  const wish = town.items.find(({ title }) => title === 'Zandrel House: Roof Room')!;
  book(town, guestWith(town, 'Wambui Njoroge', '254700000316'), wish, townDay(9), 2);
  // Changes the order that was booked just before, found as the last in the list. No other order
  // may be added in between.
  Object.assign(town.orders.at(-1)!, {
    status: 'requested',
    made: Date.now(),
    note: 'Is there a fan? My mother feels the heat.',
  });
  const asks = guestWith(town, 'Tom Keller', '');
  const body = 'Our plane leaves late, we will be with you after dark. Is somebody at the door?';
  town.chats?.push({
    id: nextId(town),
    person: asks.id,
    business: house.id,
    read: { guest: 1, business: 0 },
    messages: [{ by: 'guest', at: Date.now() - 20 * 60_000, body }],
  });
}

/** The guests of today, unless they are there. */
export function receive(town: Town): void {
  const house = town.businesses.find(({ slug }) => slug === HOUSE);
  const comes = town.orders.some(
    ({ business, cat, date_for }) => business === house?.id && cat === 'stay' && date_for === townDay(),
  );
  if (comes || !town.people.some(({ email }) => email === HOST)) return;
  // The team may have deleted some of it.
  const itemWith = (called: string) => town.items.find(({ title }) => title === called);
  for (const [called, ahead, nights, name, phone] of STAYS) {
    const room = itemWith(called);
    const wish = { day: townDay(ahead), qty: nights };
    // A room that is gone or taken for those nights is passed over, and the other stays are still
    // tried.
    if (room && !noPlace(town, room, wish, Date.now()))
      book(town, guestWith(town, name, phone), room, wish.day, wish.qty);
  }
  const breakfast = itemWith(BREAKFAST);
  if (!breakfast) return;
  book(town, guestWith(town, 'Lena Hoffmann', ''), breakfast, townDay(), 2);
  Object.assign(town.orders.at(-1)!, { time: '08:00' });
}

/** Whoever is on their way to the town has an account already, and tells their house their number. */
function guestWith(town: Town, name: string, phone: string): Person {
  // Only the first space becomes a dot, which suits names of two words: "Tom Keller" gives
  // tom.keller. The address is what finds the same person again on the next call.
  const email = `${name.toLowerCase().replace(' ', '.')}@zandrel.example`;
  const guest = town.people.find(one => one.email === email) ?? addPerson(town, email, { name });
  // A number that is there already stays, so callers who only want the person can pass an empty
  // one.
  guest.phone ||= phone;
  return guest;
}
