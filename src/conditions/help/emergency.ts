import { EVERYWHERE, townNumbers } from '../../server/copies/emergency-numbers';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { dial } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { emergencyLines } from './nearby';
import { callRow } from './parts';
import { HELP } from './state';
import type { HealthNow } from './types';

/** Whom to call when every minute counts. */
export const callNow = (): Html =>
  html`<p class="hn-warn">If someone's life is in danger, call now.</p><div class="hn-big">${(
    HELP.last?.general ?? EVERYWHERE
  ).map(number => dial(number, html`Call ${number}`))}</div>`;

/** A boat that does not come back by itself. */
export const breakdown = (): Html =>
  html`<button class="btn wide" ${tap('v315Mech')}>🛠️ ${html`Boat breakdown`}</button>`;

export function localNumbers(known?: HealthNow): Html {
  const numbers = townNumbers(known?.numbers);
  const lines = emergencyLines();
  if (!known && !numbers.length && !lines.length)
    return html`<p class="mut">Local numbers (police, hospital, sea rescue) come as soon as there is signal. Ask where you are staying too.</p>`;
  return html`${
    numbers.length
      ? html`<h3>Zandrel numbers</h3><ul class="hn-call">${numbers.map(({ name, phone }) => callRow({ name: serverText(name), phone }))}</ul>`
      : html`<p class="mut">Local numbers (police, hospital, sea rescue) show here once the Marhalo Zandrel team has checked and added them. Ask where you are staying too.</p>`
  }${
    lines.length > 0 &&
    html`<h3>${HELP.here ? html`Hospital emergency lines, nearest first` : html`Hospital emergency lines`}</h3><ul class="hn-call">${lines.map(callRow)}</ul>`
  }`;
}
