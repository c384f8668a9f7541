/*
 * Loads package requests from the server and draws them as a list in a sheet. `k25Mine` opens the
 * guest's own sheet with grey lines first, and `fill` then replaces these with rows, with a notice
 * that there are none, or with the error. `fill` takes the path and the row function from its
 * caller, so the team's list is loaded in the same way but with rows of its own.
 */
import './packages.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { dayWord } from '../../shell/calendar/day-text';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, notLoaded, peopleText, sheetHead } from '../../shell/parts/parts';
import { greyLines } from '../../shell/parts/skeleton';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import type { Word } from '../../words';
import type { PackageRequest, PackageStatus, PackageWish } from './types';

/** The packages that a guest has asked for. */

const STATUS: Record<PackageStatus, Word> = {
  new: 'Waiting for the team',
  confirmed: 'Confirmed',
  declined: 'Not possible',
  done: 'Done',
  off: 'Cancelled',
};

export const when = ({ day, time, people }: PackageWish): Html =>
  html`${dayWord(day)} · ${time} · ${peopleText(people)}`;

/**
 * A status that STATUS does not know is shown as the bare word. The button needs an order whose
 * status is not `off`; it is gold and reads "Pay or cancel" while `to_pay` is set, otherwise
 * "Open".
 */
const ownRow = ({ title, choices, status, total, order, to_pay }: PackageRequest): Html =>
  html`<li class="x-box"><div><b>${title}</b><small>${when(choices)}</small><small class="${
    status === 'confirmed' && 'good'
  }">${STATUS[status] ? label(STATUS[status]) : status}</small></div><b>${money(total)}</b>${
    order &&
    status !== 'off' &&
    html`<div class="x-buttons"><button class="btn ${to_pay && 'gold'}" ${tap('openOrder', order)}>${to_pay ? html`Pay or cancel` : html`Open`}</button></div>`
  }</li>`;

/** Fills the open sheet with the answer of the server. */
export async function fill(id: string, path: string, row: (request: PackageRequest) => Html): Promise<void> {
  try {
    const { requests } = await api<{ requests: PackageRequest[] }>('GET', path);
    draw(
      $(id),
      requests.length
        ? html`<ul class="pg-l">${requests.map(row)}</ul>`
        : empty(html`No requests yet.`, false),
    );
  } catch (error) {
    // The error ends here, drawn in place of the grey lines, so a caller that awaits `fill` goes
    // on as after a success.
    draw($(id), notLoaded(error));
  }
}

/** The packages that the person has asked for. */
export async function k25Mine(): Promise<void> {
  if (!needAccount(call('k25Mine'))) return;
  openSheet(
    html`${sheetHead(html`My package requests`, {
      sub: html`The team answers and changes them for you.`,
    })}<div id="k25m">${greyLines()}</div><div class="x-stack"><button class="btn" ${tap('v30Agent')}>🙋 Talk to our team</button></div>`,
  );
  // This comes after `openSheet`, because `fill` finds the place to draw in by the id that the
  // sheet brings.
  await fill('k25m', 'me/packages', ownRow);
}
