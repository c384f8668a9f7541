import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { SV } from '../../server/state';
import { BT } from '../../town/boats/boat-quote';
import type { BoatRide } from '../types';
import { showRideCard } from './live-ride';
import { btPassFast } from './pass-read';
import { beginBooked, isActive, keepRide, ownRide } from './ride';
import { rideRedraw } from './ride-view';
import { v343Share } from './share-offer';

const EVERY = 4000;
const OFFLINE = 1500;

let next: ReturnType<typeof setTimeout> | undefined;

/** Follows the person's ride as long as something happens to it. */
export function btPoll(): void {
  clearTimeout(next);
  const ride = ownRide();
  if (!ride || !moves(ride)) return;
  next = setTimeout(() => void look(ride.code).then(btPoll), SV.on ? EVERY : OFFLINE);
}

const moves = (ride: BoatRide): boolean => ride.payment?.status === 'waiting' || isActive(ride);

/** Reads a ride; without an answer it stays as it was last seen. */
async function look(code: string): Promise<void> {
  if (!SV.on || !navigator.onLine) return rideRedraw();
  const seen = await api<BoatRide>('GET', `boats/rides/${code}`, undefined, inTime()).catch(unknown);
  if (seen === undefined || BT.ride?.code !== code) return;
  keepRide(seen);
  if (seen) void v343Share(seen);
}

/** A ride that the server does not know has no end to wait for. */
const unknown = (error: unknown): null | undefined =>
  error instanceof RequestFailure && error.status === 404 ? null : undefined;

/** After a start or a return of the signal: what has become of the ride and the pass meanwhile. */
export async function resumeRide(): Promise<void> {
  btPassFast();
  beginBooked();
  const ride = ownRide();
  showRideCard();
  if (ride && moves(ride)) await look(ride.code);
  btPoll();
}
