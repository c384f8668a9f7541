/*
 * Opens the page of a booking for somebody who holds only its key, and fills it from the reply to
 * the booked request. A cancelled booking shows just a notice and whom to ask; any other shows who
 * booked it, a tag with its state, and what ahead adds for getting there or receiving it. The
 * bookedP id ties the drawn page to whileShown, which is given pageAgain to run, so the two names
 * have to match.
 */
import './orders.css';
import type { LinkedOrder } from '../../places/orders/by-link';
import { inPlaceOfState, ORDER_TXT } from '../../places/orders/order-words';
import { reach } from '../../places/orders/reach';
import { isHad, isOff, isSure, stateOf, unpaid } from '../../places/orders/states';
import { openPage, pageAgain } from '../../server/requests/open-page';
import { moment } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { fact, facts, sheetHead, tag } from '../../shell/parts/parts';
import { whileShown } from '../../shell/sheets/while-shown';
import { money0 } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { unsureFor } from '../split/unsure';
import { meetingPoint } from '../trips/meeting-point';
import { bookedFor } from './order-row';
import { whoMeets } from './receipts';

/** A booking for whoever has only its link: a friend has made it, and they come along, arrive, or take it at the door. */
export async function openBooked(key: string): Promise<void> {
  await openPage<LinkedOrder>(
    `booked/${encodeURIComponent(key)}`,
    order => html`<div id="bookedP">${page(order)}</div>`,
  );
  whileShown('bookedP', pageAgain);
}

/**
 * The order of the tests matters: an unpaid booking reads as waiting for payment whatever
 * inPlaceOfState would say, and Booked is left for one that is sure and not yet had.
 */
const stands = (order: LinkedOrder): Word =>
  unpaid(order)
    ? 'Waiting for payment'
    : (inPlaceOfState(order) ?? (isHad(order) || !isSure(order) ? ORDER_TXT[stateOf(order)] : 'Booked'));

function page(order: LinkedOrder): Html {
  const { item, by, whom } = order;
  const head = sheetHead(item.title, { sub: bookedFor(order) });
  const whose = whom ? html`Booked by ${by} for ${whom}` : html`Booked by ${by}`;
  return isOff(order)
    ? html`${head}<p class="ck-e" role="status"><b>${html`This booking was cancelled.`}</b> ${html`Nobody expects you: ask ${by} what comes instead.`}</p>`
    : html`${head}<p>${whose} ${tag(label(stands(order)), order.unsure || unpaid(order) ? '' : 'good')}</p>${ahead(order)}`;
}

/** What they need to be there, or to take it. */
function ahead(order: LinkedOrder): Html | false {
  const { item, provider, handover, cash, meeter, at, delivers, stage, unsure, by } = order;
  if (isHad(order)) return false;
  // What is delivered or has a stage gets no meeting point, so the Where fact is left out and
  // reach receives no spot to go with the message.
  const place = delivers || stage ? undefined : meetingPoint(order);
  return html`${unsure && html`<p class="ck-e" role="status">${unsureFor(by, unsure)}</p>`}${
    meeter &&
    html`<section><h3>${html`👋 ${meeter.name} meets you`}</h3><p>${at && moment(at)}</p>${whoMeets(meeter)}</section>`
  }${facts(
    place && fact('Where', wholeText(place.name)),
    handover && fact('Your hand-over code', html`<b>${handover.code}</b>`),
  )}${cash && html`<p>${html`Have ${money0(cash)} ready for the carrier`}</p>`}<div class="x-stack">${reach(provider, `Hello, about ${item.title}, which ${by} has booked`, place?.spot && { spot: place.spot, name: item.title })}</div>`;
}
