import { xTeamOnly } from '../server/account/rights';
import { sayOnce } from '../server/requests/one-tap';
import { sendOnce } from '../server/requests/send-form';
import { html, label } from '../shell/markup';
import { on, self } from '../shell/operations-table';
import { typed } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { closeSheetOf, openSheet } from '../shell/sheets/sheets';
import { toast } from '../shell/toast';
import type { Word } from '../words';
import type { AlertTopic } from './types';

/** One short message to everybody who wants to hear about such things. */

const TOPICS: Record<AlertTopic, Word> = {
  fish: '🐟 Fish arrivals',
  boats: '⛴ Community boat times',
  events: '🎉 Events',
  offers: '🏷 Offers',
  tide: '🌊 Tide & prayer',
};

/** Most people read it in Kiswahili. */
const EXAMPLE: string = 'Changu na tuna wamefika soko la Zandrel sasa';

export function xTeamAlert(): void {
  if (!xTeamOnly()) return;
  openSheet(
    html`${sheetHead(html`📣 Send an SMS alert`, {
      sub: html`Goes to everyone who subscribed to that alert (by USSD, SMS or the app).`,
    })}<form novalidate ${on('submit', 'xTeamAlertGo', self)}><label class="field">Alert<select name="topic">${Object.entries(
      TOPICS,
    ).map(
      ([key, name]) => html`<option value="${key}">${label(name)}</option>`,
    )}</select></label><label class="field">Message (under 160 letters is one SMS)<textarea name="text" rows="3" maxlength="300" placeholder="${EXAMPLE}"></textarea></label><button class="btn gold wide">Send</button></form>`,
  );
}

export async function xTeamAlertGo(form: HTMLFormElement): Promise<void> {
  const alert = { topic: typed(form, 'topic'), text: typed(form, 'text') };
  await sendOnce(form.querySelector('button')!, async () => {
    const answer = await sayOnce<{ sent: number }>('team/broadcast', alert);
    if (!answer) return;
    closeSheetOf(form);
    toast(html`📣 Sent to ${answer.sent} [phone|phones]`);
  });
}
