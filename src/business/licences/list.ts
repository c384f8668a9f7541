/*
 * Draws the licence checklist by trade and lets admins load a draft or confirm single lines. The
 * drawing functions run inside listSheet once the answer is there, and they put the trade, the
 * place in its array and the wanted state into each button. The mark of the drawn list is kept in
 * the module and goes back with a confirmation. Both changes end by opening the list again, which
 * renews the places and the mark together.
 */
import '../tools.css';
import './licences.css';
import { modAdmin } from '../../server/account/rights';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { field, noNumber, numberIn } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { joined } from '../../shell/text/text';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';
import type { Checklist, LicenceChecklist, LicenceLine } from './types';

/** The licences of all trades; an admin confirms each line with the office that issues it. */

/** The licence checklist, line by line, where admins confirm it. */
export const k26List = (): Promise<void> =>
  listSheet(
    'k26list',
    html`Licence list`,
    api<LicenceChecklist>('GET', 'licences/checklist'),
    page,
    html`Each line shows as “to be confirmed” until an admin confirms it with the office that issues it.`,
  );

/** What the list said when it was drawn: its lines are known by their places in it. */
let drawn: string | undefined;

function page({ checklist, mark }: LicenceChecklist): Html {
  // Must be set with every draw: a place such as 2 means the third line of this list, and may mean
  // another line in a later one.
  drawn = mark;
  const lines = Object.values(checklist).flat();
  // With tbc values 1, 0 and 1 the heading says 3 lines, 2 still to be confirmed.
  const open = lines.filter(({ tbc }) => tbc).length;
  if (!lines.length)
    return html`${draft(false)}${empty(
      html`The list is empty. Load the draft list: it comes from the county Finance Act of 2023 and the national tourism, food and shipping rules, every line marked to be confirmed.`,
      false,
    )}`;
  return html`${draft(true)}<p class="mut">${lines.length} lines, ${open} still to be confirmed.</p>${trades(checklist)}`;
}

const draft = (replaces: boolean): Html | false =>
  modAdmin() &&
  html`<div class="x-buttons"><button class="btn ${!replaces && 'gold'}" ${tap('k26Draft', replaces, self)}>${
    replaces ? html`Replace with the draft list` : html`Load the draft list`
  }</button></div>`;

/**
 * The key goes on untranslated as the trade, and the count starts at 0 again for each trade; the
 * two together point to one line.
 */
const trades = (checklist: Checklist): Html[] =>
  Object.entries(checklist).map(
    ([trade, lines]) =>
      html`<section class="lic-far"><h3>${mixedText(trade)}</h3>${lines.map((one, at) => line(one, trade, at))}</section>`,
  );

/**
 * The button carries the state to change to: tbc 1 sends confirmed as true, tbc 0 sends false. A
 * kes of 0 means not known and leaves the field empty.
 */
const line = ({ name, office, fee, tbc, src, kes }: LicenceLine, trade: string, at: number): Html =>
  html`<article class="x-box bt-c"><h3>${mixedText(name)}</h3><p>${joined(mixedText(office), mixedText(fee))}</p><p class="${
    tbc ? 'mut' : 'good'
  }">${tbc ? html`To be confirmed` : html`Confirmed`}${src && html` · ${mixedText(src)}`}</p>${
    modAdmin() &&
    html`<div class="lic-next">${field('price', 'kes', html`KES a year`, { value: String(kes || '') })}<button class="btn" ${tap('k26Conf', trade, at, tbc === 1, self)}>${
      tbc ? html`Confirm` : html`Back to unconfirmed`
    }</button></div>`
  }</article>`;

/** Loads the draft; the lines of a list that is there go only at the second tap. */
export async function k26Draft(replaces: boolean, button: HTMLButtonElement): Promise<void> {
  // An empty list has nothing to lose, so its draft loads at the first tap. Otherwise nothing is
  // sent until sure agrees, and then with force.
  if (replaces && !sure(button, 'Tap again: this replaces every line')) return;
  await sendOnce(button, async () => {
    const { lines, trades } = await api<{ lines: number; trades: number }>(
      'POST',
      'admin/licence-list/draft',
      replaces ? { force: 1 } : {},
    );
    toast(html`${lines} lines loaded for ${trades} trades, all to be confirmed`);
    await k26List();
  });
}

export async function k26Conf(
  trade: string,
  i: number,
  confirmed: boolean,
  button: HTMLButtonElement,
): Promise<void> {
  const field = button.parentElement!.querySelector('input')!;
  if (noNumber(field)) return;
  // No number becomes 0, the value for a cost that is not known.
  const kes = numberIn(field) ?? 0;
  await sendOnce(button, async () => {
    const line = { trade, i, confirmed, kes, mark: drawn };
    await api('POST', 'admin/licence-list/confirm', line).catch(changedMeanwhile(k26List));
    await k26List();
  });
}
