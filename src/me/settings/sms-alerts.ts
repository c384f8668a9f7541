/*
 * Lets somebody choose which news comes by SMS, in a section of Settings and in a sheet with the
 * same rows. Both draw from one shared answer, "known", which is set by showSmsAlerts or by
 * opening the sheet. A tap on a row goes to v42Alert, which tells the server, changes "known" and
 * draws both lists, so that they agree.
 */
import { accountComes } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { emblem, type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { loadingLine } from '../../shell/parts/skeleton';
import { switchRow } from '../../shell/parts/switch-row';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { SmsAlerts } from '../types';

/** News by SMS: what somebody wants to hear about. */

export const smsAlerts = (): Html =>
  html`<section class="x-group"><h3>SMS alerts</h3><div class="x-card" id="smsList">${
    SV.user ? loadingLine() : xRow('👤', 'Sign in to choose alerts.', call('openAccount', 'in'))
  }</div></section>`;

/**
 * A topic that the server adds later needs no entry here: it gets the bell.
 */
const TOPIC_IC: Record<string, string> = { fish: '🐟', boats: '⛴', tide: '🌊', events: '🎉', offers: '🏷' };

/** What the account wants to hear, once it is read. */
let known: SmsAlerts | undefined;

/**
 * Needs "known" to be set, so both readers store the answer before they draw. Each switch carries
 * the opposite of its present state: a topic that is on sends false. Without a phone number there
 * are no topics to choose, just the way to add one.
 */
function topicRows(): Html {
  const { phone, topics } = known!;
  return phone
    ? html`${topics.map(({ key, name, on }) => switchRow(html`${emblem(TOPIC_IC[key] ?? '🔔')} ${serverText(name)}`, on, call('v42Alert', key, !on)))}`
    : xRow('📱', 'Add your phone number to get SMS alerts.', call('carePhone'));
}

/** They stand in Settings and in a sheet of their own. */
const drawTopics = (): void => {
  // Often just one of the two is on the page, but the sheet can lie over Settings, and then a
  // change has to show in both.
  for (const list of [$('smsList'), $('smsSheet')]) draw(list, topicRows());
};

const code = (): Html => (SV.cfg?.ussd ? html`${SV.cfg.ussd}` : html`the Marhalo Zandrel USSD code`);

/** The same in a sheet, for who comes from the fish or the tides. */
export function xAlerts(): Promise<void> | void {
  // The checks go from the outside in: first the link to the server, then the account, and only
  // then the request for the choices.
  if (!SV.on) return void xOffline();
  if (!SV.user) {
    if (accountComes()) return;
    // Kept before the sign-in by SMS begins, so that the way back to this sheet is known once the
    // person is signed in.
    SV.after = call('xAlerts');
    return run(call('xOtp', 'sms'));
  }
  return openPage<SmsAlerts>('me/alerts', answer => {
    // Has to be stored before the markup below is built, as topicRows() reads it from there and
    // not from the answer.
    known = answer;
    const { phone } = answer;
    return html`${sheetHead(html`📲 SMS alerts`, {
      sub: phone
        ? html`Free SMS to +${phone}. Reply STOP to any alert to end it. Without the app, dial ${code()} → 3.`
        : html`Free SMS to your phone. Reply STOP to any alert to end it. Without the app, dial ${code()} → 3.`,
    })}<div class="x-card" id="smsSheet">${topicRows()}</div>`;
  });
}

/** Reads the person's choices into their group. */
export async function showSmsAlerts(): Promise<void> {
  // A guest's section already holds the row that leads to the sign-in, so there is nothing to
  // read.
  if (!SV.user) return;
  try {
    known = await api<SmsAlerts>('GET', 'me/alerts');
    drawTopics();
  } catch (error) {
    // Takes the place of the loading line, which would otherwise stay for good. The message goes
    // to the section in Settings and not to the sheet.
    draw($('smsList'), html`<p class="set-row mut">${(error as Error).message}</p>`);
  }
}

export async function v42Alert(key: string, on: boolean): Promise<void> {
  try {
    await api('POST', 'me/alerts', { topic: key, on });
    // Changed only once the server has agreed. If the request fails, this line is skipped and
    // "known" still holds the old state.
    Object.assign(known!.topics.find(topic => topic.key === key)!, { on });
  } catch (error) {
    tell(error);
  }
  // Stands after the try so that it runs in both cases: it shows the new state, or puts the
  // switches back to the old one after an error.
  drawTopics();
}
