/*
 * Shows a boat business the sails that wait for a captain and those it has taken, and lets it take
 * one or give one back. k25Capt draws both lists. Taking goes by k25Take, which opens a form in a
 * second sheet, and k26TakeGo, which sends it; giving back is a single request. Both end in
 * k25Capt again, so the lists come from the server and are not patched here. The business is
 * handed along from the row to each request.
 */
import { ofBusiness, workedOn } from '../../server/account/of-business';
import type { CaptainSails, Sail } from '../sails/types';
import './sails-around.css';
import { forecastLine } from '../../places/orders/boat-forecast';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { fact, facts, notLoaded, sampleMark, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { hasLeft, k23M, k23Nice } from '../sails/days';

/** Boat businesses take the sails that guests have started. */

const read = (of = workedOn()): Promise<CaptainSails> =>
  api<CaptainSails>('GET', ofBusiness(of, 'sails/for/captains'));

/**
 * A shared sail also names the least number of seats it needs and turns good once that is reached;
 * with a minimum of 4, the fourth seat does it. A private one has no such mark.
 */
const held = ({ mode, taken, seats, min }: Sail): Html =>
  mode === 'shared'
    ? html`<small class="${taken >= min && 'good'}">${taken} of ${seats} seats held · needs ${min}</small>`
    : html`<small>${taken} of ${seats} seats held</small>`;

const price = ({ mode, boat_price, seat_price }: Sail): Html =>
  mode === 'private' ? html`${k23M(boat_price)}` : html`${k23M(seat_price)} a seat`;

/**
 * The token on the row lets k25Capt find it and scroll to it. A waiting sail can be taken; one
 * already taken can be given back until it has left.
 */
const row = (of: string, sail: Sail, waits: boolean): Html =>
  html`<li class="x-box so" data-token="${sail.token}"><div><b>${wholeText(sail.title)} · ${sail.at} ${sampleMark(sail.sample)}</b><small>${k23Nice(sail.day)} · ${wholeText(sail.jetty)} · ${
    sail.mode === 'private' ? html`private` : html`shared`
  }</small>${held(sail)}<small>${price(sail)}</small>${sail.stays_in && html`<small>${forecastLine({ day: sail.day, why: sail.stays_in })}</small>`}</div>${
    waits
      ? html`<button class="btn" ${tap('k25Take', of, sail.token)}>Take it</button>`
      : !hasLeft(sail) &&
        html`<button class="btn" ${tap('giveSailBack', of, sail.token)}>I can’t sail it</button>`
  }</li>`;

const rows = (of: string, sails: Sail[], waits: boolean, none: Html): Html =>
  sails.length
    ? html`<ul class="so-l">${sails.map(sail => row(of, sail, waits))}</ul>`
    : html`<p class="sl-none">${none}</p>`;

/**
 * The second list appears only when the answer names a business.
 */
const lists = ({ open, business, slug = '', mine }: CaptainSails): Html =>
  html`<h3>Waiting for a captain</h3>${rows(slug, open, true, html`None right now.`)}${
    business !== undefined &&
    html`<h3>${business}: my sails</h3>${rows(slug, mine, false, html`You have taken none yet.`)}`
  }`;

/** Opens them, at the one that was asked for. */
export async function k25Capt(token = ''): Promise<void> {
  // An open list is kept while it is read again, so after taking or giving back the grey lines do
  // not flash up and no second sheet is opened.
  if (!isOpen('sheet') || !$('k25c'))
    openSheet(
      html`${sheetHead(html`Sails to take`, {
        sub: html`Sails that guests started and no captain has taken. Take one only if you will sail it, with a seat and a life jacket for everyone on it.`,
      })}<div id="k25c">${greyLines()}</div>`,
    );
  try {
    draw($('k25c'), lists(await read()));
    // Escaped, because the token becomes part of a selector. If no row carries it, as when the
    // sail has been taken meanwhile, nothing scrolls.
    $('k25c')
      ?.querySelector(`[data-token="${CSS.escape(token)}"]`)
      ?.scrollIntoView({ block: 'center' });
  } catch (error) {
    draw($('k25c'), notLoaded(error));
  }
}

/** The captain cannot sail after all. */
export async function giveSailBack(of: string, token: string): Promise<void> {
  try {
    await api('POST', ofBusiness(of, `sails/${token}/giveback`));
    toast(html`Given back. The guests are told.`);
    // k25Capt deals with its own failures, so the catch below reports a failed return and not a
    // failed redraw.
    await k25Capt();
  } catch (error) {
    tell(error);
  }
}

// ---- taking one ----

/** What the guests pay, when that stands already. */
function fixed({ mode, boat_price, seat_price, paid_seats: paid = 0 }: Sail): Html | undefined {
  // The private price comes first, whether or not anyone has paid. A shared price is fixed from
  // the first paid seat on. Undefined means that the captain may choose, and k25Take relies on
  // that twice: for the price field and for telling k26TakeGo to read it.
  if (mode === 'private')
    return html`${facts(fact('Whole boat', k23M(boat_price)))}<p class="mut">A private sail is taken at the price the guest saw.</p>`;
  if (!paid) return undefined;
  return html`${facts(fact('Seat price', k23M(seat_price)))}<p class="mut">${paid} [seat is|seats are] already paid at this price, so the price stays.</p>`;
}

/**
 * The field starts with the present seat price, so leaving it untouched keeps that price.
 */
const ownPrice = ({ seat_price }: Sail): Html =>
  html`${field('price', 'price', 'My price for a seat (KES)', { value: String(seat_price) })}<p class="mut">Nobody has paid yet, so you may set your own price. Guests see it before they book.</p>`;

export async function k25Take(of: string, token: string): Promise<void> {
  const still = staying();
  // Read again at the tap, since another captain may have taken the sail after the list was drawn.
  const all = await read(of).catch(tell);
  if (!all || !still()) return;
  const sail = all.open.find(one => one.token === token);
  if (!sail) return toast(html`This sail is no longer waiting`);
  const { title, day, at, jetty } = sail;
  const set = fixed(sail);
  openSheet(
    html`${sheetHead(html`Take this sail`, {
      sub: html`${wholeText(title)} · ${k23Nice(day)} · ${at} · ${wholeText(jetty)}`,
    })}<form class="sl-take" ${on(
      'submit',
      'k26TakeGo',
      of,
      token,
      !set,
      self,
    )}>${set ?? ownPrice(sail)}<button class="btn gold wide">I will sail it</button><p class="mut">Take it only if you will sail it, with a seat and a life jacket for everyone on it.</p></form>`,
    'sheet2',
  );
}

/**
 * The lowest price for a seat that a captain may set, in shillings.
 */
const LEAST = 300;

export async function k26TakeGo(
  of: string,
  token: string,
  asks: boolean,
  form: HTMLFormElement,
): Promise<void> {
  const seat_price = asks ? Number(typed(form, 'price')) : undefined;
  // Written as "not at least" because text that is no number becomes NaN, and NaN < 300 would be
  // false and let it through. So 299, an empty field and "abc" are refused, and 300 passes. With a
  // fixed price the value is undefined and the check is skipped.
  if (seat_price !== undefined && !(seat_price >= LEAST))
    return toast(html`Write your seat price in shillings`);
  try {
    // A fixed price is not sent along. Without an answer from oneTap the form stays open and
    // nothing is announced.
    if (!(await oneTap<object>(ofBusiness(of, `sails/${token}/take`), asks ? { seat_price } : {}))) return;
    toast(html`It is yours. The guests are told a captain has taken it.`);
    closeSheet('sheet2');
    await k25Capt();
  } catch (error) {
    tell(error);
  }
}
