import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { fieldTime, moment } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { wayText } from '../../town/boats/jetties';
import { isForLater, keepOther, rideChanged } from '../taxi/ride';
import { btOtherRide } from '../taxi/ride-view';
import type { BoatRide } from '../taxi/types';

/** A boat that waits for a flight comes at another time. */

const MINUTE = 60_000;

const spoken = (at: number): string => moment(fieldTime(at).replace('T', ' '));

/** Opens a ride's time; for a late flight the new one is proposed. */
export const rideTime = (code: string, late = 0): Promise<void> =>
  openPage<BoatRide>(`boats/rides/${code}`, ride => {
    keepOther(ride);
    return isForLater(ride)
      ? form(ride, late)
      : html`${sheetHead(html`Your boat is on its way`)}<p>Call its captain if you are late.</p>`;
  });

const form = ({ code, from, to, for_at = 0, planned = for_at }: BoatRide, late: number): Html =>
  html`${sheetHead(html`When should your boat come?`, { sub: wayText(from.name, to.name) })}<p>${
    late > 0 && html`Your flight is ${late} [minute|minutes] late.`
  } ${html`The boat is booked for ${spoken(for_at)}.`}</p><form novalidate ${on(
    'submit',
    'rideTimeGo',
    code,
    late > 0,
    self,
  )}><label class="field">Pick me up at<input type="datetime-local" name="at" value="${fieldTime(late > 0 ? planned + late * MINUTE : for_at)}" min="${fieldTime()}"></label><button class="btn gold wide">Change the time</button></form>`;

export const rideTimeGo = (code: string, late: boolean, sent: HTMLFormElement): Promise<void> =>
  sendForm(sent, 'at', async () => {
    const ride = await api<BoatRide>('POST', `airport/${code}/time`, {
      ...{ at: typed(sent, 'at').replace('T', ' '), late },
    });
    keepOther(ride);
    rideChanged();
    toast(html`Your boat comes ${spoken(ride.for_at!)}`);
    if (stillOpen(sent)) btOtherRide(code);
  });
