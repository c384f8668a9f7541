import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { xRow } from '../../shell/parts/rows';
import { loadingLine } from '../../shell/parts/skeleton';
import { serverText } from '../../shell/text/words';
import type { SmsAlerts } from '../types';
import { switchRow } from './switch-row';

/** News by SMS: what somebody wants to hear about. */

export const smsAlerts = (): Html =>
  html`<section class="x-group"><h3>SMS alerts</h3><div class="x-card" id="smsList">${
    SV.user ? loadingLine() : xRow('👤', 'Sign in to choose alerts.', call('openAccount', 'in'))
  }</div></section>`;

/** What the account wants to hear, once it is read. */
let known: SmsAlerts | undefined;

function drawTopics(): void {
  const { phone, topics } = known!;
  draw(
    $('smsList'),
    phone
      ? html`${topics.map(({ key, name, on }) => switchRow(serverText(name), on, call('v42Alert', key, !on)))}`
      : xRow('📱', 'Add your phone number to get SMS alerts.', call('carePhone')),
  );
}

/** Reads the person's choices into their group. */
export async function showSmsAlerts(): Promise<void> {
  if (!SV.user) return;
  try {
    known = await api<SmsAlerts>('GET', 'me/alerts');
    drawTopics();
  } catch (error) {
    draw($('smsList'), html`<p class="set-row mut">${(error as Error).message}</p>`);
  }
}

export async function v42Alert(key: string, on: boolean): Promise<void> {
  try {
    await api('POST', 'me/alerts', { topic: key, on });
    Object.assign(known!.topics.find(topic => topic.key === key)!, { on });
  } catch (error) {
    tell(error);
  }
  drawTopics();
}
