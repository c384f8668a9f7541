/*
 * Takes an elder's story as a recording or an audio file, keeps it on the phone and sends it with
 * the form. The sound lives in `telling` and in the phone's database, and `hold` is what changes
 * both, so they stay in step. The typed words are kept apart from it, in `words`. Opening the
 * sheet brings both back; a finished upload clears both, while throwing the recording away leaves
 * the words.
 */
import './stay.css';
import { cmXhr } from '../../media/upload-form';
import { kept } from '../../server/account/kept';
import { needAccount } from '../../server/account/need-account';
import { whose } from '../../server/account/person';
import { v310Get, v310Put } from '../../server/copies/kept-values';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, input, refill } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { closeSheetOf, isOpen, openSheet } from '../../shell/sheets/sheets';
import { FUN_REC, record } from '../../shell/speech/recorder';
import { hhmm } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import { storyPlace } from './state';

/**
 * What an elder tells, in their own voice. Nobody can ask them for it a second time: the phone keeps the recording until it
 * is sent or thrown away.
 */

/** What was typed beside the recording. */
const words = kept<Record<string, string>>('qz-elder', {});

/** The recording, and where it can be heard. */
const telling = { sound: undefined as Blob | undefined, address: '' };

/**
 * Puts a new sound in place of the old one, or clears it when called without one. The old object
 * URL is revoked first, as the browser would otherwise keep that sound in memory until the page
 * goes. Memory changes at once; the promise stands for the write to the database, under the
 * person's own key, such as `elder:7` for person 7.
 */
function hold(sound?: Blob): Promise<void> {
  URL.revokeObjectURL(telling.address);
  Object.assign(telling, { sound, address: sound ? URL.createObjectURL(sound) : '' });
  return v310Put(storyPlace(whose()), sound);
}

/**
 * Shows either the player or the ways to add a sound, so the sheet offers a new recording only
 * after the old one is thrown away.
 */
const recording = (): Html =>
  telling.sound
    ? html`<audio class="st-play" src="${telling.address}" controls></audio><button type="button" class="btn" ${tap('dropElderRecording', self)}>Throw it away</button>`
    : html`<div class="x-buttons"><button type="button" class="btn gold" id="v313r" ${tap('v313Rec')}>● Record</button><label class="btn file-p">Upload a recording<input type="file" accept="audio/*" ${on(
        'change',
        'pickElderRecording',
        self,
      )}></label></div>`;

/**
 * Redraws this part alone; the typed fields around it stay as they are.
 */
const drawRecording = (): void => draw($('v313rec'), recording());

/**
 * The first of each pair is sent as `consent_how`, the second is what the person reads.
 */
const NAMED = (): [how: string, name: Html][] => [
  ['named', html`With their name`],
  ['first', html`First name only`],
  ['anon', html`Not named`],
];

export async function v313Oral(): Promise<void> {
  if (!needAccount(call('v313Oral'))) return;
  // Comes before `openSheet`, because `recording` draws from memory. Reading by person also
  // replaces a story that somebody else left in memory. During a recording it is skipped, so that
  // the older stored sound does not get in its way.
  if (!FUN_REC.now) await hold(await v310Get<Blob>(storyPlace(whose())));
  openSheet(
    html`${sheetHead(html`Record an elder’s story`, {
      sub: html`Ask first. Tell them it will be kept by Marhalo Zandrel and may be shared on the map, and how they want to be named.`,
    })}<form id="v313f" data-keeps novalidate ${on(
      'submit',
      'v313Send',
      self,
    )} ${on('input', 'keepElderWords', self)}>${field('text', 'speaker', 'Who is speaking', {
      placeholder: html`e.g. Mzee Bakari, boat builder`,
      enter: 'next',
      more: html`maxlength="80"`,
    })}${field('text', 'title', 'Title', {
      placeholder: html`e.g. Building a jahazi in Matondoni`,
      enter: 'next',
      more: html`maxlength="120"`,
    })}<label class="field">In a few words (optional)<textarea name="summary" rows="3" maxlength="1000"></textarea></label><div id="v313rec">${recording()}</div><p id="v313s" class="mut" role="status"></p><label class="field">How they want to be named<select name="consent_how">${NAMED().map(
      ([how, name]) => html`<option value="${how}">${name}</option>`,
    )}</select></label><label class="check"><input type="checkbox" name="consent">The speaker agreed that this story is kept and shared</label><button class="btn gold wide">Send to the team</button></form>`,
  );
  refill($<HTMLFormElement>('v313f')!, words.get());
}

