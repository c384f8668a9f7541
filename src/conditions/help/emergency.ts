/*
 * Puts phone numbers within reach of a thumb: large call buttons, the town's own numbers, and a
 * sheet that lists them together. Numbers come from a fixed list, from the last answer kept in
 * HELP and from townNumbers, so something can be drawn before any request is answered. The sheet
 * opens first, and its late parts are drawn into elements that it has just created.
 */
import { EVERYWHERE, townNumbers } from '../../server/copies/emergency-numbers';
import { api } from '../../server/requests/api';
import { emblem, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { dial, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { drawLate } from '../../shell/views/late-screen';
import { emergencyLines } from './nearby';
import { callRow } from './parts';
import { HELP } from './state';
import type { HealthNow } from './types';

/** Whom to call when every minute counts. */
export const callNow = (): Html =>
  html`<p class="hn-warn">If someone's life is in danger, call now.</p><div class="hn-big">${[
    ...new Set([...EVERYWHERE, ...(HELP.last?.general ?? [])]),
  ].map(number => dial(number, html`Call ${number}`))}</div>`;

/** A boat that does not come back by itself. */
export const breakdown = (): Html =>
  html`<button class="btn wide" ${tap('v315Mech')}>🛠️ ${html`Boat breakdown`}</button>`;

/**
 * The caller passes the last answer, or nothing if there is none. The hospital lines do not depend
 * on it: emergencyLines reads HELP and the map itself, so they can appear while the first list is
 * still empty.
 */
export function localNumbers(known?: HealthNow): Html {
  const numbers = townNumbers(known);
  const lines = emergencyLines();
  // An empty list means two things: with an answer, nothing has been added for the town; without
  // one, nothing has arrived yet. The sentence must not mix them up.
  const none = known
    ? html`Local numbers (police, hospital, sea rescue) show here once the Marhalo Zandrel team has checked and added them. Ask where you are staying too.`
    : html`Local numbers (police, hospital, sea rescue) come as soon as there is signal. Ask where you are staying too.`;
  // An order by distance is promised only while HELP.here holds a place to measure from.
  return html`${
    numbers.length
      ? html`<h3>Zandrel numbers</h3><ul class="hn-call">${numbers.map(({ name, phone }) => callRow({ name: serverText(name), phone }))}</ul>`
      : html`<p class="mut">${none}</p>`
  }${
    lines.length > 0 &&
    html`<h3>${HELP.here ? html`Hospital emergency lines, nearest first` : html`Hospital emergency lines`}</h3><ul class="hn-call">${lines.map(callRow)}</ul>`
  }`;
}

// ---- the list of all numbers ----

const line = (sign: string, name: Html, more: Html | Html[]): Html =>
  html`<li><span aria-hidden="true">${emblem(sign)}</span><b>${name}</b><span>${more}</span></li>`;

/** Of two numbers each is dialled by itself. */
const numbers = (text: string, name: Html): Html[] =>
  text.split(' / ').map((one, at) => html`${at > 0 && ' / '}${dial(one, one, name)}`);

/**
 * The fixed numbers are joined with the same ' / ' at which numbers() splits, so "999 / 112"
 * becomes two links. Each call reads townNumbers again, which is why a redraw shows what has come
 * since.
 */
const callLines = (): Html[] =>
  [{ sign: '🚨', name: 'National emergency', phone: EVERYWHERE.join(' / ') }, ...townNumbers()].map(
    ({ sign = '📞', name, phone }) => {
      const known = html`${serverText(name)}`;
      return line(sign, known, numbers(phone, known));
    },
  );

/** Whom to call, and what helps on the way; what somebody has seen follows below. */
export function openSOS(): void {
  // The two ids in this markup are the targets of the steps below, so the sheet has to be open
  // before them.
  openSheet(
    html`${sheetHead(html`⛑ Emergency & assistance`, {
      sub: html`Save these before you sail. On expeditions, share your live trip with the safety desk.`,
    })}<ul class="sos-l" id="sosCall">${callLines()}</ul><ul class="sos-l">${line(
      '🐢',
      html`Report environment / wildlife issue`,
      html`in-app below`,
    )}</ul><div class="x-stack"><button class="btn gold wide" ${tap('imLost')}>🧭 I'm lost — find me by plaque</button>${breakdown()}</div><div id="sosMore"></div>`,
  );
  drawLate('sosMore', call('reportForm'));
  // The answer is not used here: callLines reads the numbers again once the request is through. If
  // it fails, the list already drawn stays as it is.
  api('GET', 'emergency').then(
    () => draw($('sosCall'), html`${callLines()}`),
    () => {},
  );
}
