/*
 * Lists the price rules of a business and lets its owner add or remove one. v3Prices reads the
 * rules and draws them above the form; v3PriceGo checks and sends the form, and removePriceRule
 * deletes a single rule. After either change v3Load is started and v3Prices is drawn again. A
 * season that is passed in only fills the name and the days; the redraw passes none, so the form
 * does not offer the same days twice.
 */
import { DB } from '../../places/catalogue/db';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { nice, townDay } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { chips } from '../../shell/parts/chips';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sure } from '../../shell/parts/sure';
import { money0 } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { ownerTool, toolHead } from './tool';
import type { PriceRule } from './types';

/** Season prices and last-minute deals. */

/** Busy days that the season planner names. */
interface Season {
  name: string;
  /**
   * Goes into a date input as it is, so it has to be written YYYY-MM-DD; the browser leaves the
   * field blank for anything else.
   */
  from: string;
  to: string;
}

/** Whoever comes from the season planner finds its days in the form. */
export const v3Prices = (season?: Season, of = workedOn()): Promise<void> | void =>
  ownerTool<PriceRule[]>(
    call('v3Prices', season),
    ofBusiness(of, 'provider/prices'),
    rules =>
      html`${toolHead(
        of,
        '💲',
        'Prices & deals',
        'Season prices change the price on those dates (e.g. +20% for Maulidi). A last-minute deal fills empty places for tonight and tomorrow.',
      )}${rules.length > 0 && html`<ul class="bt-l">${rules.map(rule => line(of, rule))}</ul>`}<h3 class="bw-h">Add</h3>${form(of, season)}`,
  );

/**
 * Only a rise gets its sign here, since a negative number brings its own: 20 reads +20% and -30
 * reads -30%. A rule without an item holds for all listings, and a last-minute deal may have no
 * end.
 */
const line = (of: string, { id, label: name, pct, kind, starts, ends, item, meets = [] }: PriceRule): Html =>
  html`<li><div><b>${name} · ${pct > 0 && '+'}${pct}%</b><small>${
    kind === 'season'
      ? html`${nice(starts)} → ${nice(ends)}`
      : ends
        ? html`Tonight & tomorrow until ${byWhen(ends)}`
        : html`Tonight & tomorrow`
  } · ${item ?? html`all my listings`}</small>${meets.map(
    ({ title, day, price }) =>
      html`<small>${html`${title} has a season of its own then: ${money0(price)} on ${nice(day)}`}</small>`,
  )}</div><button class="x-ib" aria-label="Remove" ${tap('removePriceRule', of, id, self)}>✕</button></li>`;

/**
 * The percentage is a text field, so that a minus or a percent sign can be typed; v3PriceGo takes
 * them in. Five letters are enough for -100%.
 */
const form = (of: string, season?: Season): Html =>
  html`<form class="bt-f" novalidate ${on('submit', 'v3PriceGo', of, self)}><fieldset class="chooser" aria-label="Kind of price">${chips(
    'radio',
    'kind',
    [
      ['season', html`📅 Season`],
      ['lastminute', html`⚡ Last-minute`],
    ],
    ['season'],
    on('change', 'showChosen', self),
  )}</fieldset><div class="bt-2">${field('text', 'label', 'Name', {
    value: season?.name,
    placeholder: 'Maulidi week',
    enter: 'next',
    more: html`maxlength="60"`,
  })}${field('text', 'pct', 'Change %', {
    placeholder: '20 or -30',
    enter: 'next',
    more: html`maxlength="5"`,
  })}</div><div class="bt-2 bt-days"><label class="field">From<input type="date" name="starts" value="${season?.from}" min="${townDay()}"></label><label class="field">To<input type="date" name="ends" value="${season?.to}" min="${townDay()}"></label></div><button class="btn gold wide" type="submit">Save</button></form>`;

/** From so many percent on one may be a nought too many: its owner reads what it makes of a price. */
const MUCH = 50;

/**
 * The checks run in order and each stops at its own field, so the owner sees one message at a time
 * and nothing is sent before all have passed.
 */
export function v3PriceGo(of: string, form: HTMLFormElement): Promise<void> | void {
  const [kind, label, starts, ends] = ['kind', 'label', 'starts', 'ends'].map(name => typed(form, name));
  // Phones and copied texts may bring the longer minus sign, which Number does not read: "−30%"
  // becomes "-30" and then -30.
  const pct = Number(typed(form, 'pct').replace('−', '-').replace('%', ''));
  if (!label) return fieldError(form, 'label', 'Give it a name');
  // An empty field gives 0 and letters give NaN, and both are caught by the first half; 12.5 is
  // caught by the second.
  if (!pct || !Number.isInteger(pct))
    return fieldError(form, 'pct', 'Say by how many percent the price changes');
  // Only a season needs days. The message goes to the field that is empty, and to the first day
  // when both are.
  if (kind === 'season' && !(starts && ends))
    return fieldError(form, starts ? 'ends' : 'starts', 'A season needs its first and its last day');
  // The price of the business's first priced listing in the catalogue serves as the example, or
  // 1000 when there is none.
  const price = DB.items.find(item => item.shop?.slug === of && item.price)?.price ?? 1000;
  // With 200 typed for 20, a price of 1000 is shown as 3000 instead of 1000.
  const asks = html`Tap again: ${money0(price * (1 + pct / 100))} instead of ${money0(price)}`;
  // Both directions count: 50 and -50 ask, 49 does not. Until the owner has confirmed, this
  // returns with nothing sent and the form as it was.
  if (Math.abs(pct) >= MUCH && !sure(form.querySelector<HTMLElement>('[type="submit"]')!, asks)) return;
  return sendForm(form, 'pct', async () => {
    // When oneTap gives nothing back, the form stays as it is, with no message that it was saved.
    if (!(await oneTap(ofBusiness(of, 'provider/prices'), { kind, label, pct, starts, ends }))) return;
    toast(html`Saved`);
    // Not awaited, so the list of rules is drawn without waiting for this to finish.
    void run(call('v3Load'));
    await v3Prices(undefined, of);
  });
}

export async function removePriceRule(of: string, id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    // If the server refuses, the lines below are skipped and the rule stays in the list.
    await api('DELETE', ofBusiness(of, `provider/prices/${id}`));
    void run(call('v3Load'));
    await v3Prices(undefined, of);
  });
}
