/*
 * Draws and saves the team's form for the airlines. Opening it fetches the list, keeps that answer
 * in `known` and draws a fieldset per airline plus a blank one for an addition. Saving reads the
 * fieldsets back into rows keyed by airline name, with the guests' switch under a key of its own,
 * and hands them to saveRows together with `known`, so the form has to be opened before it can be
 * saved. After a save the cached list of the airport pages is dropped and the sheet closes.
 */
import './airlines.css';
import { type Name, type Rows, saveRows } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { forgetAirlines } from './airlines';
import type { Airline, Airlines } from './types';

/** The team keeps the list of airlines, and decides when guests see it. */

const WEB = 'https://';

/**
 * The order of the four inputs is a contract with airlineIn, which reads them by position. The
 * name as it was and the logo have no input, so they travel in data attributes.
 */
const row = ({ name, about, to, web, logo }: Partial<Airline>): Html =>
  html`<fieldset class="x-box" data-was="${name}" data-logo="${logo}"><legend>${name || html`One more airline`}</legend>${field(
    'text',
    'name',
    'Airline name',
    { value: name, enter: 'next', more: html`maxlength="60"` },
  )}${field('text', 'about', 'One line about it', {
    value: about,
    enter: 'next',
    more: html`maxlength="160"`,
  })}${field('text', 'to', 'Where it flies, with commas', {
    value: to?.join(', '),
    enter: 'next',
    more: html`maxlength="300"`,
  })}${field('text', 'web', 'Website', {
    value: web,
    more: html`type="url" inputmode="url" maxlength="200" placeholder="${WEB}"`,
  })}</fieldset>`;

/** The list that is being changed. */
let known: Airlines;

/** The team's form for the airlines and their routes. */
export const k30AirTeam = (): Promise<void> =>
  openPage<Airlines>('airlines', answer => {
    known = answer;
    const { airlines, public: open, checked } = answer;
    return html`${sheetHead(html`Airlines at Manda`, {
      sub: html`Routes change by season. Check with the airline or a travel agent, then switch on “Show to guests”. Logos only once an airline agrees or sends one.`,
    })}<form novalidate ${on('submit', 'k30AirSave', self)}>${[...airlines, {}].map(row)}<label class="check"><input type="checkbox" name="public" ${
      open && 'checked'
    }>Show to guests (routes checked)</label><button class="btn gold wide">Save</button>${
      checked && html`<p class="mut">Last saved ${moment(checked)}</p>`
    }</form>`;
  });

/** What a row holds; clearing the name takes the airline off the list. */
function airlineIn(row: HTMLFieldSetElement): Airline {
  // Taken by position: an input added to row or moved there has to be added or moved here as well.
  const [name = '', about = '', to = '', web = ''] = [...row.querySelectorAll('input')].map(({ value }) =>
    value.trim(),
  );
  // Blank entries go: "Nairobi (Wilson), , Lodwar" gives two places, not three.
  const places = to.split(',').map(place => place.trim());
  return { name, about, web, to: places.filter(Boolean), logo: row.dataset.logo ?? '' };
}

/** The airlines by their names; what no airline is called tells whether guests see them. */
const PUBLIC = '';
const rowsOf = ({ airlines, public: open }: Airlines): Rows<Airline | boolean> => ({
  [PUBLIC]: open,
  ...Object.fromEntries(airlines.map(airline => [airline.name, airline])),
});

const rowName = (key: string): Name<Airline | boolean | undefined> =>
  key === PUBLIC
    ? 'Show to guests (routes checked)'
    : [
        html`${key}`,
        row => typeof row === 'object' && dotted(row.name, row.about, row.to.join(', '), row.web),
      ];

export async function k30AirSave(form: HTMLFormElement): Promise<void> {
  await sendOnce(form.querySelector<HTMLButtonElement>('.btn')!, async () => {
    const rows: Rows<Airline | boolean> = { [PUBLIC]: input(form, 'public').checked };
    for (const row of form.querySelectorAll('fieldset')) {
      const airline = airlineIn(row);
      // A renamed airline stays under its old name, so that it counts as the same row changed and
      // not as one removed and one added.
      if (airline.name) rows[row.dataset.was || airline.name] = airline;
    }
    const saved = await saveRows(known, rows, rowsOf, rowName, async (all, mark) => {
      const { [PUBLIC]: open, ...airlines } = all;
      // The keys are dropped here, so a new name reaches the server through the airline itself.
      await api('POST', 'team/airlines', { airlines: Object.values(airlines), public: Number(open), mark });
      return true;
    });
    if (!saved) return;
    // Without this the airport pages could go on showing the old list until it is five minutes
    // old.
    forgetAirlines();
    closeSheetOf(form);
    toast(html`Saved`);
  });
}
