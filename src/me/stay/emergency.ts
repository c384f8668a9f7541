/*
 * Shows the emergency numbers in two draws: first at once from what the phone has, then again when
 * the server has answered or failed. The two national numbers are written into the list itself, so
 * they depend on neither.
 */
import './stay.css';
import { townNumbers } from '../../server/copies/emergency-numbers';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import type { EmergencyNumbers } from './types';

/** Numbers to call in need: they stand there before any answer, and without signal. */

const callRow = (name: string | Html, phone: string): Html =>
  html`<a class="x-row" href="tel:${phone.replace(/\s/g, '')}"><span class="x-row-t"><b>${name}</b><small>${phone}</small></span><span aria-hidden="true">📞</span></a>`;

/**
 * The reason in `why` appears only while there are no local numbers; with some in the list it is
 * left out.
 */
const list = (numbers: EmergencyNumbers['numbers'] = [], why?: Html): Html =>
  html`<div id="v313sos"><div class="x-card">${['999', '112'].map(phone =>
    callRow(html`Police, fire, ambulance`, phone),
  )}${numbers.map(({ name, phone }) => callRow(serverText(name), phone))}</div>${
    !numbers.length && why && html`<p>${why}</p>`
  }<p class="mut st-n">In Kenya, 999 or 112 reach police, fire and ambulance. Tell the place you are staying too.</p></div>`;

export async function v313Sos(): Promise<void> {
  openSheet(html`${sheetHead(html`Emergency numbers`)}${list(townNumbers())}`);
  // A failed request becomes undefined, which tells "no signal" apart from an answer that simply
  // has no numbers yet.
  const answer = await api<EmergencyNumbers>('GET', 'emergency').catch(() => undefined);
  const why = answer
    ? html`The team is checking the local numbers.`
    : html`The local numbers need a signal once; 999 and 112 work without it.`;
  // Replaces the list inside the open sheet rather than opening the sheet a second time.
  redraw($('v313sos'), list(townNumbers(answer), why));
}
