/*
 * Sends one short message to the phones that subscribed to a topic. The form is drawn at once,
 * while the number of phones for each topic and the messages of today are fetched behind it. Both
 * land in `desk`, from which the submit handler takes the number for its question and the mark
 * that goes along with the request. `read` stores and draws that state, for the first fetch as
 * well as for `changedMeanwhile`.
 */
import { xTeamOnly } from '../server/account/team-only';
import { changedMeanwhile } from '../server/changed/changed';
import { api } from '../server/requests/api';
import { oneTap } from '../server/requests/one-tap';
import { sendOnce } from '../server/requests/send-form';
import { townClock } from '../shell/calendar/dates';
import { dotted, html, label } from '../shell/markup';
import { on, self } from '../shell/operations-table';
import { $, draw } from '../shell/page';
import { typed } from '../shell/parts/form';
import { sheetHead } from '../shell/parts/parts';
import { sure } from '../shell/parts/sure';
import { closeSheetOf, openSheet } from '../shell/sheets/sheets';
import { toast } from '../shell/toast';
import type { Word } from '../words';
import type { AlertDesk, AlertTopic } from './types';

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
    )}</select></label><label class="field">Message (under 160 letters is one SMS)<textarea name="text" rows="3" maxlength="300" placeholder="${EXAMPLE}"></textarea></label><button class="btn gold wide">Send</button></form><div id="alToday"></div>`,
  );
  // Set back at each opening, so that numbers and a mark from an earlier sheet are not used while
  // the new answer is on its way.
  desk = UNREAD;
  // A failed read is swallowed: the form still works, and the question then names no number.
  void api<AlertDesk>('GET', 'team/broadcast').then(read, () => undefined);
}

const UNREAD: AlertDesk = { phones: {}, today: [] };
let desk = UNREAD;

/** Two of the team must not send the same news: what went out today stands under the form. */
function read(now: AlertDesk): void {
  desk = now;
  draw(
    $('alToday'),
    html`${
      now.today.length > 0 &&
      html`<h3>Sent today</h3><ul class="mut">${now.today.map(
        ({ topic, text, by, at }) =>
          html`<li>${dotted(townClock(at), label(TOPICS[topic]), by)}<br>${text}</li>`,
      )}</ul>`
    }`,
  );
}

export async function xTeamAlertGo(form: HTMLFormElement): Promise<void> {
  const alert = { topic: typed(form, 'topic'), text: typed(form, 'text') };
  const button = form.querySelector('button')!;
  const phones = desk.phones[alert.topic as AlertTopic];
  // Only a topic without an entry is asked about as everybody. A count of 0 is not undefined, so
  // it is still named as 0 phones.
  const asks =
    phones === undefined ? html`Send it to everybody?` : html`Send it to ${phones} [phone|phones]?`;
  if (alert.text && !sure(button, asks)) return;
  await sendOnce(button, async () => {
    const answer = await oneTap<{ sent: number }>('team/broadcast', alert, {
      along: { mark: desk.mark },
    }).catch(changedMeanwhile<AlertDesk>(read));
    // Without an answer the sheet stays open with the text in it, and no toast speaks of a message
    // sent.
    if (!answer) return;
    closeSheetOf(form);
    toast(html`📣 Sent to ${answer.sent} [phone|phones]`);
  });
}
