/*
 * Asks whether another rider goes the same way, and draws what came of it on the ride. Both
 * requests hand their answer to `hear`, which keeps it in OFFER and calls rideChanged; offerBlock
 * draws from OFFER alone. There is room for one ride's offer at a time.
 */
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { rideChanged } from './ride';
import type { BoatRide, ShareOffer } from './types';

/** Somebody else is going the same way: two riders may share one boat. */

/** What was last heard, and for which ride. */
const OFFER = { ride: '', last: { found: false } as ShareOffer };

function hear(ride: string, last: ShareOffer): void {
  // The same answer again changes nothing, so repeated asking doesn't set off rideChanged each
  // time.
  if (JSON.stringify([ride, last]) === JSON.stringify([OFFER.ride, OFFER.last])) return;
  Object.assign(OFFER, { ride, last });
  rideChanged();
}

const wanted = ({ kind, status }: BoatRide): boolean =>
  kind === 'private' && (status === 'requested' || status === 'accepted');

export async function v343Share(ride: BoatRide): Promise<void> {
  if (!SV.on || !wanted(ride)) return;
  const path = `boats/share-offer?ride=${encodeURIComponent(ride.code)}`;
  // A read that fails or comes too late leaves the last offer standing.
  const offer = await api<ShareOffer>('GET', path, undefined, inTime()).catch(() => undefined);
  if (offer) hear(ride.code, offer);
}

export async function v343ShareAsk(ride: string, other: string): Promise<void> {
  const offer = await api<ShareOffer>('POST', 'boats/share-offer', { ride, other }).catch(tell);
  // Laid over what is known: an answer with only the status 'asked' keeps `found` and the time,
  // without which the block would vanish.
  if (offer) hear(ride, { ...OFFER.last, ...offer });
}

export function offerBlock(ride: BoatRide): Html | false {
  const { found, at, note, status, other, fare } = OFFER.last;
  // An offer heard for another ride isn't shown here, nor one for a boat that is already past
  // 'accepted'.
  if (OFFER.ride !== ride.code || !found || !wanted(ride)) return false;
  return html`<section class="x-rx"><b>Someone else is going the same way at ${at}</b>${
    note && html`<small class="mut">${serverText(note)}</small>`
  }${
    status === 'agreed'
      ? fare
        ? html`<p>${html`You both agreed: one boat comes for both of you, and you pay ${money(fare)}.`}</p>`
        : html`<p>You both agreed. The team is confirming one boat.</p>`
      : status === 'asked'
        ? html`<p>Asked. Waiting for their answer.</p>`
        : html`<button class="btn" ${tap('v343ShareAsk', ride.code, other ?? '')}>Ask to share and split the fare</button>`
  }</section>`;
}
