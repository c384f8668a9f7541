import { clockTime } from '../../shell/calendar/clock-time';
import { sampleMark } from '../../shell/parts/parts';
import type { Sail } from './types';
import './sails.css';
import { nice } from '../../shell/calendar/dates';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { joined } from '../../shell/text/text';
import { k29T, wholeText } from '../../shell/text/words';
import { k23M } from './days';
import { k26InCart } from './seat-cart';

/** How every list shows a sail. */

/** A dot for each seat; those before the gap let the sail go. */
const k23Seats = ({ seats, taken, min }: Pick<Sail, 'seats' | 'taken' | 'min'>): Html =>
  html`<span class="sl-d" aria-hidden="true">${Array.from(
    { length: seats },
    (_, i) => html`<i class="${i < taken && 'on'} ${i === min - 1 && 'min'}"></i>`,
  )}</span>`;

export function k23State({ mode, taken, left, min, goes, boat_price, stays_in }: Sail): Html {
  if (stays_in) return html`Too windy`;
  if (mode === 'private') return html`${taken} on board · whole boat ${k23M(boat_price)}`;
  if (!left) return html`Full`;
  if (goes) return html`Going · ${left} [seat|seats] left`;
  if (taken >= min) return html`Enough seats are paid · a captain is being looked for`;
  return taken
    ? html`${taken} of ${min} seats paid · sails if ${min} book`
    : html`Sails if ${min} book · be the first`;
}

/** The seats and what they mean, in green once the sail goes. */
export const seatLine = (sail: Sail): Html =>
  html`<span class="sl-l">${k23Seats(sail)}<small class="${sail.goes && !sail.stays_in && 'good'}">${k23State(sail)}</small></span>`;

/** What somebody writes of seats that they want. */
export const seatsAbout = (
  { title, day, at, jetty }: Pick<Sail, 'title' | 'day' | 'at' | 'jetty'>,
  seats: number,
): string => joined(wholeText(title), nice(day), at, wholeText(jetty), k29T('{1} [seat|seats]', seats));

/** It shows how a sail looks, with a captain or without. Seats that somebody has all the same are theirs. */
export const isExample = ({ sample, mine }: Sail): boolean => sample === true && !mine;

function action(sail: Sail): Html {
  const { token, mode, mine, left, stays_in } = sail;
  if (isExample(sail)) return html`<small>Only an example</small>`;
  if (mine)
    return html`<button class="link good" ${tap('k23Open', token)}>${
      mode === 'shared' ? html`Paid: ${html`${mine} [seat|seats]`} ›` : html`You hold ${mine} ›`
    }</button>`;
  if (mode === 'shared' && k26InCart(token))
    return html`<button class="btn gold sl-b" ${tap('k26Cart')}>In cart: pay</button>`;
  // Its line says why.
  if (stays_in) return nothing;
  if (!left) return html`<small>Full</small>`;
  return html`<button class="btn gold sl-b" ${tap('k23Hold', token, 1)}>${
    mode === 'shared' ? html`Book a seat` : html`Hold my seat`
  }</button>`;
}

export const sailCard = (sail: Sail): Html =>
  html`<li class="x-card sl ${sail.mine > 0 && 'mine'}"><button class="sl-t" ${tap('k23Open', sail.token)}><b>${clockTime(sail.at, sail.day)} · ${wholeText(sail.jetty)}</b><small>${
    sail.captain ?? html`Waiting for a captain`
  } ${sampleMark(sail.sample)}</small>${seatLine(sail)}</button><div class="sl-p"><b>${k23M(sail.seat_price)}</b><small>${
    sail.mode === 'private' ? html`each, as it stands` : html`a seat`
  }</small>${action(sail)}</div></li>`;
