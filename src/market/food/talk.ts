import '../../shell/parts/bubble.css';
import { LETTERS } from '../../places/limits';
import { inTime } from '../../server/requests/answer';
import { api, img } from '../../server/requests/api';
import { newKey } from '../../server/requests/outbox';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { hourOf, momentOf } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { on, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { input, typed } from '../../shell/parts/form';
import { typedAgain } from '../../shell/sheets/unsent';
import { recorderOf } from '../../shell/speech/recorder';
import { S } from '../../shell/state';
import { V37_LANGS } from '../../shell/text/languages';
import { toast } from '../../shell/toast';
import { drawNew } from './follow';
import { V346 } from './state';
import type { FoodMessage, FoodRole } from './types';

/** What is written and spoken on a food order. */

export const ROLE: Record<FoodRole, () => Html> = {
  guest: () => html`Guest`,
  kitchen: () => html`Kitchen`,
  runner: () => html`Runner`,
  team: () => html`Marhalo Zandrel`,
  captain: () => html`Captain`,
};

export const talkBox = (): Html =>
  html`<section class="ft-t"><h3>Messages and voice notes</h3><ul id="foodM"></ul><form id="foodW" novalidate ${on(
    'submit',
    'v346Send',
    undefined,
    V346.cur,
  )}><input name="body" aria-label="Message" maxlength="${LETTERS.message}" autocomplete="off" enterkeyhint="send" placeholder="Write, or hold the microphone"><button type="button" id="foodR" class="x-ib" aria-label="Record a voice note" ${tap(
    'v346Rec',
  )}>🎤</button><button class="btn gold">Send</button></form><small class="mut">Messages and voice notes stay with this order for 30 days. Tap Translate under any message.</small></section>`;

/** Translations of messages, by their ids; the text itself stays what it was. */
const translated = new Map<number, string>();
let messages: FoodMessage[] = [];

const message = ({ id, uid, role, at, body, audio }: FoodMessage): Html =>
  html`<li class="bubble ${uid === SV.user?.id && 'me'}"><small>${ROLE[role]?.() ?? role} · ${hourOf(momentOf(at))}</small>${
    body &&
    html`<p>${translated.get(id) ?? body}</p><button class="link" ${tap('v346Tr', id)}>Translate</button>`
  }${audio && html`<audio controls preload="none" src="${img(audio)}"></audio>`}</li>`;

/** Something said whose answer has not come. It is sent again under its key, so that it stands there only once. */
interface Said {
  code: string;
  body: string;
  key: string;
  voice?: Blob;
}
let unsent: Said[] = [];

const waiting = ({ key }: Said): Html =>
  html`<li class="bubble me"><p>Voice note not sent</p><button class="link" ${tap('foodSayAgain', key)}>Try again</button></li>`;

const spokenHere = (): Said[] => unsent.filter(({ code, voice }) => voice && code === V346.cur);

const drawTalk = (): void =>
  drawNew(
    $('foodM'),
    messages.length + spokenHere().length
      ? html`${messages.map(message)}${spokenHere().map(waiting)}`
      : html`<li class="mut">${
          V346.o?.role === 'guest' && V346.o.stage !== 'declined'
            ? html`No messages yet. Ask for less chilli, an extra plate, or the gate code.`
            : html`No messages yet.`
        }</li>`,
  );

export async function readTalk(code = V346.cur): Promise<void> {
  const list = await api<FoodMessage[]>('GET', `food/${code}/msgs`).catch(() => undefined);
  if (!list || code !== V346.cur) return;
  messages = list;
  drawTalk();
}

let sending: Promise<void> | undefined;

/** Sends what was typed, with a voice note if there is one; each goes to the order for which it was made. */
export async function v346Send(voice?: Blob, code = V346.cur): Promise<void> {
  // A second tap counts for nothing, but what was spoken waits for its turn.
  if (sending && !voice) return;
  while (sending) await sending;
  const form = $<HTMLFormElement>('foodW');
  const body = form && code === V346.cur ? typed(form, 'body') : '';
  if (!body && !voice) return;
  const known = unsent.find(one => !voice && !one.voice && one.code === code && one.body === body);
  await say(known ?? { code, body, key: newKey(), voice });
}

function say(said: Said): Promise<void> {
  sending = send(said).finally(() => {
    sending = undefined;
  });
  return sending;
}

async function send(said: Said): Promise<void> {
  const { code, body, key, voice } = said;
  unsent = unsent.filter(one => one !== said);
  try {
    const extras = { key, ...(!voice && inTime()) };
    await api('POST', `food/${code}/msgs`, voice ? spoken(voice, body) : { body }, extras);
    const form = $<HTMLFormElement>('foodW');
    if (form && code === V346.cur && typed(form, 'body') === body) input(form, 'body').value = '';
    await readTalk();
  } catch (error) {
    unsent.push(said);
    drawTalk();
    const form = $<HTMLFormElement>('foodW');
    if (form) typedAgain(input(form, 'body'));
    tell(error);
  }
}

/** Nobody has to speak twice. */
export async function foodSayAgain(key: string): Promise<void> {
  while (sending) await sending;
  const said = unsent.find(one => one.key === key);
  if (said) await say(said);
}

const ENDING: [type: RegExp, ending: string][] = [
  [/ogg/, 'ogg'],
  [/mp4|m4a/, 'm4a'],
];

function spoken(voice: Blob, body: string): FormData {
  const form = new FormData();
  const ending = ENDING.find(([type]) => type.test(voice.type))?.[1] ?? 'webm';
  form.append('audio', voice, `note.${ending}`);
  if (body) form.append('body', body);
  return form;
}

/** Shows a message in the language of the app; each time out of what was written. */
export async function v346Tr(id: number): Promise<void> {
  const { body = '' } = messages.find(one => one.id === id) ?? {};
  const to = V37_LANGS.some(([code]) => code === S.lang) ? S.lang : 'en';
  try {
    const { text } = await api<{ text: string }>('POST', 'food/translate', { text: body, to });
    translated.set(id, text);
    drawTalk();
  } catch (error) {
    tell(error);
  }
}

// ---- speaking ----

const LONGEST = 60_000;
/** Less is a slip of the finger. */
const LEAST = 800;

function mark(on: boolean): void {
  const button = $('foodR');
  button?.setAttribute('aria-pressed', String(on));
  draw(button, on ? html`■` : html`🎤`);
}

/** Nobody is recorded who let go of the button while the phone was still asking for the microphone. */
let wanted = false;

/** Starts a voice note, or ends the one under way. */
export async function v346Rec(): Promise<void> {
  if (V346.rec) return V346.rec.stop();
  const code = V346.cur;
  wanted = true;
  const sound = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined);
  if (!sound) return toast(html`Allow the microphone to send a voice note`);
  const release = (): void => {
    for (const track of sound.getTracks()) track.stop();
  };
  // The order was left, or another tap was faster, while the phone was asking.
  if (!wanted || code !== V346.cur || S.tab !== 'foodOrder' || V346.rec) return release();
  const recorder = recorderOf(sound);
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));
  recorder.addEventListener('stop', () => {
    release();
    if (V346.rec === recorder) V346.rec = null;
    mark(false);
    const voice = new Blob(parts, { type: recorder.mimeType || 'audio/webm' });
    if (voice.size > LEAST) void v346Send(voice, code);
  });
  V346.rec = recorder;
  recorder.start();
  mark(true);
  await wait(LONGEST);
  if (recorder.state === 'recording') recorder.stop();
}

/** A finger that stays so long holds the button, ms. */
const HELD = 350;

/** Who holds the microphone speaks until they let go; a tap starts a voice note, and the next one ends it. */
export function holdToSpeak(button: HTMLElement): void {
  let holding: ReturnType<typeof setTimeout> | undefined;
  let held = false;
  const letGo = (): void => {
    clearTimeout(holding);
    if (!held) return;
    wanted = false;
    if (V346.rec?.state === 'recording') V346.rec.stop();
  };
  button.addEventListener('pointerdown', ({ pointerId }) => {
    held = false;
    if (V346.rec) return;
    button.setPointerCapture(pointerId);
    holding = setTimeout(() => {
      held = true;
      void v346Rec();
    }, HELD);
  });
  button.addEventListener('pointerup', letGo);
  button.addEventListener('pointercancel', letGo);
  // To let go is no tap.
  button.addEventListener('click', event => held && event.stopPropagation());
}

/** Who leaves the order has finished speaking. */
export const leaveTalk = (): void => {
  messages = [];
  if (V346.rec?.state === 'recording') V346.rec.stop();
};
