/*
 * Gives the sample house its room service, and the sample guest a stay, a sail, a ride to the
 * airport and a card with past payments. Everything is found by slug, title or email, so
 * businesses, listings and people must be in the town first. openRoomService throws when the house
 * or a listing of it is missing, while moveIn and giveCard quietly do nothing when what they look
 * for is not there.
 */
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { reference, secret } from '../../asking/codes';
import { type KeptRide, ridesOf } from '../../boats/taxi/rides';
import { stayOf } from '../../me/stay/stay';
import type { Listing, Person, Town } from '../../store/town';
import { byPhone } from '../market/sample-departures';
import { listed } from '../places/put-on-sale';
import type { Ware } from '../places/traders/trader';

/** The sample guest lives in a house that brings things to the room, and has a card to pay with. */

const HOUSE = 'zandrel-house';
/**
 * moveIn finds the room and the sail by their exact titles. If a listing is renamed without its
 * constant, the guest gets no stay, and no error tells of it.
 */
const ROOM = 'Zandrel House: Roof Room';
const SAIL = 'Sunset dhow sail from Shela';

const MENU: Ware[] = [
  {
    title: 'Breakfast on your roof',
    price: 950,
    unit: 'person',
    pictures: 'dish-mahamri two-teas',
    description: 'Mahamri, beans in coconut, fruit and a pot of spiced tea, at the hour you say.',
  },
  {
    title: 'Laundry from your room',
    price: 600,
    unit: 'basket',
    pictures: 'kikois',
    description: 'Out before breakfast, back before dinner. Socks return in pairs.',
  },
  {
    title: 'Rowing boat at our steps',
    price: 1500,
    unit: 'hour',
    pictures: 'small-boat',
    description: 'Somebody rows, you sit. The harbour looks best from the middle.',
  },
  {
    title: 'Coffee and dates at sunset',
    price: 400,
    unit: 'person',
    pictures: 'dish-coffee coffee',
    description: 'A brass pot, small cups, and somebody who pours from very high.',
  },
];

export function openRoomService(town: Town): void {
  const house = town.businesses.find(({ slug }) => slug === HOUSE)!;
  // The services stand where the first listing found for the house stands. The defaults step in
  // for undefined only, not for null.
  const { area = '', lat = 0, lng = 0 } = town.items.find(({ business }) => business === house.id)!;
  // more is added after listed has built the record, and to_room marks the ware as one that comes
  // to the room.
  for (const ware of MENU)
    town.items.push({
      ...listed(town, house.id, [area, lat!, lng!], { cat: 'service', ...ware }),
      more: { to_room: true },
    });
}

const guestOf = ({ people }: Town) => people.find(({ email }) => email === 'guest@zandrel.example');

const DAY = 86_400_000;

/** Has the sample guest stay in the town, unless they do already. */
export function moveIn(town: Town): void {
  const guest = guestOf(town);
  const room = town.items.find(({ title }) => title === ROOM);
  const house = town.businesses.find(({ slug }) => slug === HOUSE);
  const sail = town.items.find(({ title }) => title === SAIL);
  // All checks come before the first booking, so the guest gets the whole set or nothing. stayOf
  // keeps a second run from booking again.
  if (!guest || !room || !house || !sail || stayOf(town, guest.id)) return;
  // Five nights from yesterday end on townDay(4), the day for which homeward orders the boat.
  // Change the two together.
  book(town, guest, room, townDay(-1), 5);
  book(town, guest, sail, townDay(), 2);
  // With them it is enough people to go ahead.
  town.orders.push(byPhone(town, sail, townDay(), 2));
  // A new array is built from what ridesOf gives, with the new ride at the end.
  town.rides = [...ridesOf(town), homeward(guest)];
}

/** A booking that is confirmed and paid. */
export function book(town: Town, guest: Person, item: Listing, day: string, qty: number): void {
  const { slug, name } = town.businesses.find(({ id }) => id === item.business)!;
  // The amount is qty times the price, so five nights at 4,000 would come to 20,000. A listing
  // without times gets null as its time, and the order counts as made nine days ago, before the
  // stay began.
  town.orders.push({
    code: reference('QZ', 7),
    status: 'confirmed',
    item: { id: item.id, title: item.title, photo: item.photos?.[0] },
    qty,
    amount: qty * item.price,
    date_for: day,
    time: item.more?.times?.[0] ?? null,
    cat: item.cat,
    provider: { slug, name },
    person: guest.id,
    business: item.business,
    made: Date.now() - 9 * DAY,
    held: 0,
    phone: guest.phone,
    note: '',
  });
}

/** The boat to the airport, for the day on which the stay ends. */
function homeward({ id: person }: Person): KeptRide {
  const at = momentOf(`${townDay(4)} 10:30`);
  return {
    code: reference('BT', 6),
    token: secret(),
    person,
    status: 'requested',
    from: 'shela',
    to: AIRPORT,
    class: 'slow',
    kind: 'private',
    seats: 2,
    price: 1500,
    pay: 'cash',
    paid: false,
    boat: null,
    captain: null,
    guardian_phone: '',
    note: 'Flight PW 726 · 2 people · 2 bags',
    made: Date.now(),
    for_at: at,
    due: at,
  };
}

/**
 * Oldest first; money put on the card is positive and money spent is negative. The seven add up to
 * 3,600, and the running sum never drops below zero: keep both in mind when a row changes.
 */
const MOVES: [daysAgo: number, time: string, amount: number, note: string][] = [
  [6, '09:12', 5000, 'M-Pesa'],
  [5, '13:40', -650, 'Makaa Seafood Grill'],
  [5, '16:05', -1200, 'Kikoi Kona'],
  [4, '08:20', -300, 'Channel Boats'],
  [3, '11:30', 3000, 'Cash at the airport boat'],
  [2, '10:02', -1800, 'The Alley Walkers'],
  [1, '19:45', -450, 'Jiko la Majirani'],
];

export function giveCard(town: Town): void {
  const guest = guestOf(town);
  if (!guest) return;
  const tx = MOVES.map(([days, time, amount, note]) => ({
    created_at: `${townDay(-days)} ${time}`,
    amount,
    note,
  }));
  // Replaces all cards of the town with this one, so a second run does not double the payments.
  town.qcards = [{ code: 'MC7K2PWXAH', person: guest.id, tx }];
}
