import './planning.css';
import '../../shell/parts/steps.css';
import { sayOnce } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { empty, peopleText, sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { AIRLINES } from '../../town/boats/timetable';
import type { Arrivals, ComingDay, FlightNote, Traveller } from './types';

/** Who comes and leaves, and what the flights do. */

const late = ({ airline, flight, delay, note }: FlightNote): Html =>
  html`<p class="ck-e"><b>${airline} ${flight}</b>${delay > 0 && html` · ${html`${delay} min late`}`}${note && html`<br>${note}`}</p>`;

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

export const k32TeamArr = (): Promise<void> =>
  openPage<Arrivals>(
    'team/arrivals',
    ({ notes, people }) =>
      html`${sheetHead(html`Arrivals and departures today`)}${notes.map(late)}${
        people.length
          ? html`<div class="x-card">${people.map(traveller)}</div>`
          : empty(html`No trips arriving or leaving today.`, false)
      }`,
  );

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

export const k32TeamComing = (): Promise<void> =>
  openPage<{ days: ComingDay[] }>(
    'team/coming',
    ({ days }) =>
      html`${sheetHead(html`What’s coming`, {
        sub: html`From trips people planned and seats paid. Share it with kitchens, captains and porters.`,
      })}<div class="x-card">${days.map(coming)}</div>`,
  );

// ---- a flight is late ----

const USUAL = '60';
const EXAMPLE: string = 'JM 8150';

export function k32TeamFlight(): void {
  openSheet(
    html`${sheetHead(html`Post a flight note`, {
      sub: html`Everyone whose trip uses this flight hears about it, and can move their boat pickup.`,
    })}<form novalidate ${on('submit', 'k32FlightGo', self)}><label class="field">Day<input type="date" name="day" value="${townDay()}"></label>${choice(
      'airline',
      'Airline',
      [...AIRLINES.map(name => [name, html`${name}`] as const), ['Other', 'Other']],
    )}<div class="two-fields">${field('text', 'flight', 'Flight', {
      placeholder: html`${EXAMPLE}`,
      enter: 'next',
      more: html`maxlength="10" autocapitalize="characters"`,
    })}${field('text', 'delay', 'Minutes late', {
      value: USUAL,
      enter: 'next',
      more: html`type="number" inputmode="numeric" min="0"`,
    })}</div><label class="field">Note<textarea name="note" rows="2" maxlength="200" dir="auto"></textarea></label><button class="btn gold wide">Post</button></form>`,
  );
}

export async function k32FlightGo(form: HTMLFormElement): Promise<void> {
  const one = (name: string): string => typed(form, name);
  if (!one('flight')) return fieldError(form, 'flight', 'Type the number of the flight');
  await sendForm(form, 'flight', async () => {
    const note = { day: one('day'), airline: one('airline'), flight: one('flight'), note: one('note') };
    const sent = await sayOnce<{ told: number }>('team/flights/notes', {
      ...note,
      delay: Number(one('delay')),
    });
    if (!sent) return;
    closeSheetOf(form);
    toast(html`${sent.told} [person|people] told`, 4000);
  });
}
