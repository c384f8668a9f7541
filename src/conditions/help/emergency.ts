import { type Html, html } from '../../shell/markup';
import { dial } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { callRow } from './parts';
import type { HealthNow } from './types';

/** Whom to call when every minute counts. */

const localNumbers = ({ numbers }: HealthNow): Html =>
  numbers.length
    ? html`<h3>Zandrel numbers</h3><ul class="hn-call">${numbers.map(({ name, phone }) => callRow({ name: serverText(name), phone }))}</ul>`
    : html`<p class="mut">Local numbers (police, hospital, sea rescue) show here once the Marhalo Zandrel team has checked and added them. Ask where you are staying too.</p>`;

export function emergency(known: HealthNow): Html {
  const lines = known.hospitals.flatMap(({ name, emergency_phone: phone }) => (phone ? { name, phone } : []));
  return html`<p class="hn-warn">If someone's life is in danger, call now.</p><div class="hn-big">${known.general.map(
    number => dial(number, html`Call ${number}`),
  )}</div>${localNumbers(known)}${
    lines.length > 0 &&
    html`<h3>Hospital emergency lines, nearest first</h3><ul class="hn-call">${lines.map(callRow)}</ul>`
  }`;
}