/** What is typed is there again when the sheet is. */
export function keepElderWords(form: HTMLFormElement): void {
  // The consent tick is left out on purpose of this list: it has to be given again whenever the
  // sheet is built anew.
  const fields = ['speaker', 'title', 'summary', 'consent_how'];
  words.set(Object.fromEntries(fields.map(name => [name, input(form, name).value])));
}

const say = (words: Html): void => draw($('v313s'), words);

/** Starts the recording, or ends the one under way. */
export async function v313Rec(): Promise<void> {
  // One button does both: with a recorder under way, a tap stops it.
  if (FUN_REC.now) return FUN_REC.now.stop();
  const form = $('v313f')!;
  const allowed = await record({
    // Asks for this very form and not for its id, since a sheet opened again has a new form with
    // the same id.
    shows: () => form.isConnected && isOpen('sheet'),
    // Seconds are divided by 60 before formatting: 90 goes in as 1.5, so the whole part counts
    // minutes.
    tick: seconds => say(html`● Recording ${hhmm(seconds / 60)}`),
    // Not awaited, yet `hold` has set `telling` before its write begins, so a draw that follows
    // already finds the sound.
    keep: sound => void hold(sound),
    done: () => {
      drawRecording();
      say(html`Kept on this phone until you send it`);
    },
  });
  if (!allowed) toast(html`Allow the microphone to record`);
  else if (FUN_REC.now) draw($('v313r'), html`■ Stop`);
}

export async function pickElderRecording({ files }: HTMLInputElement): Promise<void> {
  // Without a chosen file, the sound held so far stays.
  const file = files?.[0];
  if (!file) return;
  await hold(file);
  drawRecording();
  say(html`Ready: ${file.name}`);
}

export async function dropElderRecording(button: HTMLButtonElement): Promise<void> {
  // The first tap only turns the button into the question; a second one gets past this line.
  if (!sure(button, 'Throw it away for good?')) return;
  await hold();
  drawRecording();
  say(html``);
}

const PATIENCE = 5000;

/** Where it was told, when the phone says so. */
const position = (): Promise<GeolocationCoordinates | undefined> =>
  new Promise(found => {
    // Resolves with undefined where there is no position, as it does on refusal or after the five
    // seconds. It never rejects, so the story goes out without a place.
    if (!navigator.geolocation) return found(undefined);
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => found(coords),
      () => found(undefined),
      { timeout: PATIENCE },
    );
  });

export function v313Send(form: HTMLFormElement): Promise<void> | void {
  // Taken once, so the sound that was checked is the one sent, even after the wait for the
  // position.
  const { sound } = telling;
  if (!sound || FUN_REC.now) return toast(html`Record or upload the story first`);
  if (!input(form, 'consent').checked) return toast(html`The speaker must agree first`);
  if (!SV.on) return void xOffline();
  return sendForm(form, 'title', async () => {
    const story = new FormData(form);
    // A ticked box would go in as "on"; this makes it "1". The file input has no name and is not
    // in the form data, so the sound is added from memory: `audio/mp4` becomes `story.m4a`,
    // `audio/webm` becomes `story.webm`.
    story.set('consent', '1');
    story.set('audio', sound, `story.${sound.type.includes('mp4') ? 'm4a' : 'webm'}`);
    const at = await position();
    if (at)
      for (const [name, value] of [
        ['lat', at.latitude],
        ['lng', at.longitude],
      ] as const)
        story.set(name, String(value));
    const { message } = await cmXhr<{ message: string }>('stories/oral', story, share =>
      say(html`Sending ${Math.round(share * 100)}%`),
    );
    // Reached only after the upload succeeded. If it fails, recording and words are both still
    // there for another try.
    await hold();
    words.remove();
    closeSheetOf(form);
    toast(html`${serverText(message)}`, 4000);
  });
}
