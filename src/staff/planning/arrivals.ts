/*
 * Builds two pages for the team that just show what the server answers: who arrives and leaves
 * today, and how many people are expected on which day. Both go through openPage with an address
 * and a function that turns the answer into markup, one row for each traveller or day. Notes about
 * flights stand above today's travellers.
 */
import './planning.css';
import '../../shell/parts/steps.css';
import { openPage } from '../../server/requests/open-page';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import type { Arrivals, ComingDay, FlightNote, Traveller } from './types';

/** Who comes and leaves. */

export const late = ({ airline, flight, delay, note }: FlightNote, more?: Html): Html =>
  html`<p class="ck-e"><b>${airline} ${flight}</b>${delay > 0 && html` · ${html`${delay} min late`}`}${note && html`<br>${note}`}${more}</p>`;

/**
 * `in` decides both the icon and the wording. Missing flight details are filtered out before
 * joining, so an airline “X” without a flight number at 10:20 reads “X 10:20”, with a single
 * space. An unknown area shows as a question mark.
 */
const traveller = ({ name, people, in: arrives, area, airline, flight, time, boat }: Traveller): Html =>
  xTold(
    ki(arrives ? 'plane' : 'walk'),
    html`${name} · ${peopleText(people)}`,
    dotted(
      arrives ? html`Arriving` : label('Leaving|person'),
      area || '?',
      [airline, flight, time].filter(Boolean).join(' '),
      boat ? html`boat booked` : html`<span class="twe-no">no boat yet</span>`,
    ),
  );

/** Who arrives and leaves today. */
export const k32TeamArr = (): Promise<void> =>
  openPage<Arrivals>(
    'team/arrivals',
    ({ notes, people }) =>
      html`${sheetHead(html`Arrivals and departures today`)}${notes.map(one => late(one))}${
        people.length
          ? html`<div class="x-card">${people.map(traveller)}</div>`
          : empty(html`No trips arriving or leaving today.`, false)
      }`,
  );

/**
 * The areas become one text, such as “Shela 4, Town 2”; with no areas it is empty.
 */
const coming = ({ day, arrive, staying, seats, areas }: ComingDay): Html =>
  xTold(
    ki('calendar'),
    nice(day),
    dotted(
      html`${arrive} arriving`,
      html`${staying} staying`,
      html`${seats} sail [seat|seats] paid`,
      areas.map(({ area, n }) => `${area} ${n}`).join(', '),
    ),
  );

/** How many people come on which day, and what for. */
export const k32TeamComing = (): Promise<void> =>
  openPage<{ days: ComingDay[] }>(
    'team/coming',
    ({ days }) =>
      html`${sheetHead(html`What’s coming`, {
        sub: html`From trips people planned and seats paid. Share it with kitchens, captains and porters.`,
      })}<div class="x-card">${days.map(coming)}</div>`,
  );
