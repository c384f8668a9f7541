import './yavo.css';
import { LETTERS } from '../../places/limits';
import { keepIndex } from '../../places/search/keep-index';
import {
  closeOverlay,
  coverLower,
  hideOverlay,
  leaveScreens,
  overlayCloser,
  showOverlay,
} from '../../shell/back/overlays';
import { townClock } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { X_LOGO } from '../../shell/icons/pictures';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap, tellsHour } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { hear, stopHearing } from '../../shell/speech/hearing';
import { xSpeakStop } from '../../shell/speech/voice';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { enter } from '../../shell/views/tab-keys';
import { getConditions } from '../../town/conditions/conditions';
import { emergency } from '../emergency';
import type { QuestionKey } from '../questions';
import { ask, drawChat, type Otherwise, yavoSay } from './chat';
import { chatLog } from './state';

/** The screen on which one talks with Yavo, in writing or aloud. */

const frame = (): Html =>
  html`<section id="xyavo" role="dialog" aria-modal="true" aria-label="Ask Yavo" lang="${S.lang}"><header class="yv-top"><button class="x-ib" title="Back" ${tap(
    'xYavoClose',
  )}>${ki('back')}</button><img src="${X_LOGO}" alt=""><span><b>Yavo</b><small>Your Zandrel concierge — ask by voice or type</small></span></header><div id="chat" ${tellsHour('yavoAgain')}></div><div class="yv-sos">${emergency()}</div><form class="yv-in" data-keeps novalidate ${on(
    'submit',
    'yavoSend',
    self,
  )}><input id="yavoIn" name="text" maxlength="${LETTERS.question}" dir="auto" autocomplete="off" enterkeyhint="send" aria-label="Ask Yavo" placeholder="Ask Yavo anything about Zandrel…"><button class="x-ib" title="Send">${IGI.send()}</button><button type="button" class="x-ib mic" title="Speak" ${tap('xVoice')}>${ki('mic')}</button></form></section>`;

/** Made once in each language. */
function build(): void {
  const there = $('xyavo');
  if (there?.lang === S.lang) return;
  there?.remove();
  insert($('frame')!, 'append', frame());
}

/** What one may begin with; nobody sails into a sunset that is over. */
const first = (): QuestionKey[] => [
  townClock() < getConditions().sunset ? 'sunsetSail' : 'events',
  'nextBoat',
  'eatNow',
  'lowTide',
];

function show(): void {
  keepIndex();
  void run(call('v337People'));
  build();
  overlayCloser('xyavo', hide);
  showOverlay('xyavo');
  coverLower();
  enter($('xyavo'));
  if (chatLog.length) drawChat();
  else
    yavoSay(
      k29T('Habari! I’m Yavo. Ask me anything — boats, food, stays, tides. Tap the microphone to talk.'),
      first(),
    );
}

function hide(): void {
  stopHearing();
  hideOverlay('xyavo');
}

/** The keyboard comes when the screen stands, ms. */
const SOON = 80;

/** Opens the chat; a text is asked at once, and where no assistant answers, that rule does. Quietly, no keyboard comes up. */
export function xYavo(text = '', quiet = false, ...otherwise: Otherwise | []): void {
  show();
  if (text) ask(text, otherwise.length ? { otherwise } : {});
  else if (!quiet) setTimeout(() => $('yavoIn')?.focus({ preventScroll: true }), SOON);
}

export function xYavoClose(): void {
  xSpeakStop();
  closeOverlay('xyavo');
}

/** An answer leads to the map: nothing lies over it any more. */
export function yavoLeave(): void {
  xSpeakStop();
  leaveScreens();
}

export function yavoSend(form: HTMLFormElement): void {
  const text = typed(form, 'text');
  if (!text) return;
  input(form, 'text').value = '';
  ask(text);
}

/** Listens for a question until it is tapped again; its answer is read aloud. */
export async function xVoice(): Promise<void> {
  if (stopHearing()) return;
  show();
  const question = await hear();
  if (question) ask(question, { aloud: true });
}

/** Listens for what the search is to look for. */
export async function v343Mic(): Promise<void> {
  if (stopHearing()) return;
  toast(html`Speak now`);
  const text = await hear();
  if (text) run(call('xSearchOpen', text));
}
