/*
 * Draws the page of boats that leave later today or are on call, and keeps its countdowns moving.
 * v44BoatsNow asks the server once for each opening; content sorts both lists and builds the page,
 * and tick then rewrites the time labels from what the document holds. The counter asked and the
 * timer ticking are shared by all openings, so that a newer one ends the work of an older one.
 */
import { stillUntil } from '../../server/link/standstill';
import type { BoatNow, BoatsNow } from './types';
import '../../places/card/row.css';
import './boats-now.css';
import { kmApart } from '../../map/units';
import { unitText } from '../../places/catalogue/buying';
import { itemBySrv } from '../../places/catalogue/find';
import { api, img } from '../../server/requests/api';
import { momentOf, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { loadingLine } from '../../shell/parts/skeleton';
import { S } from '../../shell/state';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { v30View } from '../../shell/views/view-head';
import { seaOn } from '../../town/boats/known-sea';
import { followForecast } from '../../town/conditions/weather';

/** What leaves next today, and which boats can go right now. */

const FAR = 99;

/**
 * Unknown when the phone or the boat has no position. The loose comparison catches null and
 * undefined but lets a coordinate of 0 through.
 */
function away({ lat, lng }: BoatNow): number | undefined {
  if (!S.gps || lat == null || lng == null) return undefined;
  return kmApart([S.gps.lat, S.gps.lng], [lat, lng]);
}

/**
 * Tests for undefined, not for falsy, so a boat right here says "0 m" instead of nothing. 0.056 km
 * reads "56 m".
 */
const distance = (km: number | undefined): string | false =>
  km !== undefined && (km < 1 ? `${Math.round(km * 1000)} m` : `${tenths(km)} km`);

/** How long until a boat leaves. Until the last hour a clock time says it better. */
function countdown(at: string, says: string | Html): string | Html {
  const minutes = Math.round((momentOf(at) - now()) / 60_000);
  if (minutes <= 0) return html`Leaving`;
  if (minutes < 60) return html`in ${minutes} min`;
  // A text with a colon is taken for a clock time and stays. Anything else is worked out: 130
  // minutes become "2 h 10 min".
  return String(says).includes(':') ? says : `${Math.floor(minutes / 60)} h ${minutes % 60} min`;
}

/**
 * The limit fits the rounding in countdown: 59.4 minutes round to 59 and count down, while 59.5
 * would round to 60 and leave the last hour.
 */
const within = (at: string): boolean => momentOf(at) - now() < 59.5 * 60_000;

/**
 * "Now" is not a time element, so tick passes over boats on call.
 */
const when = ({ next, at = '' }: BoatNow): Html =>
  next
    ? html`<time class="bn-t" datetime="${at}">${within(at) ? countdown(at, next) : next}</time>`
    : html`<b class="bn-t good">Now</b>`;

function row(boat: BoatNow): Html {
  const { id, photo, title, provider, area, price, unit } = boat;
  // Only a listing found in the catalogue can be opened, so without one the row is a plain div and
  // no button.
  const item = itemBySrv(id);
  const content = html`${when(boat)}<span class="x-row-p">${
    photo && html`<img src="${smallPhoto(img(photo))}" alt="" loading="lazy" data-lost="remove">`
  }</span><span class="x-row-t"><b>${title}</b><small>${dotted(provider.name, area, distance(away(boat)))}</small><small>${dotted(
    money(price),
    unit && unitText(unit),
  )}</small></span>`;
  return item
    ? html`<button class="x-row" ${tap('v42Open', item.id, townDay())}>${content}<span class="x-row-go" aria-hidden="true">›</span></button>`
    : html`<div class="x-row">${content}</div>`;
}

const list = (boats: BoatNow[], none: Html): Html =>
  boats.length ? html`<div class="x-card">${boats.map(row)}</div>` : html`<p class="mut">${none}</p>`;

function content({ departures, on_call }: BoatsNow): Html {
  // Moments are compared as text, which gives the order of time only while they all share one
  // format and time zone. Sorting a copy leaves the answer as it came for the next drawing.
  const next = departures.toSorted((a, b) => (a.at! < b.at! ? -1 : Number(a.at! > b.at!)));
  // Boats at an unknown distance count as 99 km away. Without a position that holds for all of
  // them, and the stable sort keeps the server's order.
  const near = on_call.toSorted((a, b) => (away(a) ?? FAR) - (away(b) ?? FAR));
  // While boats stand still, neither the hint nor the button offers a boat taxi.
  const goes = !stillUntil('boats');
  const sea = seaOn(townDay());
  return html`${sea && html`<p role="status">${sea}</p>`}<section class="x-group"><h3>Next departures today</h3>${list(
    next,
    html`No more set departures today.`,
  )}</section><section class="x-group"><h3>${S.gps ? html`On call now, nearest first` : html`On call now`}</h3>${list(
    near,
    goes
      ? html`No boat is on call at this hour. A boat taxi may be.`
      : html`No boat is on call at this hour.`,
  )}${!near.length && goes && html`<button class="btn wide" ${tap('openBoat')}>Boat taxi</button>`}</section>`;
}

const EVERY = 15_000;
let ticking: ReturnType<typeof setInterval> | undefined;

/** Keeps the countdowns true for as long as there are any. */
function tick(body: HTMLElement): void {
  // Looked up on each tick, since a redraw for the forecast replaces the labels. With none left
  // the timer stops itself.
  const labels = body.querySelectorAll('time');
  if (!labels.length) clearInterval(ticking);
  // The label's own text goes back in as the fallback: "14:30" stays until the last hour, then
  // turns into "in 59 min" and counts on from the datetime attribute.
  for (const label of labels) draw(label, html`${countdown(label.dateTime, label.textContent)}`);
}

let asked = 0;

/** The page of boats that leave soon or can be called. */
export async function v44BoatsNow(): Promise<void> {
  const body = v30View('k44now', 'Boats now');
  const mine = ++asked;
  // Stops the timer of an earlier opening before the wait; otherwise two would run once the new
  // one is set.
  clearInterval(ticking);
  draw(body, loadingLine());
  const boats = await api<BoatsNow>('GET', 'boats/now').catch(() => undefined);
  // A later opening has taken over while this one waited, so its answer, or its failure, is
  // dropped.
  if (mine !== asked) return;
  // A failed request and an answer without both lists end in the same message, and no timer
  // starts.
  if (!boats?.departures || !boats.on_call)
    return draw(body, empty(html`Can't reach the boats right now.`, false));
  // The forecast may call this long after the opening, so it checks again that the page is still
  // its own.
  const show = (): void => {
    if (mine === asked) draw(body, content(boats));
  };
  // Drawn before the forecast is asked for, so a slow or missing one holds nothing up.
  show();
  followForecast(show);
  ticking = setInterval(tick, EVERY, body);
}
