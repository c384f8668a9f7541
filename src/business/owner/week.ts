/*
 * Draws the week of a business: its marks, figures, busiest weekdays, most booked listings and a
 * grid of tools. v3Week fetches one answer, and page hands parts of it to marks, numbers and
 * busyDays, which only turn data into markup. The tools are opened by name through call, so this
 * module imports none of them, and the heads of those that use toolHead lead back here.
 */
import { starText } from '../../places/card/stars';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { shopMay } from '../../server/account/rights';
import { weekCell } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { kq } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { figure, figures } from '../../shell/parts/figures';
import { empty, sheetHead, tag, tags } from '../../shell/parts/parts';
import { xTile } from '../../shell/parts/tiles';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { notOnSale } from '../first-listing';
import { ownerTool } from './tool';
import type { BusinessWeek } from './types';

/** A business's week at a glance, and its tools. */

/** How the week of a business went. */
export const v3Week = (of = workedOn()): Promise<void> | void =>
  ownerTool<BusinessWeek>(call('v3Week'), ofBusiness(of, 'provider/week'), week => page(of, week));

/**
 * With nothing booked, the empty note also gets what notOnSale returns for this business.
 */
const page = (of: string, week: BusinessWeek): Html =>
  html`<div id="bwWeek">${sheetHead(html`📊 Your week`, { sub: whichBusiness(of) })}${marks(week)}${figures(...numbers(week))}<h3 class="bw-h">Busiest days (last 4 months)</h3>${busyDays(week.busy_days)}<h3 class="bw-h">Most booked</h3>${
    week.top.length
      ? html`<ul class="bt-l">${week.top.map(
          ({ title, n, s }) => html`<li><b>${title}</b><span>${n} · ${money0(s)}</span></li>`,
        )}</ul>`
      : empty(html`No bookings yet.`, notOnSale(of))
  }<h3 class="bw-h">Tools</h3><div class="qk-grid">${TOOLS(of).map(toolTile)}</div></div>`;

/**
 * The free tier gets no mark, and a tier without an end shows its name alone.
 */
const marks = ({ checked, tier: { tier, until } }: BusinessWeek): Html =>
  tags(
    checked && tag(html`✓ Checked by Marhalo Zandrel`, 'good'),
    tier !== 'free' &&
      tag(until ? html`${serverText(tier)} until ${byWhen(until)}` : html`${serverText(tier)}`, 'gold'),
  );

/** How it went against last week; nothing is compared with nothing. */
const against = (now: number, before: number, shown: string | number = before): Html | false =>
  before > 0 &&
  html`<i class="${now >= before ? 'up' : 'down'}" aria-hidden="true">${now >= before ? '▲' : '▼'}</i> ${html`last week ${shown}`}`;

/**
 * Builds the figures in the order in which they are shown: six with a ledger, five without, since
 * the balance is left out where the server sends none.
 */
function numbers({
  week,
  last_week,
  waiting,
  ledger,
  held,
  reviews_30d,
  promo_clicks,
}: BusinessWeek): Html[] {
  const { n, avg } = reviews_30d;
  // Money is compared as raw numbers and only shown through money0. With 12 bookings after 8 the
  // arrow points up, equal weeks also count as up, and a last week of 0 gives no comparison. A
  // balance below zero is shown as 0, and the note on held money appears only above 0.
  return [
    figure('Bookings this week', week.bookings, against(week.bookings, last_week.bookings)),
    figure(
      'Earned this week',
      money0(week.earned),
      against(week.earned, last_week.earned, money0(last_week.earned)),
    ),
    figure('To answer', waiting, html`requests and new bookings`),
    ...(ledger
      ? [
          figure(
            'Balance to pay you',
            money0(Math.max(0, ledger.balance)),
            held !== undefined && held > 0 && html`${money0(held)} of it is still ahead or being checked`,
          ),
        ]
      : []),
    figure('Reviews (30 days)', n, avg !== undefined && starText(avg)),
    figure('Promo taps', promo_clicks),
  ];
}

function busyDays(counts: readonly number[]): Html {
  // The 1 keeps the division below from being by zero: a business without bookings gets bars of 0
  // instead of NaN.
  const most = Math.max(1, ...counts);
  // Each bar is a share of the busiest day, rounded to two places. With counts of 2, 0 and 6 the
  // shares are 0.33, 0 and 1. The position in the list is the weekday, so the counts must not be
  // sorted or filtered before this.
  return html`<ol class="bw-d">${counts.map(
    (count, at) =>
      html`<li><b>${count}</b><i style="--of:${Math.round((100 * count) / most) / 100}"></i><span>${weekCell(at)}</span></li>`,
  )}</ol>`;
}

/**
 * A function, not a constant, because the rights and the business are looked up anew at each
 * drawing. Without the 'own' right, Staff and Referrals turn into false. An undefined argument
 * holds the place before of, and in v5Today it lets the default day, today, take effect.
 */
const TOOLS = (of: string): (false | [icon: string, name: Word, action: Action])[] => [
  ['calendar', 'Days open', call('v7Days', undefined, of)],
  ['coin', 'Prices & deals', call('v3Prices', undefined, of)],
  shopMay('own') && ['people', 'Staff', call('v3Staff', of)],
  ['brief', 'Jobs', call('v3MyJobs', of)],
  ['star', 'Grow', call('v3Tiers', of)],
  ['horn', 'Book a promo', call('v3Promo', of)],
  ['fish', 'Fish landed', call('v3Landed', of)],
  ['doc', 'Today', call('v5Today', undefined, of)],
  ['globe', 'Booking link', call('v5Link', of)],
  shopMay('own') && ['hands', 'Referrals', call('v5Refs', of)],
  ['refresh', 'Cancellation', call('v5Pol', of)],
  ['siwa', 'Season planner', call('v5Season', of)],
];

/**
 * Passes false on for a tool that is withheld, so it gets no tile.
 */
const toolTile = (one: ReturnType<typeof TOOLS>[number]): Html | false =>
  one && xTile(kq(one[0], one[0]), one[1], tap(one[2]));
