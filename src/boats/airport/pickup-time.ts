import type { Order } from '../../market/types';
import { lookAtOrders } from '../../places/orders/my-orders';
import { sayFlight } from '../../places/visit';
import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { fieldTime, moment, momentOf } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { wayText } from '../../town/boats/jetties';
import type { Word } from '../../words';
import { isForLater, keepOther, rideChanged } from '../taxi/ride';
import { btOtherRide } from '../taxi/ride-view';
import type { BoatRide } from '../taxi/types';

/** A boat that waits for a flight comes at another time: a ride that was asked for, or a boat from the cart. */

const MINUTE = 60_000;

const spoken = (at: number): string => moment(fieldTime(at).replace('T', ' '));

const tooLate = (): Html =>
  html`${sheetHead(html`Your boat is on its way`)}<p>Call its captain if you are late.</p>`;

/**
 * Opens a ride's time; for a flight that is late, or is not late after all, the new one is proposed. What was `told` of the
 * flight may be hours old: the town knows how late it is now.
 */
export const rideTime = (code: string, told?: number): Promise<void> =>
  openPage<BoatRide>(`boats/rides/${code}`, ride => {
    keepOther(ride);
    const { from, to, for_at = 0, planned, flight_late = told } = ride;
    if (!isForLater(ride)) return tooLate();
    const late = told === undefined ? undefined : flight_late;
    const sent = on('submit', 'rideTimeGo', code, Boolean(late), self);
    return form({ way: wayText(from.name, to.name), at: for_at, planned, asks: 'Pick me up at', late, sent });
  });

/** The same for a boat that was booked like any other listing. */
export const boatTime = (code: string, told?: number): Promise<void> =>
  openPage<Order>(`orders/${code}`, ({ item, date_for, time, planned, moves, flight_late = told }) =>
    moves
      ? form({
          way: item.title,
          at: momentOf(`${date_for} ${time}`),
          late: told === undefined ? undefined : flight_late,
          planned: planned ? momentOf(planned) : undefined,
          asks: moves === 'lands' ? 'Lands at' : 'Pick me up at',
          sent: on('submit', 'boatTimeGo', code, self),
        })
      : tooLate(),
  );

interface Booked {
  way: string;
  at: number;
  /** Its time without the delay. */
  planned?: number;
  asks: Word;
  /** Minutes, where the team has told of the flight. */
  late?: number;
  sent: Html;
}

const form = ({ way, at, planned = at, asks, late, sent }: Booked): Html =>
  html`${sheetHead(html`When should your boat come?`, { sub: way })}<p>${
    late !== undefined &&
    (late ? html`Your flight is ${late} [minute|minutes] late.` : html`Your flight is on time again.`)
  } ${html`The boat is booked for ${spoken(at)}.`}</p><form novalidate ${sent}><label class="field">${label(asks)}<input type="datetime-local" name="at" value="${fieldTime(late === undefined ? at : planned + late * MINUTE)}" min="${fieldTime()}"></label><button class="btn gold wide">Change the time</button></form>`;

const chosen = (sent: HTMLFormElement): string => typed(sent, 'at').replace('T', ' ');

export const rideTimeGo = (code: string, late: boolean, sent: HTMLFormElement): Promise<void> =>
  sendForm(sent, 'at', async () => {
    const ride = await api<BoatRide>('POST', `airport/${code}/time`, { at: chosen(sent), late });
    keepOther(ride);
    rideChanged();
    toast(html`Your boat comes ${spoken(ride.for_at!)}`);
    if (stillOpen(sent)) btOtherRide(code);
  });

export const boatTimeGo = (code: string, sent: HTMLFormElement): Promise<void> =>
  sendForm(sent, 'at', async () => {
    const at = chosen(sent);
    const dearer = sent.dataset.dearer === at;
    const order = await api<Order>('POST', `orders/${code}/time`, { at, dearer }).catch(error => {
      if (error instanceof RequestFailure && error.reason === 'dearer') sent.dataset.dearer = at;
      throw error;
    });
    const { date_for, time, flight = '', moves } = order;
    // Whatever is booked next knows the new hour, too.
    if (moves === 'lands') sayFlight('arrive', { flight, at: `${date_for}T${time}` });
    toast(html`Your boat comes ${moment(`${date_for} ${time}`)}`);
    if (stillOpen(sent)) run(call('orderSheet', order));
    await lookAtOrders(order);
  });
