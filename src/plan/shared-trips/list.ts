/*
 * Lists the shared trips as cards in a sheet, each leading to the page of its trip by token.
 * v336List fetches the rows and draws them, unless the person has moved on before the answer came.
 * The small texts and the photo are exported because the trip page words and draws them the same
 * way.
 */
import '../group-trips/group-trips.css';
import './shared-trips.css';
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { staying } from '../../shell/views/staying';
import type { SharedTripRow } from './types';

/** Trips that several businesses have made cheaper together. */

export const daysText = (days: number): Html => html`${days} [day|days]`;
/**
 * The brackets hold the singular and the plural form, chosen by the number before them.
 */
export const placesText = (left: number): Html => html`${left} [place|places] left`;

const providersText = (count: number): Html => html`${count} local [provider|providers]`;

/**
 * The boat sign is drawn in any case, so a trip with an empty path still has a picture. A saving
 * of 0 leaves the badge out, which the trip page uses by passing 0.
 */
export const photo = (path: string, save: number): Html =>
  html`<span class="gt-pic"><i aria-hidden="true">⛵</i>${
    path !== '' && html`<img src="${img(path)}" alt="" loading="lazy" data-lost="remove">`
  }${save > 0 && html`<em>Save ${save}%</em>`}</span>`;

/**
 * The whole card is one button, so nothing inside it may be a button or a link of its own.
 */
const card = (trip: SharedTripRow): Html =>
  html`<button class="shr-c" ${tap('v336Open', trip.token)}>${photo(trip.photo, trip.save_pct)}<span class="gt-t"><b>${trip.title}</b><small>${daysText(
    trip.days,
  )} · ${nice(trip.start)} · ${providersText(trip.providers)} · ${placesText(trip.left)}</small><span><s>${money(
    trip.normal,
  )}</s> <b>${html`${money(trip.price)} a person`}</b></span></span></button>`;

/** The shared trips that somebody can join. */
export async function v336List(): Promise<void> {
  const still = staying();
  try {
    const trips = await api<SharedTripRow[]>('GET', 'shared-trips');
    if (!still()) return;
    // Both buttons at the foot stand outside the choice between cards and notice, so they are
    // there with no trip open, too.
    openSheet(
      html`${sheetHead(html`Shared trips`, {
        sub: html`Trips put together by Marhalo Zandrel with local providers who have each agreed a partner price. You travel with others, pay less, and everyone on the trip is someone from Zandrel.`,
      })}${
        trips.length
          ? html`<div class="shr-l">${trips.map(card)}</div>`
          : empty(html`No shared trip is open right now. Ask the team to plan one for your group.`, false)
      }<div class="x-stack"><button class="btn" ${tap(
        'v336Giving',
      )}>Where part of your money goes ›</button><button class="btn" ${tap(
        'v335Trip',
      )}>Plan a heritage day trip for my group ›</button></div>`,
    );
  } catch (error) {
    tell(error);
  }
}
