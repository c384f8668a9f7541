import { kept } from '../server/account/kept';
import { storedJson } from '../shell/storage/stored';

/** A line of the one cart. */
export interface CartLine {
  /** The listing's app id, and its server id, which the order names. */
  id: string;
  sid?: number;
  /** What it was called when the cart was saved last, for when it is no longer offered. */
  title?: string;
  /** Quantity, nights or people, as the screen that added it decided. */
  qty: number;
  /** Empty, or a day. */
  date: string;
  /** False leaves it out of checkout and totals; absent counts as ticked. */
  tick?: boolean;
  /** The start time, HH:MM, and the seats on a boat. */
  time?: string;
  seats?: string[];
  /** Where they are found by somebody who comes to them. */
  place?: string;
  /** How many come. */
  people?: number;
  /** So many share the rooms that were booked together, of which this is one. */
  sharing?: number;
  /** So many children come along beside them. */
  kids?: number;
  /** The guests' own helpers: they pay nothing, and take a seat and a life-jacket. */
  helpers?: number;
  /** The flight that it waits for, as it was named, and when that lands. */
  flight?: string;
  lands?: string;
  /** Where it takes them. */
  to?: string;
  /** The boat that was chosen for it, where another one takes them to their house. */
  chosen?: string;
  /** Which of these nobody has said: they follow the house in which somebody sleeps. */
  unsaid?: readonly ('place' | 'to')[];
  /** How the nights of a stay were picked: from day to day, one by one, or by the month. */
  nights?: 'range' | 'days' | 'months';
  /** What somebody has searched for, where its booking has no field for all of it. */
  asked?: string;
  /** What else the business should know, in English, and what people wrote themselves. */
  note: string;
  /** All else that it holds stands in fields: nothing is read out of its note. */
  inFields?: true;
  /** What its guests need, from their plan: for the business alone, never for friends with the same cart. */
  needs?: string;
  /** The chosen option of a product, its name, and what it changes in the price. */
  variant?: number;
  option?: string;
  delta?: number;
  gift?: 1;
  gift_msg?: string;
  /** What the gift wrap costs. */
  wrap?: number;
  /** Food from a kitchen: when it is to be there (empty for as soon as it is ready), and the trip it goes with. */
  slot?: string;
  trip?: string;
  /** The person chose that time. */
  timed?: boolean;
  /** When a thing from a shop is to come: YYYY-MM-DDTHH:MM, "soon", or empty for the next round. */
  when?: string;
  /** The listing that it was added to, by its server id: it is for the same day. */
  beside?: number;
  /** The key of the line that it goes along with: that of the boat for a porter who meets it. */
  along?: string;
  /** It lies in the cart of a friend, too, as it was at this moment, ms. */
  copied?: number;
  /** Friends have booked for so many, and the line is for the rest. */
  theirs?: number;
  /** So many of the children and helpers come with them. */
  withThem?: { kids?: number; helpers?: number };
  /** Names the line for good, once one of them asks: in its order, in the carts of friends, and to what goes along with it. */
  key?: string;
  /** Why it could not be had, as the server said: it is left out until it is changed or ticked again. */
  why?: string;
}

/** One that a friend's link had brought into both carts is the same line. */
const joined = (own: CartLine[], before: CartLine[]): CartLine[] => [
  ...own,
  ...before.filter(({ key }) => !key || !own.some(one => one.key === key)),
];

/** The cart as it is kept on the phone; `V30.cart` is the one that all screens read. */
export const cartStore = kept('qz30-cart', [], joined, [{ id: '', qty: 1, date: '', note: '' }]);

/** What this phone has put into the cart, the newest first. */
export const bought = storedJson<string[]>('qz37-bought', []);
