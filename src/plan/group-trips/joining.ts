import { termsOfTrip } from '../../places/orders/terms';
import { isMpesa, NO_MPESA } from '../../server/account/mpesa-number';
import { needName } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { orNewPrice } from '../../server/requests/new-price';
import { type Called, oneTap } from '../../server/requests/one-tap';
import { followMoney } from '../../server/requests/payment-end';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { fieldError, input, typed } from '../../shell/parts/form';
import { sure } from '../../shell/parts/sure';
import { isOpen } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { forgetTrips, TRIPS } from './state';
import { joinedAlready, joinForm, payingNow, readTrip, redrawTrip } from './trip-sheet';
import type { GroupTrip, TripJoin, TripJoined, TripKind, TripPay } from './types';

/** Joins a trip: nobody is on it before the money has come. */

function wishIn(form: HTMLFormElement, pay: TripPay, had?: number): TripJoin {
  const kind = input(form, 'kind').value as TripKind;
  Object.assign(TRIPS.join, { kind, needs: typed(form, 'needs'), phone: typed(form, 'phone') });
  const { party, priv, needs, phone, grp: group } = TRIPS.join;
  return { party, kind, private: priv, needs, phone, pay, group, had };
}

const called = (trip: GroupTrip, sum: number): Called => ({
  what: html`${trip.title}`,
  pays: termsOfTrip(trip, sum),
});

/** What is typed is kept for each trip. */
export async function v30TJoin(pay: TripPay, _trip?: string): Promise<void> {
  const form = $<HTMLFormElement>('v30tf');
  const { trip } = TRIPS;
  if (!form || !trip) return;
  const wish = wishIn(form, pay, trip.mine?.party);
  if (!needName(call('v30Trip', trip.slug, wish.group, true))) return;
  if (!isMpesa(wish.phone)) return fieldError(form, 'phone', NO_MPESA);
  await sendForm(form, 'phone', async () => {
    const answer = await orNewPrice(
      oneTap<TripJoined>(
        `trips/${encodeURIComponent(trip.slug)}/join`,
        wish,
        called(trip, payingNow(trip, pay)),
      ),
      () => redrawTrip(trip),
    );
    if (!answer) return;
    show(trip, waiting(answer));
    void toItsEnd(trip, answer);
  });
}

/** Whoever is on it pays for others, too. */
export function moreOnTrip(): void {
  const { trip } = TRIPS;
  if (!trip) return;
  Object.assign(TRIPS.join, { party: 1, priv: [] });
  show(trip, joinForm(trip));
}

/** What was read of the trips is old. */
function paidNow(): void {
  forgetTrips();
  if ($('k42tBody')) void run(call('tripsRedraw'));
}

/** Pays what a deposit has left. */
export async function payTripRest(form: HTMLFormElement): Promise<void> {
  const { trip } = TRIPS;
  const phone = typed(form, 'phone');
  if (!trip) return;
  if (!isMpesa(phone)) return fieldError(form, 'phone', NO_MPESA);
  await sendForm(form, 'phone', async () => {
    const { amount, paid } = trip.mine!;
    const answer = await orNewPrice(
      oneTap<TripJoined>(
        `trips/${encodeURIComponent(trip.slug)}/rest`,
        { phone },
        called(trip, amount - paid),
      ),
      () => redrawTrip(trip),
    );
    if (!answer) return;
    show(trip, waiting(answer));
    await followMoney(answer.code || hasMore(trip), {
      paid: html`Paid in full`,
      async shows(status, why) {
        if (status !== 'paid') return show(trip, why ? joinedAlready(trip, why) : noWord(trip));
        paidNow();
        await redrawTrip(trip);
        return false;
      },
    });
  });
}

/** Says whether they come along on a trip that the team has changed. */
export async function tripAlong(comes: boolean, button?: HTMLElement): Promise<void> {
  if (!comes && !sure(button, 'Tap again to give your place up')) return;
  const { trip } = TRIPS;
  if (!trip) return;
  try {
    await api('POST', `trips/${encodeURIComponent(trip.slug)}/along`, { comes });
  } catch (error) {
    return tell(error, toast, html`Could not save`);
  }
  paidNow();
  const said = comes
    ? html`You are on the trip: ${trip.title}`
    : html`You gave your place up: your money goes back to you`;
  toast(said, 4000);
  // Who has left a closed trip cannot read it any more.
  await redrawTrip(trip, comes ? undefined : html`<p class="x-aside gt-in" role="status">${said}</p>`);
}

const waiting = ({ message, paying, amount }: TripJoined): Html =>
  html`<div class="dn-h" role="status"><h2>📲 Check your phone</h2><p>${serverText(message)}</p><p class="mut">${html`${money(
    paying,
  )} now, of ${money(amount)}`}</p></div>`;

const isIn = ({ title }: GroupTrip, { paying, amount, share }: TripJoined): Html =>
  html`<div class="dn-h" role="status"><h2>🎉 You're in!</h2><p>${html`${money(paying)} of ${money(
    amount,
  )} paid`}</p><p>${html`Invite friends to join ${html`<b>your group</b>`} on this trip — they get the same group prices:`}</p></div><button class="btn gold wide" ${tap(
    'v3Share',
    share,
    title,
  )}>Invite friends</button>`;

const noWord = ({ slug }: GroupTrip): Html =>
  html`<div class="dn-h" role="status"><p>No answer yet. As soon as it is paid, you are on this trip.</p></div><button class="btn wide" ${tap(
    'v30Trip',
    slug,
  )}>Look again</button>`;

/** Draws over the form, where the trip is still looked at. */
function show({ slug }: GroupTrip, markup: Html): boolean {
  const place = isOpen('sheet') && $('v30t')?.dataset.slug === slug && $('v30tj');
  if (!place) return false;
  draw(place, markup);
  place.scrollIntoView({ block: 'nearest' });
  return true;
}

/** More of it is paid than when the money was asked for. */
const hasMore =
  ({ slug, mine }: GroupTrip) =>
  async (): Promise<'paid' | false> =>
    ((await readTrip(slug, '')).mine?.paid ?? 0) > (mine?.paid ?? 0) && 'paid';

/** Whoever looks at something else by then is not led away. */
const toItsEnd = (trip: GroupTrip, answer: TripJoined): Promise<unknown> =>
  followMoney(answer.code || hasMore(trip), {
    paid: html`You are on the trip: ${trip.title}`,
    async shows(status, why) {
      if (status !== 'paid') return show(trip, why ? joinForm(trip, why) : noWord(trip));
      paidNow();
      return redrawTrip(trip, isIn(trip, answer));
    },
  });
