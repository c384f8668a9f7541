import type { Tapped } from '../../conditions/help/tapped';
import { whose } from '../../server/account/person';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { shortened } from '../../shell/storage/shortened';
import { heldJson, storedJson, storedText } from '../../shell/storage/stored';
import { BT } from '../../town/boats/boat-quote';
import {
  isRunning,
  owes,
  canBeAfloat as stillAfloat,
  isForLater as waitsForLater,
} from '../../town/boats/ride-states';
import { rideCard } from './ride-card';
import type { BoatRide } from './types';

/** The ride of whoever is signed in. It survives a restart: the phone keeps it as it was last seen. */

/** An older app may have kept less of it. */
const LIKE = { code: '', from: { name: '' }, to: { name: '' } };

const kept = (person = whose()) => storedJson<BoatRide | null>(`qz-ride:${person ?? ''}`, null, LIKE);

export function ownRide(): BoatRide | null {
  if (BT.rider !== whose()) Object.assign(BT, { rider: whose(), ride: kept().get() });
  return BT.ride;
}

export function keepRide(next: BoatRide | null): void {
  const last = ownRide();
  // Of one that is lost on its way nobody knows what became of it.
  if (last && last.code !== next?.code && (next || !isActive(last))) keepOther(last);
  const ride = next && { ...next, read: next.read ?? now() };
  Object.assign(BT, { rider: whose(), ride });
  if (ride) kept().set(ride);
  else kept().remove();
  rideChanged();
}

/** The ride whose rider has called for help. */
export const sosRide = storedText('qz-sos');

export interface SosWaits extends Tapped {
  /** The ride. */
  code: string;
}

/** A call for help that has not got through yet, and when its rider made it. */
export const sosWaits = heldJson<SosWaits | null>('qz-sos-waits', null, { code: '', at: 0 });

/** The ride whose call was taken back while it was on its way: it may arrive all the same, and is taken back after it. */
export const sosBack = storedText('qz-sos-back');

const older = (person = whose()) => storedJson<BoatRide[]>(`qz-rides:${person ?? ''}`, [], [LIKE]);
/** So many stay of those that are over. */
const MOST = 30;

/** The rides beside the one under way, the newest first: those of before, and those that are booked for later. */
export const otherRides = (): BoatRide[] =>
  older()
    .get()
    .filter(({ code }) => code !== ownRide()?.code);

/** Any of their rides, as far as the phone knows it. */
export const rideWith = (code?: string | null): BoatRide | null =>
  [ownRide(), ...otherRides()].find(ride => ride?.code === code) ?? null;

export function keepOther(ride: BoatRide): void {
  const others = older()
    .get()
    .filter(({ code }) => code !== ride.code);
  older().set(shortened([ride, ...others], MOST, isOpen));
}

/** The rides as the server has them, the newest first: also those that were asked for on another phone. */
export function keepAll(rides: BoatRide[]): void {
  const own = ownRide();
  older().set(shortened(rides, MOST, isOpen));
  if (own) keepRide(rides.find(({ code }) => code === own.code) ?? null);
  else rideChanged();
  beginBooked();
}

/** Its boat comes at another time, and until then it waits. */
export const isForLater = (ride: BoatRide): boolean => waitsForLater(ride, now());

/** It needs its rider now. */
export const isNow = (ride: BoatRide): boolean => isOpen(ride) && !isForLater(ride);

/** A ride that needs its rider now becomes the one under way. */
export function beginBooked(): void {
  const ride = isOpen(ownRide()) ? undefined : otherRides().find(isNow);
  if (ride) takeUp(ride);
}

/** Of several boats that are on their way the phone follows the one that was opened last. */
export function takeUp(ride: BoatRide): void {
  older().set(otherRides().filter(({ code }) => code !== ride.code));
  keepRide(ride);
}

/** The person's ride, or one that they follow, is further than it was. */
export const rideChanged = hookPoint('rideChanged', (): void => {});

export const isActive = (ride: BoatRide | null): ride is BoatRide => !!ride && isRunning(ride);

/** Help, the captain's number and whoever follows the ride stay within reach. */
export const canBeAfloat = (ride: BoatRide | null): ride is BoatRide => !!ride && stillAfloat(ride, now());

/** What is known of its boat right now: others see it on the map, it is silent, or the phone hears nothing. */
export function boatSeen({ boat }: BoatRide): 'live' | 'silent' | 'offline' | undefined {
  if (!SV.on || !navigator.onLine || BT.unheard) return 'offline';
  return boat ? (boat.live ? 'live' : 'silent') : undefined;
}

/** It still needs its rider, who finds it wherever boats are asked for. */
export const isOpen = (ride: BoatRide | null): ride is BoatRide => isActive(ride) || (!!ride && owes(ride));

/** Somebody else may be signed in: what is held of the last person goes from the screen, not from the phone. */
export function forgetRider(): void {
  Object.assign(BT, { ride: null, rider: undefined, pass: null, passAt: 0, said: '' });
  rideCard.markup = null;
}

/** The account is gone, and its rides with it. */
export function forgetKept(person?: number): void {
  kept(person).remove();
  older(person).remove();
}
