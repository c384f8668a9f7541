import { needAccount } from '../../server/account/need-account';
import { whose } from '../../server/account/person';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { BT } from '../../town/boats/boat-quote';
import { showRideCard } from './live-ride';
import { btPassFast } from './pass-read';
import {
  beginBooked,
  canBeAfloat,
  isActive,
  keepAll,
  keepOther,
  keepRide,
  ownRide,
  rideChanged,
  rideWith,
  sosBack,
  sosRide,
  sosWaits,
} from './ride';
import { btOtherRide, otherRedraw, rideRedraw } from './ride-view';
import { keepSeats, seatTrips } from './run-seats';
import { v343Share } from './share-offer';
import type { BoatRide, RunSeat } from './types';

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

/** Reads a ride; without an answer it stays as it was last seen. In the pocket nobody looks at it. */
async function look(code: string): Promise<void> {
  if (document.hidden) return;
  if (!SV.on || !navigator.onLine) return rideRedraw();
  const seen = await api<BoatRide>('GET', `boats/rides/${code}`, undefined, inTime()).catch(unknown);
  BT.unheard = seen === undefined;
  if (BT.ride?.code !== code) return;
  if (seen === undefined) return rideRedraw();
  keepRide(seen);
  if (seen && $('btRide')) void v343Share(seen);
}

/** A ride that the server does not know has no end to wait for. */
const unknown = (error: unknown): null | undefined =>
  error instanceof RequestFailure && error.status === 404 ? null : undefined;

/** After a start or a return of the signal: what has become of the rides and the pass meanwhile. */
export async function resumeRide(): Promise<void> {
  btPassFast();
  beginBooked();
  showRideCard();
  if (SV.on && SV.user) await readRides();
  if (canBeAfloat(rideWith(sosRide.get()))) run(call('btSosGoesOn'));
  if (sosWaits.get() || sosBack.get()) run(call('btSosAgain'));
  btPoll();
}

/** Not every server tells of the seats. */
type MyBoats = { rides: BoatRide[]; seats?: RunSeat[] };

const allRides = (): Promise<MyBoats | undefined> =>
  api<MyBoats>('GET', 'boats/my', undefined, inTime()).catch(() => undefined);

/** A boat may be on its way although the answer to its request was lost. */
export async function findRides(): Promise<void> {
  const person = whose();
  const answer = await allRides();
  const found = answer?.rides.filter(({ code }) => !rideWith(code)) ?? [];
  if (!found.length || person !== whose()) return;
  for (const ride of found.toReversed()) keepOther(ride);
  rideChanged();
}

const booked = (): string => [whose(), ownRide()?.code, ...seatTrips().map(({ code }) => code)].join(' ');

let readAt = 0;

async function readRides(): Promise<void> {
  const before = booked();
  readAt = now();
  const answer = await allRides();
  // Another ride or seat may have been booked meanwhile, of which this answer knows nothing.
  if (!answer || before !== booked()) return;
  if (answer.seats) keepSeats(answer.seats);
  keepAll(answer.rides);
}

const FRESH = 60_000;

/** Captains take a boat for later while nobody looks at it: My trips reads how it stands. */
export function ridesAgain(): void {
  if (SV.on && SV.user && now() - readAt >= FRESH) void readRides();
}

/** Reads a boat for later until its money has come or failed, and shows that where the ride is open. */
export async function followLater(code: string): Promise<void> {
  const ride = await api<BoatRide>('GET', `boats/rides/${code}`, undefined, inTime()).catch(() => undefined);
  if (!ride) return;
  keepOther(ride);
  rideChanged();
  const { payment } = ride;
  const shown = otherRedraw(ride);
  if (payment?.status === 'waiting') return void setTimeout(() => void followLater(code), EVERY);
  if (payment && !shown) toast(html`${html`Your boat is not paid.`} ${serverText(payment.message)}`, 5000);
}

/** Reads a ride once more: something was said of it. */
export const rideAgain = (code: string): Promise<void> =>
  code === ownRide()?.code ? look(code) : followLater(code);

/** Opens the ride of a link; what this phone does not know of it comes from the server. */
export async function btRideOpen(code: string): Promise<void> {
  if (SV.on && code !== ownRide()?.code) {
    if (!needAccount(call('btRideOpen', code))) return;
    const still = staying();
    const read = api<BoatRide>('GET', `boats/rides/${code}`, undefined, inTime());
    const ride = await read.catch(error => (rideWith(code) ? undefined : tell(error)));
    if (!still() || !(ride || rideWith(code))) return;
    if (ride?.rider) return void run(call('btFollowRide', code));
    if (ride) keepOther(ride);
  }
  btOtherRide(code);
}
