/*
 * Shows a table with a row for each topic and a column for each channel, where a tick means that
 * messages of this topic come that way. The server's answer fills it once; from then on the boxes
 * on the page are the state, and a change reads them all and sends the whole choice. The counter
 * `asked` settles which result is shown when several changes overlap.
 */
import './channels.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { call, on } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import { CHANNELS, type Channel, type ChannelPrefs } from '../types';

/** How each kind of message reaches somebody. All of them also stand in the bell. */

const NAMES: Record<Channel, Word> = { push: 'App', sms: 'SMS', whatsapp: 'WhatsApp', email: 'Email' };

/** By which way somebody gets which messages. */
export function qzwChannels(): unknown {
  if (!SV.on) return xOffline();
  if (!needAccount(call('qzwChannels'))) return undefined;
  return openTool<ChannelPrefs>('How we reach you', 'me/channels', table);
}

/**
 * A channel that the person cannot get yet is disabled but keeps its tick, and `channelsSave`
 * reads disabled boxes too, so an earlier choice is not lost by saving another one.
 */
const table = ({ have, topics, channels }: ChannelPrefs): Html =>
  html`<p>Choose, for each kind of message, how you want to get it. Everything also stays in your notifications (the bell).</p>${
    !have.email && html`<p class="x-kept">Add your email in Me → Edit profile to get emails.</p>`
  }${!have.sms && html`<p class="x-kept">Add your phone number to get SMS and WhatsApp.</p>`}<div class="ch-t"><table><thead><tr><td></td>${CHANNELS.map(
    channel => html`<th scope="col">${label(NAMES[channel])}</th>`,
  )}</tr></thead><tbody>${Object.entries(topics).map(
    ([topic, name]) =>
      html`<tr><th scope="row">${serverText(name)}</th>${CHANNELS.map(
        channel =>
          html`<td><label><input type="checkbox" name="${topic}" value="${channel}" aria-label="${serverText(name)}: ${label(NAMES[channel])}" ${
            channels[topic]?.includes(channel) && html`checked`
          } ${!have[channel] && html`disabled`} ${on('change', 'channelsSave')}></label></td>`,
      )}</tr>`,
  )}</tbody></table></div><p class="mut">WhatsApp is used when it is set up; otherwise the same message comes by SMS.</p><p id="chSt" role="status"></p>`;

let asked = 0;

/** Every change sends the whole choice. */
export async function channelsSave(): Promise<void> {
  const boxes = [...document.querySelectorAll<HTMLInputElement>('.ch-t input')];
  const channels: Record<string, string[]> = {};
  for (const { name, value, checked } of boxes) {
    // Set before the tick is looked at, so a topic without any tick is sent as an empty list and
    // not left out. With two ticks for one topic and none for another, it gives `{ a: ['push',
    // 'sms'], b: [] }`.
    channels[name] ??= [];
    if (checked) channels[name].push(value);
  }
  // After two quick changes `asked` is 2, so the answer to turn 1 no longer writes anything,
  // whichever comes back first.
  const turn = ++asked;
  // Only the last choice says how it went.
  const say = (text: Html): false | void => turn === asked && draw($('chSt'), text);
  await api('PATCH', 'me/channels', { channels }).then(
    () => say(html`Saved ✓`),
    error => tell(error, why => void say(html`<span class="bad">${why}</span>`)),
  );
}
