/*
 * Opens the page on which guests have paid things brought to them, and keeps its list of
 * deliveries up to date. v316Bring reads orders, rides, deliveries and seats together, stores the
 * booked places in BRING, draws the page and then lets bringTo fill in the first place, which also
 * starts the first quote. From there the form's events lead to the pricing and sending code, which
 * draw into the boxes laid out here by their ids. After a request or a confirmed arrival,
 * bringAgain reads everything again and redraws the two lists.
 */
import type { BoatRide } from '../../boats/taxi/types';
import { isAwaited } from '../../town/boats/ride-states';
import type { Drop, MyDelivery } from './types';
import './bring.css';
import { myOrders, readOrders } from '../../places/orders/my-orders';
import { whoComes } from '../../places/orders/somebody-else';
import { canBeBrought } from '../../places/orders/states';
import { needAccount } from '../../server/account/need-account';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { townTime } from '../../shell/calendar/dates';
import { now, wait } from '../../shell/clock';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { field } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import type { Order } from '../types';
import { BRING, bringButton, bringTo, forgetPrice } from './bring-price';
import { callTo } from './call-to';
import { bookedPlaces, readSeats, sailPlaces, soonest } from './delivery';
import { V337_VIL } from './drop';
import { WHERE } from './packing';
import { v344Rounds } from './rounds';

/** Have it brought to you: what is paid already comes with one's own boat or with the town's carriers. */

const PLACES: [kind: Drop['kind'], name: Word][] = [
  ['house', 'My house'],
  ['room', 'My room'],
  ['boat', 'My boat'],
  ['jetty', 'A jetty'],
  ['here', 'Where I am now'],
];

/** It is there or should be, whoever has forgotten to say that it left. */
const mayBeThere = (status: MyDelivery['status'], when: string): boolean =>
  status === 'on_the_way' || (status === 'packing' && when <= townTime(now()));

/**
 * A status without words of its own in WHERE is shown as it came. The button for the arrival
 * appears on the way, or while packing once the wanted hour has passed, because nobody may have
 * reported the departure.
 */
const delivery = ({ code, status, by, when_at, drop_code, items, carrier, cash }: MyDelivery): Html =>
  html`<li><p>${dotted(html`<b>${code}</b>`, label(WHERE[status] ?? status), by && serverText(by))}</p><small>${html`Your code when it arrives: ${html`<b>${drop_code}</b>`}`}</small>${
    Boolean(cash) && html`<small><b>${html`Have ${money0(cash!)} ready for the carrier`}</b></small>`
  }<small>${dotted(...items.map(({ title, picked }) => `${picked ? '✓' : '…'} ${title}`))}</small>${
    mayBeThere(status, when_at) &&
    html`<div class="x-buttons">${callTo(carrier)}<button class="btn" ${tap('bringGot', code, self)}>I have it</button></div>`
  }</li>`;

const underWay = (all: MyDelivery[]): Html =>
  html`${all.filter(({ status }) => status !== 'delivered').map(delivery)}`;

const things = (orders: Order[], ticked = ''): Html =>
  orders.length
    ? html`${orders.map(
        ({ code, item, qty }) =>
          html`<label class="check"><input type="checkbox" class="v316o" name="orders" value="${code}" ${code === ticked && 'checked'}>${
            qty > 1 && `${qty} × `
          }${item.title || code}</label>`,
      )}`
    : html`<p class="mut">No paid orders yet.</p>`;

/**
 * Stands apart with its own id so that bringAgain can renew the ticks without touching the place,
 * the hour or the price.
 */
const asked = (orders: Order[], ticked?: string): Html =>
  html`<fieldset id="v316os" class="${!orders.length && 'br-none'}"><legend>What should be brought?</legend>${things(orders, ticked)}</fieldset>`;

/**
 * `more` goes into the select's tag as attributes, such as an event handler.
 */
const choice = (id: string, name: string, title: Word, options: Html[], more?: Html): Html =>
  html`<label class="field">${label(title)}<select id="${id}" name="${name}" ${more}>${options}</select></label>`;

const option = (value: string, text: Html | string): Html => html`<option value="${value}">${text}</option>`;

/**
 * A change in any field bubbles to the form and asks for the price, while the kind has a handler
 * of its own that fills fields first. Rides stand before the team, so with an awaited ride that
 * boat is chosen at the start and no price is asked for.
 */
