/*
 * Shows somebody the heritage days they asked for, lets them answer the team's price, and hands
 * the same days to the list of all their trips. What a day shows follows from its price, its
 * answer and its date through the small tests at the top, which the page and the trip list share.
 * After an answer the page is read from the server again instead of being changed in place.
 */
import './own-days.css';
import { type OtherTrip, ownList, tripsMoved } from '../../market/trips/other-trips';
import type { OwnDayTrip } from '../../places/heritage/types';
import { forecastLine } from '../../places/orders/boat-forecast';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { dial, empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { stillOpen } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';

/** The days among the heritage sites that somebody has asked for: the team names a price, and they say yes or no. */

const isAhead = ({ date }: OwnDayTrip): boolean => date >= townDay();
/**
 * A price of 0 means off, while a price that is absent is still to come.
 */
const isOff = ({ price, agreed }: OwnDayTrip): boolean => price === 0 || agreed === false;
const isAsked = (day: OwnDayTrip): boolean => !isOff(day) && !day.agreed && isAhead(day);

/**
 * The order matters: a price of 0 has to be caught as off first, or the last line would take it
 * for one still awaited.
 */
function stateOf(day: OwnDayTrip): Html {
  if (isOff(day)) return label('Off|day');
  if (day.agreed) return html`Agreed`;
  return day.price ? html`Say yes or no to the price` : html`Waiting for the price`;
}

/**
 * Buttons need a price and a day that is neither off nor past. The refusing button passes 0 as the
 * price, which `heritageAnswer` reads as no.
 */
const row = (day: OwnDayTrip): Html => {
  const { id, sites, date, people, price, agreed } = day;
  return html`<li class="x-box"><h3>${sites}</h3><p>${dotted(nice(date), peopleText(people), Boolean(price) && html`<b>${money(price!)}</b>`)}</p><p><b class="${
    agreed && 'good'
  }">${stateOf(day)}</b></p>${day.forecast && html`<p>${forecastLine(day.forecast)}</p>`}${
    Boolean(price) &&
    !isOff(day) &&
    isAhead(day) &&
    html`<div class="x-buttons">${
      !agreed &&
      html`<button class="btn gold" ${tap('heritageAnswer', id, price!, self)}>Yes, we come</button>`
    }<button class="btn" ${tap('heritageAnswer', id, 0, self)}>${agreed ? html`We cannot come` : html`No, thank you`}</button></div>`
  }</li>`;
};

const list = (days: readonly OwnDayTrip[]): Html => {
  // One phone line serves the whole list, taken from the first day that is still on and ahead.
  const phone = days.find(day => !isOff(day) && isAhead(day))?.phone;
  return html`<ul class="he-own">${days.map(row)}</ul>${phone && html`<p>${html`The team knows all about it: ${dial(`+${phone}`)}`}</p>`}`;
};

export async function ownHeritageDays(): Promise<void> {
  if (!needAccount(call('ownHeritageDays'))) return;
  await openPage<{ days: OwnDayTrip[] }>(
    'me/heritage-days',
    ({ days }) =>
      html`${sheetHead(html`My heritage days`)}${days.length ? list(days) : empty(html`None yet.`)}`,
  );
}

/** Says yes to the price that stands there, or no with none. */
export function heritageAnswer(id: number, price: number, button: HTMLButtonElement): unknown {
  // Only a no asks for a second tap; a yes goes straight out.
  if (!price && !sure(button, 'Tap again to cancel')) return;
  return sendOnce(button, async () => {
    try {
      await api('POST', `me/heritage-days/${id}`, price ? { yes: true, price } : { yes: false });
      tripsMoved();
    } finally {
      // Runs after a failure too, so the page shows what the server holds, but only while the
      // button's sheet is still open.
      if (stillOpen(button)) await ownHeritageDays();
    }
  });
}

// ---- among My trips ----

const own = ownList<{ days: OwnDayTrip[] }>('me/heritage-days');

/**
 * Leaves out days that went off or passed without an answer; days still waiting for a price are
 * kept if they are ahead.
 */
export const withHeritageDays = (trips: OtherTrip[]): OtherTrip[] => [
  ...trips,
  ...(own.get()?.days ?? []).filter(day => day.agreed !== undefined || isAsked(day)).map(asTrip),
];

/**
 * Off is tested before the date, so a cancelled day next week goes to tab 2 and not to tab 0.
 */
const asTrip = (day: OwnDayTrip): OtherTrip => ({
  code: `heritage-${day.id}`,
  day: day.date,
  icon: '🕌',
  tab: isOff(day) ? 2 : isAhead(day) ? 0 : 1,
  title: day.sites,
  status: stateOf(day),
  lines: [dotted(peopleText(day.people), Boolean(day.price) && money(day.price!))],
  forecast: day.forecast,
  action: call('ownHeritageDays'),
});
