import type { TaxiBoat } from '../../src/boats/captains/types';
import type { LivePlace, Rating } from '../../src/boats/types';
import { BOAT_JETTIES, type Jetty } from '../../src/town/boats/jetty-list';
import { phoneOf } from '../accounts/proved';
import { refuse } from '../asking/ask';
import type { Wanted } from '../server/checked-anew';
import type { KeptPaper } from '../server/papers';
import type { Person, Town } from '../store/town';
import { alongWay, type Point, pointAt, wayTo } from './map/fairway';

declare module '../store/town' {
  interface Town {
    boats: KeptBoat[];
  }
}

/** Every boat of the town, once: whether it carries people across, sells trips, or both. */

export interface KeptBoat extends Omit<TaxiBoat, 'today' | 'live'> {
  /** Who registered it; 0 for the boats that the practice town sails by itself. */
  owner: number;
  /** The business in whose fleet it is; without one, that of its owner. */
  business?: number;
  /** Who sails it, among the town's sailors; 0 as long as nobody does. */
  captain: number;
  /** Who else works on it, captains too. */
  crew?: { person: number; role: string }[];
  /** It sells trips and takes no rides. */
  no_rides?: boolean;
  /** One of each kind; a boat without any was looked at by the team itself. */
  papers?: KeptPaper[];
  /** When it was last sent to the team to be looked at. */
  sent?: number;
  /** The team has approved it, and its papers are still being checked. */
  approved?: boolean;
  /** What its owner has changed since the team looked at it: until it has done so again, the old numbers stand. */
  wanted?: Wanted<Pick<TaxiBoat, 'capacity' | 'lifejackets'>>;
  /** Its owner has paused it: how it stood before. */
  paused?: TaxiBoat['status'];
  /** Its owner has given it up, and it stays for the books: whoever has it by now can register it. */
  given_up?: true;
  /** While a phone or the practice town reports it. */
  out?: Out;
  page?: BoatStory;
}

/** What a boat that sells trips tells of itself. */
export interface BoatStory {
  kind: string;
  /** Paths of pictures and clips, the best first. */
  photos: string[];
  badges: string[];
  length_m: number | null;
  about: string;
  /** Keys of COMFORT, and values of RULES by their keys. */
  comfort: string[];
  rules: Record<string, string>;
  /** Life-jackets for children. */
  kids_jackets: number;
  rating?: Rating;
}

interface Out {
  passengers: number;
  /** Where a phone said it was, and when, and by which sign-in; `aboard` when that was its captain's. */
  said?: Point & { at: number; aboard: boolean; by?: string };
  /** What a boat of the practice town sails along. */
  leg?: Leg;
}

interface Leg {
  from: Point;
  /** Where it turns on its way. */
  by?: Point[];
  to: Point;
  left: number;
  arrives: number;
}

/** The kind of paper by which a boat may carry guests. */
export const REGISTRATION = 'boat_reg';

/** "ZNU 7" is painted on the boat of "ZNU-7", too. */
const painted = (number: string): string => number.replace(/[^\p{L}\d]/gu, '');

/** Whether somebody has a boat with this number now. */
export const isRegistered = ({ boats }: Town, number: string): boolean =>
  boats.some(boat => painted(boat.number) === painted(number) && !boat.given_up);

/** It sails no more for this owner, and stays for the books. */
export function giveUp(boat: KeptBoat): void {
  if (boat.status !== 'resting')
    Object.assign(boat, { paused: boat.status, status: 'resting', out: undefined });
  boat.given_up = true;
}

export const fleetOf = (town: Town): KeptBoat[] => town.boats;

export const boatOf = (town: Town, id: number): KeptBoat =>
  town.boats.find(boat => boat.id === id) ?? refuse(404, 'There is no such boat');

/** Sailed by the practice town: it takes rides and moves them on without a person. */
export const sailsItself = ({ owner }: KeptBoat): boolean => owner === 0;

/** Its owner, and the captain who signs in with the phone number given for it. */
export const runs = (person: Person, boat: KeptBoat): boolean =>
  boat.owner === person.id || sails(person, boat);

/** Who signs in with the number that was given for its captain. */
export const sails = (person: Person, { captain_phone }: KeptBoat): boolean =>
  captain_phone !== '' && captain_phone === phoneOf(person);

export const boatsRunBy = (town: Town, person: Person): KeptBoat[] =>
  town.boats.filter(boat => !boat.no_rides && runs(person, boat));

export type WithPage = KeptBoat & { page: BoatStory };

/** Boats with a page are those that sell trips. */
export const sellsTrips = (boat: KeptBoat): boat is WithPage =>
  boat.status === 'live' && boat.page !== undefined;

/** The team has looked at it; its owner may have paused it since. */
export const isVetted = ({ status, paused = 'live' }: KeptBoat): boolean =>
  status === 'live' || (status === 'resting' && paused === 'live');

/** The picture that stands for a boat: reels play on its page alone. */
export const coverOf = ({ page }: WithPage): string | undefined => page.photos.find(path => !isReel(path));
export const isReel = (path: string): boolean => /\.(mp4|webm|mov)$/i.test(path);

/** What somebody does on a boat; nothing when they are not on it. */
export const roleOn = ({ captain, crew = [] }: KeptBoat, id: number): string | undefined =>
  captain === id ? 'captain' : crew.find(({ person }) => person === id)?.role;

/** A phone that has said nothing for so long has lost its signal, or the captain went home. */
const SILENT = 2 * 60_000;

/** Where a boat is now; null when it is not online. */
export function whereIs({ out, status }: KeptBoat, at = Date.now()): LivePlace | null {
  if (!out || status !== 'live') return null;
  const { passengers, said, leg } = out;
  if (leg) return { ...along(leg, at), passengers };
  return said && at - said.at < SILENT ? { lat: said.lat, lng: said.lng, passengers } : null;
}

/** Its captain's phone is out with it: one ashore knows neither where it is nor whether it has come home. */
export const isWithCaptain = (boat: KeptBoat): boolean =>
  whereIs(boat) !== null && boat.out?.said?.aboard === true;

export const liveBoats = (town: Town, at = Date.now()): KeptBoat[] =>
  town.boats.filter(boat => whereIs(boat, at));

function along({ from, by = [], to, left, arrives }: Leg, at: number): Point {
  const done = Math.min(1, Math.max(0, (at - left) / Math.max(1, arrives - left)));
  return alongWay([from, ...by, to], done);
}

/** Sends a boat of the practice town to a jetty, where it is after so many milliseconds. */
export function sailTo(boat: KeptBoat, jetty: string, at: number, takes: number): void {
  const { lat, lng } = whereIs(boat, at) ?? berthOf(boat.home_jetty);
  const way = wayTo({ lat, lng }, jetty);
  boat.out = {
    passengers: boat.out?.passengers ?? 0,
    leg: { from: { lat, lng }, by: way.slice(0, -1), to: way.at(-1)!, left: at, arrives: at + takes },
  };
}

export const jettyOf = (id: string): Jetty =>
  BOAT_JETTIES.find(jetty => jetty.id === id) ?? refuse(404, 'There is no such jetty');

/** Where boats lie at a jetty. */
export const berthOf = (jetty: string): Point => pointAt(jettyOf(jetty).id);
