import { whose } from '../../server/account/person';
import { hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';
import { BT } from '../../town/boats/boat-quote';
import type { BoatRide, RideStatus } from '../types';

/** The ride of whoever is signed in. It survives a restart: the phone keeps it as it was last seen. */

const kept = (person = whose()) => storedJson<BoatRide | null>(`qz-ride:${person ?? ''}`, null);

export function ownRide(): BoatRide | null {
  if (BT.rider !== whose()) Object.assign(BT, { rider: whose(), ride: kept().get() });
  return BT.ride;
}

export function keepRide(ride: BoatRide | null): void {
  Object.assign(BT, { rider: whose(), ride });
  if (ride) kept().set(ride);
  else kept().remove();
  rideChanged();
}

/** The person's ride, or one that they follow, is further than it was. */
export const rideChanged = hookPoint('rideChanged', (): void => {});

const ACTIVE: readonly RideStatus[] = ['requested', 'accepted', 'arriving', 'onboard'];

export const isActive = (ride: BoatRide | null): ride is BoatRide => !!ride && ACTIVE.includes(ride.status);

/** It has arrived, and its captain has no money yet. */
export const owes = ({ status, paid, pay }: BoatRide): boolean =>
  status === 'completed' && !paid && pay !== 'cash';

/** It still needs its rider, who finds it wherever boats are asked for. */
export const isOpen = (ride: BoatRide | null): ride is BoatRide => isActive(ride) || (!!ride && owes(ride));

/** Somebody else may be signed in: what is held of the last person goes from the screen, not from the phone. */
export const forgetRider = (): void =>
  void Object.assign(BT, { ride: null, rider: undefined, pass: null, passAt: 0 });

/** The account is gone, and its ride with it. */
export const forgetKept = (person?: number): void => kept(person).remove();
