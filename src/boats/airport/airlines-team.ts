import './airlines.css';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, input } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { forgetAirlines, k30Air } from './airlines';
import type { Airline } from './types';

/** The team keeps the list of airlines, and decides when guests see it. */

const WEB = 'https://';

const row = ({ name, about, to, web, logo }: Partial<Airline>): Html =>
  html`<fieldset class="al-row" data-logo="${logo}"><legend>${name || html`One more airline`}</legend>${field(
    'text',
    'name',
    'Airline name',
    { value: name, enter: 'next', more: html`maxlength="60"` },
  )}${field('text', 'about', 'One line about it', {
    ...{ value: about, enter: 'next', more: html`maxlength="160"` },
  })}${field('text', 'to', 'Where it flies, with commas', {
    ...{ value: to?.join(', '), enter: 'next', more: html`maxlength="300"` },
  })}${field('text', 'web', 'Website', {
    value: web,
    more: html`type="url" inputmode="url" maxlength="200" placeholder="${WEB}"`,
  })}</fieldset>`;

export async function k30AirTeam(): Promise<void> {
  const still = staying();
  const { airlines, public: open, checked } = await k30Air();
  if (!still()) return;
  openSheet(
    html`${sheetHead(html`Airlines at Manda`, {
      sub: html`Routes change by season. Check with the airline or a travel agent, then switch on “Show to guests”. Logos only once an airline agrees or sends one.`,
    })}<form novalidate ${on('submit', 'k30AirSave', self)}>${[...airlines, {}].map(row)}<label class="check"><input type="checkbox" name="public" ${
      open && 'checked'
    }>Show to guests (routes checked)</label><button class="btn wide">Save</button>${
      checked && html`<p class="mut">Last saved ${moment(checked)}</p>`
    }</form>`,
  );
}

/** What a row holds; clearing the name takes the airline off the list. */
function airlineIn(row: HTMLFieldSetElement): Airline {
  const [name = '', about = '', to = '', web = ''] = [...row.querySelectorAll('input')].map(({ value }) =>
    value.trim(),
  );
  const places = to.split(',').map(place => place.trim());
  return { name, about, web, to: places.filter(Boolean), logo: row.dataset.logo ?? '' };
}

export async function k30AirSave(form: HTMLFormElement): Promise<void> {
  await sendOnce(form.querySelector<HTMLButtonElement>('.btn')!, async () => {
    const rows = [...form.querySelectorAll('fieldset')].map(airlineIn);
    const airlines = rows.filter(({ name }) => name);
    await api('POST', 'team/airlines', { airlines, public: input(form, 'public').checked ? 1 : 0 });
    forgetAirlines();
    closeSheetOf(form);
    toast(html`Saved`);
  });
}
