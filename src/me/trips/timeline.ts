/*
 * Shows a trip as a list of events in a sheet and keeps it fresh while it is open. `v317Timeline`
 * opens it and starts `lookLater`, which asks the server again a minute later, redraws the list
 * and sets the next timer itself. The chain ends when the sheet or its `v317` box is gone.
 */
import './timeline.css';
import { forecastLine } from '../../places/orders/boat-forecast';
import { stepTitle } from '../../places/orders/step-title';
import { tellFriends } from '../../places/sharing/share';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { dayMonth } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { isOpen } from '../../shell/sheets/sheets';
import { k29T, serverText } from '../../shell/text/words';
import type { Timeline, TimelineEvent } from './types';

/** A trip as one line: flights, boats, bookings and deliveries with how they stand now. */

const ICONS: Record<string, string> = { flight: 'plane', boat: 'boat', booking: 'check', delivery: 'box' };

/**
 * Only an explicit false hides the hour; when `time_known` is absent, the characters 11 to 16 of
 * `at` are shown, such as "09:30".
 */
const when = ({ at, time_known }: TimelineEvent): string => {
  const day = dayMonth(at);
  return time_known === false ? day : `${day} · ${at.slice(11, 16)}`;
};

/**
 * An unlisted kind gets the check icon. An `eta_min` of 0 counts as none and adds no text.
 */
const event = (one: TimelineEvent): Html =>
  html`<li><span class="tl-i">${ki(ICONS[one.kind] ?? 'check')}</span><div><small>${when(one)}</small><b>${stepTitle(one)}</b><p class="mut">${dotted(
    one.who ?? '',
    html`<strong>${serverText(one.status)}</strong>`,
    Boolean(one.eta_min) && html`about ${one.eta_min} min`,
    Boolean(one.drop_code) && html`your code ${html`<strong>${one.drop_code}</strong>`}`,
  )}</p>${one.forecast && html`<p class="mut">${forecastLine(one.forecast)}</p>`}</div></li>`;

/**
 * The `v317` box is there for an empty trip too, so that `lookLater` still finds it and can fill
 * it.
 */
const lines = ({ events = [] }: Timeline): Html =>
  html`<div id="v317">${
    events.length
      ? html`<ol class="tl">${events.map(event)}</ol>`
      : empty(html`Bookings, boats, deliveries and your flight show here in order.`)
  }</div>`;

/**
 * The buttons stand outside the `v317` box, so the refresh each minute leaves them alone.
 */
const sheet = (trip: Timeline): Html =>
  html`${sheetHead(html`Your trip, step by step`)}${lines(trip)}<div class="x-two"><button class="btn" ${tap(
    'v317Share',
    self,
  )}>Share my day</button><button class="btn" ${tap(call('closeSheet'), call('v316Bring'))}>Have it brought to you</button></div>`;

const AGAIN = 60_000;
let looking: ReturnType<typeof setTimeout> | undefined;

export async function v317Timeline(): Promise<void> {
  if (!needAccount(call('v317Timeline'))) return;
  await openPage<Timeline>('me/timeline', sheet);
  lookLater();
}

/** As long as somebody looks at it, it is as it is now. */
function lookLater(): void {
  // Opening the sheet again would otherwise leave two chains of timers running side by side.
  clearTimeout(looking);
  looking = setTimeout(async () => {
    const seen = (): boolean => isOpen('sheet') && $('v317') !== null;
    if (!seen()) return;
    // A failed request gives undefined: the list stays as it was and the next try comes a minute
    // later.
    const trip = await api<Timeline>('GET', 'me/timeline').catch(() => undefined);
    // Asked a second time because the sheet may have been closed while the request was under way.
    if (!seen()) return;
    if (trip) redraw($('v317'), lines(trip));
    // Set only after the answer, so a slow request is not overtaken by the next one.
    lookLater();
  }, AGAIN);
}

/** Passes on a link with which others follow the day; they need no account. */
export async function v317Share(button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    const { url } = await api<{ url: string }>('POST', 'me/day-share', {});
    await tellFriends(`${k29T('Follow my day in Zandrel:')} ${url}`);
  });
}
