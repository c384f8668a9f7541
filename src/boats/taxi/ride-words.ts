import { nice, townClock, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { k29T, wholeText, wordText } from '../../shell/text/words';
import { BOAT_CLS, type BoatClass } from '../../town/boats/fares';
import { isActive, isForLater, otherRides, ownRide, sosRide, sosWaits } from './ride';
import type { BoatRide, RidePay, RideStatus } from './types';

/** How a ride is told, in each of its states. */

interface Told {
  icon: string;
  look: 'good' | 'bad' | 'wait' | '';
  title: Html;
  line?: Html;
}

/** It goes on coming while the phone has no signal. */
function comes({ eta_min = 0, read = now(), from }: BoatRide): Html {
  const left = eta_min - Math.floor((now() - read) / 60_000);
  return left > 0
    ? html`About ${left} min to ${wholeText(from.name)}`
    : html`Meet at ${wholeText(from.name)}`;
}

/** Nobody can hear of it now; another kind of boat may. */
const nobodyOnline = (online: readonly BoatClass[]): Html =>
  online.length
    ? html`No such boat is online now. Online are: ${online.map(kind => wordText(BOAT_CLS[kind].name)).join(', ')}`
    : html`No boat is online now. We ask the first one that comes online.`;

/** What becomes of the money while no captain has taken the ride; in the boat nothing is paid before. */
export const ifNobodyComes = (pay: RidePay): Html | false =>
  pay !== 'cash' && html`If no captain takes it, all your money goes back to you.`;

const TOLD: Record<RideStatus, (ride: BoatRide) => Told> = {
  requested: ({ from, class: kind, online, first }) => ({
    icon: 'search',
    look: 'wait',
    title: html`Finding your boat…`,
    line: first
      ? html`${first} is asked first, and after 3 minutes other captains near ${wholeText(from.name)}.`
      : !online || online.includes(kind)
        ? html`Captains near ${wholeText(from.name)} are being asked.`
        : nobodyOnline(online),
  }),
  accepted: ride =>
    ride.boat && !ride.boat.live
      ? {
          icon: 'boat',
          look: 'wait',
          title: html`No signal from your boat`,
          line: html`Call the captain, or cancel and ask for another boat.`,
        }
      : { icon: 'boat', look: 'good', title: html`Your boat is coming`, line: comes(ride) },
  arriving: ({ boat }) => ({
    icon: 'anchor',
    look: 'good',
    title: html`Boat at the jetty`,
    line: boat ? html`Look for ${boat.number}` : html`Look for the boat`,
  }),
  onboard: ({ to, boat }) => ({
    icon: 'sailboat',
    look: 'good',
    title: html`On the way to ${wholeText(to.name)}`,
    line: boat?.lifejackets
      ? html`Enjoy the ride — life jackets are on board`
      : html`Ask the captain for a life jacket`,
  }),
  completed: () => ({
    icon: 'check',
    look: 'good',
    title: html`You have arrived`,
    line: html`Asante for riding with a Zandrel captain`,
  }),
  cancelled: () => ({ icon: 'close', look: '', title: html`Cancelled` }),
  expired: ({ took }) =>
    took?.by === 'nobody'
      ? { icon: 'clock', look: 'wait', title: html`Did your boat come?` }
      : {
          icon: 'clock',
          look: 'bad',
          title: html`No boat answered`,
          line: html`Try another boat type, a shared boat, or ask again`,
        },
};

/** It is booked once a captain has taken it. */
function later({ status, for_at, flight }: BoatRide): Told {
  const when = dotted(nice(townDay(0, for_at)), townClock(for_at), flight && html`Flight ${flight}`);
  return status === 'accepted'
    ? { icon: 'dhow', look: 'good', title: html`Boat booked`, line: when }
    : {
        icon: 'clock',
        look: 'wait',
        title: html`Boat asked for`,
        line: html`${when}<br>${html`No captain has taken it yet.`}`,
      };
}

/** A status that the app does not know yet is shown as the server writes it. */
export const told = (ride: BoatRide): Told =>
  (isForLater(ride) ? later : TOLD[ride.status])?.(ride) ?? {
    icon: 'boat',
    look: '',
    title: html`${ride.status}`,
  };

/** What is said to the rider alone, in words for those who follow the ride. */
const TO_OTHERS: Partial<Record<RideStatus, () => Html>> = {
  requested: () => html`Waiting for a captain`,
  accepted: () => html`The boat is coming`,
  completed: () => html`They have arrived`,
};

export function toldOthers(ride: BoatRide): Html {
  const { title, line } = told(ride);
  return isForLater(ride) ? dotted(title, line) : (TO_OTHERS[ride.status]?.() ?? title);
}

export const payText = (by: RidePay): string =>
  ({ pass: k29T('Boat Pass'), mpesa: k29T('M-Pesa'), cash: k29T('cash') })[by];

/** So many are paid; whoever comes along to help has one beside them. */
export const seatsText = (seats: number, care = false): Html =>
  dotted(html`${seats} [seat|seats]`, care && html`with a caregiver`);

/** What is paid for, and how many come: the boat, or seats in it. */
export const share = ({ kind, seats }: Pick<BoatRide, 'kind' | 'seats'>): Html =>
  kind === 'private' ? dotted(label('whole boat'), html`${seats} [person|people]`) : seatsText(seats);

/** Where a party needs several boats, each is a ride of its own: those that are on their way stand beside the others. */
export const boatsBeside = (
  from: string | null,
  to: string | null,
  rides: readonly (BoatRide | null)[] = [ownRide(), ...otherRides()],
): Html[] =>
  rides.flatMap(ride =>
    isActive(ride) && !isForLater(ride) && ride.from.id === from && ride.to.id === to
      ? html`<button class="bt-run" ${tap('btRideOpen', ride.code)}><span>⛵ ${html`Another boat for ${ride.seats} [person|people]`}</span> <span>›</span></button>`
      : [],
  );

/** How the call for help on a ride stands, where there is one. */
export function callTold(code: string): Html | false {
  if (sosWaits.get()?.code === code)
    return html`Marhalo Zandrel does not know yet that you need help. Keep the app open: it goes on trying by itself.`;
  return sosRide.get() === code && html`You have called for help`;
}