const form = (orders: Order[], rides: BoatRide[], ticked?: string): Html =>
  html`<form id="v316f" novalidate ${on('submit', 'v316BringGo', self)} ${on('change', 'v333Quote')}>${asked(orders, ticked)}${choice(
    'v316h',
    'by',
    'Who brings it',
    [
      ...rides.map(({ code }) => option(`ride:${code}`, html`My boat ${code}`)),
      option('team', html`The Marhalo Zandrel delivery team`),
    ],
  )}${choice(
    'v316k',
    'kind',
    'Bring it to',
    PLACES.map(([kind, name]) => option(kind, label(name))),
    on('change', 'bringTo', self),
  )}${choice('v333a', 'area', 'The village', [
    option('', html`Which village?`),
    ...V337_VIL.map(name => option(name, name)),
  ])}<label class="field">When<input type="datetime-local" id="v333t" name="when"></label>${field(
    'text',
    'place',
    'The place',
    { placeholder: html`House S123, room 4, Shela jetty…`, more: html`id="v316w" maxlength="150"` },
  )}${whoComes('Who receives it?')}<div id="v333q" class="x-aside v333q" role="status"></div><button class="btn gold wide" id="v316b">${bringButton()}</button><p id="v316bo" class="mut" role="status"></p></form>`;

/** Reads what is true now: money may have come a moment ago. */
const fresh = <T>(path: string, none: T): Promise<T> =>
  api<T>('GET', path, undefined, inTime()).catch(() => none);

const read = async () => {
  // The four are read at the same time. Rides and deliveries that can't be read count as empty, so
  // a failure there doesn't keep the page from opening.
  const [orders, boats, deliveries, seats] = await Promise.all([
    // What is not known is not told as nothing.
    readOrders().catch(error => {
      // Orders read earlier will do in place of new ones. If there are none the error goes on to
      // the caller, so nobody is told that they have paid for nothing.
      const seen = myOrders();
      if (!seen) throw error;
      return seen;
    }),
    fresh<{ rides: BoatRide[] }>('boats/my', { rides: [] }),
    fresh<MyDelivery[]>('me/deliveries', []),
    readSeats(),
  ]);
  return { orders, rides: boats.rides.filter(isAwaited), deliveries, seats };
};

/** Has what was paid brought to where the person is; an order that was `ticked` before, with what else they add. */
export async function v316Bring(ticked?: string): Promise<void> {
  if (!needAccount(call('v316Bring', ticked))) return;
  // Comes before the page is drawn, because the button in the new form takes its words from this
  // state.
  forgetPrice();
  void v344Rounds();
  await openPage(read, ({ orders, rides, deliveries, seats }) => {
    // The order matters: bringTo takes the first place that fits the kind, so the soonest has to
    // stand first. The list must also be there before bringTo runs below.
    BRING.places = [...bookedPlaces(orders), ...sailPlaces(seats)].sort(soonest);
    const paid = orders.filter(canBeBrought);
    return html`${sheetHead(html`Have it brought to you`, {
      sub: html`Things you paid for are carried by your boat or by the trained Marhalo Zandrel delivery team. The price is what it takes to get there: on foot, or by boat, with the tide at that hour.`,
    })}<ul id="v316l" class="br-l">${underWay(deliveries)}</ul>${
      SV.on
        ? paid.length
          ? form(paid, rides, ticked)
          : things(paid)
        : html`<p class="mut">No connection — this needs the internet. Try again when you have signal.</p>`
    }`;
  });
  // The select is missing when there is no connection or nothing is paid. Otherwise its first
  // entry, the house, is handled as if the guest had just chosen it.
  const kind = $<HTMLSelectElement>('v316k');
  if (kind) bringTo(kind);
}

/** It has arrived, whoever has forgotten to say so. */
export async function bringGot(code: string, button: HTMLButtonElement): Promise<void> {
  // The lists are read again only if the confirmation went through.
  if (await sendOnce(button, () => api('POST', `deliveries/${code}/got`))) await bringAgain();
}

/**
 * Milliseconds between two looks; with twenty looks that makes about a minute, plus the time the
 * reading takes.
 */
const EVERY = 3000;
const LOOKS = 20;

/** After something was asked for: it stands among the deliveries, and can't be asked for again. */
export async function bringAgain(): Promise<void> {
  for (let look = 0; look < LOOKS; look++) {
    const { orders, deliveries } = await read();
    // Checked after each reading, as the page may have been closed in the meantime.
    if (!$('v316l')) return;
    draw($('v316l'), underWay(deliveries));
    // `asked` returns the fieldset itself and not just its inside, which is why this is not a
    // plain draw like the line above.
    redraw($('v316os'), asked(orders.filter(canBeBrought)));
    // Waiting for a payment is the one state worth another look; without it the first round is
    // also the last.
    if (!deliveries.some(({ status }) => status === 'awaiting_payment')) return;
    await wait(EVERY);
  }
}
