/*
 * Lists the stops of the audio walks and lets a guide record and send one at a time. `v321Record`
 * fetches the walks and opens the sheet; the button of a stop calls `v321Rec`, which starts, stops
 * or sends again, and `send` uploads the result. `unsent` links them: a recording waits there from
 * before its upload until the server has answered for it, and decides what the button says. It
 * lives in memory, so a reload of the page empties it.
 */
import './walks.css';
import { whose } from '../../server/account/person';
import { isNo } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { xGroup } from '../../shell/parts/rows';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { FUN_REC, record } from '../../shell/speech/recorder';
import { V37_LANGS } from '../../shell/text/languages';
import { toast } from '../../shell/toast';
import { V3W } from './state';
import type { AudioWalk, WalkStop } from './types';

/** Guides speak the stops of the walks, each in their own voice. */

const LONGEST = 120_000;
const BEGINNING = 90;

/**
 * The language stays with the voice, so sending again does not depend on what the list is set to
 * by then.
 */
interface Spoken {
  voice: Blob;
  lang: string;
}

/** What was spoken and has not arrived: nobody has to say it again. */
const unsent = new Map<string, Spoken>();

/**
 * The person is part of the key, so somebody else who signs in on this phone is not offered the
 * recording.
 */
const placeOf = (walk: number, stop: number): string => `${whose()} ${walk} ${stop}`;

const recordWord = (place: string): Html => (unsent.has(place) ? html`Send again` : html`● Record`);

/**
 * Counted from 1 for the reader, but from 0 in what is passed on and sent. The dots appear only
 * when the text is longer than what is shown.
 */
const stopRow = (walk: AudioWalk, { name, text }: WalkStop, at: number): Html =>
  html`<div class="x-row wk-own"><span class="x-row-t"><b>${at + 1}. ${name}</b><small>${text.slice(0, BEGINNING)}${
    text.length > BEGINNING && '…'
  }</small></span><button class="btn" ${tap('v321Rec', self, walk.id, at)}>${recordWord(placeOf(walk.id, at))}</button></div>`;

const walkGroup = (walk: AudioWalk): Html =>
  xGroup(
    html`${walk.title}`,
    walk.stops.map((stop, at) => stopRow(walk, stop, at)),
  );

/** Where guides record the stops of audio walks. */
export async function v321Record(): Promise<void> {
  try {
    V3W.list = await api<AudioWalk[]>('GET', 'walks');
  } catch (error) {
    return tell(error);
  }
  openSheet(
    html`${sheetHead(html`Record walk stops`, {
      sub: html`For guides registered at Marhalo Zandrel HQ. Record each stop in your own voice, in one language; the team listens first. You are paid for every play.`,
    })}<label class="field">Language<select id="v321L">${V37_LANGS.map(
      ([code, name]) => html`<option value="${code}">${name}</option>`,
    )}</select></label>${V3W.list.length ? V3W.list.map(walkGroup) : empty(html`No walks yet.`, false)}`,
  );
}

/** Starts to record a stop, or ends the recording of it. */
export async function v321Rec(button: HTMLButtonElement, walk: number, stop: number): Promise<void> {
  // One recording runs at a time. The button that started it ends it; a press on any other does
  // nothing meanwhile.
  if (FUN_REC.now) {
    if (button.ariaPressed === 'true') FUN_REC.now.stop();
    return;
  }
  const place = placeOf(walk, stop);
  const last = unsent.get(place);
  // What is still waiting goes out as it is, without opening the microphone.
  if (last) return send(button, last, walk, stop);
  // Read before the wait for the microphone, so a later change of the list does not relabel this
  // voice.
  const lang = $<HTMLSelectElement>('v321L')!.value;
  const allowed = await record({
    shows: () => button.isConnected && isOpen('sheet'),
    longest: LONGEST,
    tick: () => {},
    done: voice => {
      button.ariaPressed = 'false';
      draw(button, recordWord(place));
      // An absent or empty recording is not sent; the button already offers to record again.
      if (voice?.size) void send(button, { voice, lang }, walk, stop);
    },
  });
  if (!allowed) return toast(html`Allow the microphone to record`);
  // Permission was given but nothing is running any more, so the button must not turn to "Stop".
  if (!FUN_REC.now) return;
  button.ariaPressed = 'true';
  draw(button, html`■ Stop`);
}

async function send(button: HTMLButtonElement, spoken: Spoken, walk: number, stop: number): Promise<void> {
  const { voice, lang } = spoken;
  const place = placeOf(walk, stop);
  // Kept before the request starts, so a failure on the way cannot lose it.
  unsent.set(place, spoken);
  const form = new FormData();
  form.append('stop', String(stop));
  form.append('lang', lang);
  form.append('audio', voice, 'stop.webm');
  // Stops a second press from sending it twice. After success it stays disabled, until the sheet
  // is drawn anew.
  button.disabled = true;
  draw(button, html`Sending…`);
  try {
    const { message } = await api<{ message: string }>('POST', `walks/${walk}/audio`, form);
    unsent.delete(place);
    draw(button, html`✓ Sent`);
    toast(html`${message}`);
  } catch (error) {
    // When `isNo` holds, the same voice is not offered again and the button returns to "Record";
    // after other errors it says "Send again".
    if (isNo(error)) unsent.delete(place);
    button.disabled = false;
    draw(button, recordWord(place));
    tell(error);
  }
}
