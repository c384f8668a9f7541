/*
 * Fetches one order's data by its code and lays it out as markup. Both openers pass needAccount
 * the very call that is being made, and give openPage a path with a function that turns the answer
 * into Html. The receipt joins two sources: money, status and title come from the answer, finer
 * booking details from the orders the app already holds. The layout helpers take plain values
 * instead of a whole Receipt, so they also serve what has no such answer behind it.
 */
import './orders.css';
import { sumsOf } from '../../places/orders/gives-back';
import { ordersWith } from '../../places/orders/my-orders';
import { ORDER_TXT } from '../../places/orders/order-words';
import type { WhereTo } from '../../places/orders/where-to';
import { needAccount } from '../../server/account/need-account';
import { img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { SV } from '../../server/state';
import { dayIn, moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { dial, fact, facts, sheetHead } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { Meeting, OrderStatus, PaidOnce, ReceiptSums } from '../types';
import { bookedFor, saidWith } from './order-row';

/** Two sheets about an order that links open: who meets the guest, and the receipt. */

/** How to know them. */
export const whoMeets = ({ name, photo, sign }: NonNullable<Meeting['meeter']>): Html =>
  html`${photo && html`<img class="x-cover" src="${img(photo)}" alt="${name}">`}${
    sign && html`<p>Holding a sign: ${html`<b>${sign}</b>`}</p>`
  }<p class="mut">${photo && html`Only go with the person in this photo.`} ${html`If someone else says they are from your hotel, call the business first.`}</p>`;

/**
 * Ends in xOffline when SV.on is falsy, before an account is asked for. An answer without a meeter
 * is a normal case and gets its own sheet.
 */
export async function v330Meet(code: string): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v330Meet', code))) return;
  // The code is encoded so that a slash or question mark in it cannot change the path.
  await openPage<Meeting>(`orders/${encodeURIComponent(code)}/meeter`, ({ meeter, at, business, share }) =>
    meeter
      ? html`${sheetHead(html`👋 ${meeter.name} meets you`, { sub: at && moment(at) })}${whoMeets(meeter)}${
          business?.phone && html`<p>${dotted(business.name, dial(`+${business.phone}`))}</p>`
        }${
          share &&
          html`<p>Does somebody else arrive? Send them this page: they need no account.</p><button class="btn wide" ${tap('v3Share', share, meeter.name)}>Send it to them</button>`
        }`
      : html`${sheetHead(html`Who meets you`)}<p>The business has not said yet — you get a message when they do.</p>`,
  );
}

/**
 * An absent sum and a sum of 0 differ for most fields: left at 0 still prints its row, left out it
 * prints none. For due_back and fee_back both mean no row.
 */
interface Receipt extends Partial<ReceiptSums> {
  title: string;
  business: string;
  /** Who has booked and paid it. */
  guest?: string;
  date?: string | null;
  time?: string;
  /** The title names a way over the water. */
  way?: true;
  /** None where nothing is counted. */
  qty?: number;
  amount: number;
  /**
   * Still contains due_back, which the receipt subtracts: refunded 1000 with due_back 400 prints
   * 600 as sent back and 400 as going back. With both at 1000 only the second row appears.
   */
  refunded?: number;
  sums_back?: number[];
  due_back?: number;
  /** What of the money that goes back was paid for bringing it. */
  fee_back?: number;
  left?: number;
  cash?: number;
  cash_back?: number;
  in_your_currency?: string;
  /**
   * Read only when paid is absent; even an empty paid list takes its place.
   */
  mpesa?: string | null;
  code: string;
  status: OrderStatus;
  where?: WhereTo;
}

export async function v330Receipt(code: string): Promise<void> {
  if (!needAccount(call('v330Receipt', code))) return;
  await openPage<Receipt>(`me/receipt/${encodeURIComponent(code)}`, receipt);
}

/** A receipt as it is printed, whatever was paid for. */
export const paper = (title: string, business: string, what: Html, ...rows: Parameters<typeof facts>): Html =>
  html`<article class="paper">${sheetHead(html`🧾 Receipt`)}<h3>${title}</h3><p>${business}</p>${what}${facts(
    ...rows,
  )}</article><button class="btn gold wide" ${tap('printPage')}>Print or save as PDF</button>`;

/** When and how it was paid, as the statement of whoever paid shows it, and all that this was for. */
export const paidRows = (payments: readonly PaidOnce[]): Part[] =>
  payments.flatMap(({ day, sum, receipt, card, with: all, delivery }) => [
    fact('Paid', dotted(day && dayIn(day, 'dated'), sum > 0 && money0(sum), card && html`Card`)),
    receipt && fact('M-Pesa', receipt),
    all &&
      fact(
        'Paid together',
        html`${all.map(one => html`${dotted(one.title, money0(one.sum))}<br>`)}${
          delivery && dotted(html`Delivery`, money0(delivery))
        }`,
      ),
  ]);

/**
 * The answer's time is renamed because the known order's time takes that name below and wins over
 * it; the answer's serves only where the order has none.
 */
function receipt({
  title,
  way,
  business,
  guest,
  date,
  time: at,
  qty,
  amount,
  refunded,
  sums_back,
  due_back,
  fee_back,
  left,
  cash,
  cash_back,
  in_your_currency,
  mpesa,
  status,
  code,
  where,
  paid,
  friends,
  gifted,
  points,
  donation,
  no_discount,
  for_rest,
}: Receipt): Html {
  // May be empty. The default {} below then leaves the details undefined, and the receipt is drawn
  // from the answer alone. The facts taken from the order hides the imported function of that name
  // here, so rows must go through paper.
  const known = ordersWith([code]);
  const [{ cat, time = at, flight, people, kids, fish, option, facts, note, custom, counts } = {}] = known;
  // bookedFor gets 1 where nothing is counted, while qty itself stays undefined for the test
  // below.
  const about = {
    cat,
    date_for: date,
    time,
    flight,
    qty: qty ?? 1,
    counts,
    people,
    kids,
    fish,
    option,
    where,
  };
  const booked = bookedFor(about);
  // The count is added only where the booking line would not cover it: 4 people with qty 4 or 1
  // add nothing, 4 people with qty 2 add "× 2". With neither known, people === qty holds and no
  // count is shown.
  const what = html`<p>${
    cat === 'stay' || fish || counts || people === qty || (people && qty === 1) || (cat === 'food' && !people)
      ? booked
      : dotted(booked, qty !== undefined && `× ${qty}`)
  }</p>${saidWith({ facts, note, custom })}`;
  // Boolean() turns a 0 into false, which would otherwise be passed on as the row itself.
  return paper(
    way ? wholeText(title) : title,
    business,
    what,
    guest && fact('Guest', guest),
    fact('Amount', money0(amount)),
    no_discount !== undefined && fact('More without its package', money0(no_discount)),
    for_rest !== undefined && fact('Paid for the rest of its package', money0(for_rest)),
    donation !== undefined && fact('For a good cause', money0(donation)),
    gifted !== undefined && fact('From a gift', money0(gifted)),
    points !== undefined && fact('From points', money0(points)),
    friends !== undefined && fact('Friends have paid', money0(friends)),
    cash !== undefined && fact('Paid in cash', money0(cash)),
    cash_back !== undefined && fact('The business gives back in cash', money0(cash_back)),
    left !== undefined && fact('Left to pay', money0(left)),
    refunded !== undefined &&
      refunded > (due_back ?? 0) &&
      fact('Sent back to you', due_back ? money0(refunded - due_back) : sumsOf({ refunded, sums_back })),
    Boolean(due_back) && fact('Goes back to you', money0(due_back!)),
    Boolean(fee_back) && fact('Of it for the delivery', money0(fee_back!)),
    in_your_currency && fact('In your currency', in_your_currency),
    ...(paid ? paidRows(paid) : [mpesa && fact('M-Pesa', mpesa)]),
    fact('Ref', dotted(code, label(ORDER_TXT[status]))),
  );
}
