/*
 * Lists the town's sounds, plays one, and takes in new ones from the microphone or a file. Both
 * ways in meet in `funSoundFile`, which fills `naming` and opens the form for the title. Saving
 * goes through `sendWithPlace`, which finds the position before the sound is posted. `naming`
 * outlives the sheet, so the form can be opened again with the same sound after a failure.
 */
import './boards.css';
import { api, img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dayIn } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { FUN_REC, record } from '../../shell/speech/recorder';
import { joined } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { funNeed } from './gate';
import { funLayersLoad } from './layers';
import { toCheck } from './parts';
import { FUN } from './state';
import type { CultureSound } from './types';
import { type Position, sendWithPlace } from './where';

/** What the town sounds like, recorded by the people who hear it. */

const LONGEST = 60_000;

/** The sound that waits for its name, where the page can play it, and the place with which it has gone out. */
const naming = { file: null as Blob | null, address: '', title: '', from: undefined as Position | undefined };

const row = ({ id, title, who }: CultureSound): Html =>
  html`<button class="x-row" ${tap('funSoundView', id)}><span class="x-row-i">${ki('speaker')}</span><span class="x-row-t"><b>${title}</b><small>by ${who}</small></span><span class="x-row-go" aria-hidden="true">${ki('play')}</span></button>`;

const recordWord = (): Html => html`🎙 Record`;

/**
 * While the server is on and nobody is signed in, the record button leads to `funNeed` and there
 * is no upload. Otherwise both ways are offered.
 */
const controls = (): Html =>
  SV.on && !SV.user
    ? html`<button class="btn gold" ${tap('funNeed', call('funSounds'))}>${recordWord()}</button>`
    : html`<button class="btn gold" id="funRecB" ${tap('funRec')}>${recordWord()}</button><label class="btn file-p">⬆ Upload<input type="file" accept="audio/*" ${on(
        'change',
        'funSoundPicked',
        self,
      )}></label>`;

/**
 * `funRec` finds its button and its status line by the ids given here and in `controls`, so they
 * must change together.
 */
const board = (): Html =>
  html`${sheetHead(html`🔊 Sounds of Zandrel`, {
    sub: html`The call to prayer across the rooftops, a dhow being built, donkeys in the lane, taarab on a wedding night. Record up to a minute — the team listens, then it is on the map. Ask people before recording them.`,
  })}<div class="x-buttons">${controls()}</div><p class="cu-rec" id="funRecS" role="status"></p>${toCheck()}${
    FUN.sounds.length
      ? html`<div class="x-card">${FUN.sounds.map(row)}</div>`
      : empty(html`No sounds yet — be the first to record Zandrel.`, false)
  }`;

/**
 * Loading is awaited only when the list is empty; a filled list opens at once with what it has.
 */
export async function funSounds(): Promise<void> {
  if (!FUN.sounds.length) await funLayersLoad(true);
  openSheet(board());
}

/**
 * The sound is looked up in the loaded list, so an unknown id opens nothing. Whoever posted it may
 * remove it, and others may report it.
 */
export function funSoundView(id: number): void {
  const sound = FUN.sounds.find(one => one.id === id);
  if (!sound) return;
  const { title, who, created_at, url, mine } = sound;
  openSheet(
    html`${sheetHead(html`🔊 ${title}`, {
      sub: html`Recorded by ${joined(who, dayIn(created_at.slice(0, 10), 'brief'))}`,
    })}<audio class="cu-play" src="${img(url)}" controls autoplay></audio><div class="x-buttons">${
      mine
        ? html`<button class="btn" ${tap('funDel', 'sounds', id, self)}>Remove</button>`
        : html`<button class="btn" ${tap('funReport', 'sounds', id, self)}>⚑ Report</button>`
    }</div>`,
  );
}

// ---- recording ----

/** Starts a recording, or ends the one under way. */
export async function funRec(): Promise<void> {
  // One button starts and stops, so this comes before the other checks: a second tap must end the
  // recording rather than ask for a new one.
  if (FUN_REC.now) return FUN_REC.now.stop();
  if (!funNeed(call('funSounds'))) return;
  const status = $('funRecS')!;
  const allowed = await record({
    // The status line belongs to the board on which the recording began. Once that board is
    // replaced or the sheet closed, this turns false.
    shows: () => status.isConnected && isOpen('sheet'),
    longest: LONGEST,
    tick: seconds => draw(status, html`● Recording ${seconds} s`),
    // The button gets its first word back even when no sound came out; only a real sound moves on
    // to the form. The button is looked up anew, since the board may have been drawn again
    // meanwhile.
    done: sound => {
      draw($('funRecB'), recordWord());
      if (sound) funSoundFile(sound);
    },
  });
  // Being allowed does not mean that a recording is still running, so the button says Stop only
  // while `FUN_REC.now` is set.
  if (!allowed) toast(html`The microphone is off — allow it, or upload a sound instead`, 4000);
  else if (FUN_REC.now) draw($('funRecB'), html`■ Stop`);
}

export function funSoundPicked(field: HTMLInputElement): void {
  const file = field.files?.[0];
  if (file) funSoundFile(file);
}

function funSoundFile(file: Blob): void {
  if (!funNeed(call('funSounds'))) return;
  // An object URL keeps its file in memory until it is released, so the previous sound's is given
  // up before a new one is made.
  URL.revokeObjectURL(naming.address);
  // `from` must be cleared too, or the new sound would go out with the place of the one before.
  Object.assign(naming, { file, address: URL.createObjectURL(file), title: '', from: undefined });
  soundForm();
}

/**
 * Takes everything from `naming` and needs no arguments, which lets `sendWithPlace` call it to
 * bring the form back.
 */
const soundForm = (): void =>
  openSheet(
    html`${sheetHead(html`🔊 Name your sound`)}<audio class="cu-play" src="${naming.address}" controls></audio><form novalidate ${on(
      'submit',
      'funSoundSave',
      self,
    )}><label class="field">What is it?<input name="title" maxlength="80" autocomplete="off" value="${
      naming.title
    }" placeholder="Adhan at dusk over Shela"></label><button class="btn gold wide">📍 Save it where I recorded</button></form>`,
  );

const ENDINGS: [type: string, ending: string][] = [
  ['mp4', 'm4a'],
  ['ogg', 'ogg'],
  ['mpeg', 'mp3'],
];

/**
 * The type may carry more than the format, so a part of it is enough: "audio/ogg;codecs=opus"
 * gives "sound.ogg". A type that matches no entry, such as "audio/wav", gives "sound.webm".
 */
export const soundName = (type: string): string =>
  `sound.${ENDINGS.find(([part]) => type.includes(part))?.[1] ?? 'webm'}`;

export async function funSoundSave(form: HTMLFormElement): Promise<void> {
  // Kept before the search for the place, because a tap on the map closes the sheet and the title
  // typed there would be lost.
  naming.title = typed(form, 'title');
  if (!naming.title) return toast(html`Give it a name`);
  const send = async (here: Position): Promise<void> => {
    // After a lost answer it is still the same sound, wherever the phone is by then.
    naming.from ??= here;
    const { lat, lng } = naming.from;
    const body = new FormData();
    const file = naming.file!;
    body.append('audio', file, soundName(file.type));
    for (const [name, value] of Object.entries({ title: naming.title, lat, lng }))
      body.append(name, String(value));
    // If this throws, the sheet is not closed here and `naming` stays filled, so the same sound
    // can be sent again.
    const { status } = await api<{ status: string }>('POST', 'sounds', body);
    closeSheet();
    toast(
      status === 'live' ? html`🔊 On the map` : html`🔊 Asante! The team listens, then it is on the map`,
      4000,
    );
    // Not awaited: the sound has been sent, and the form need not wait for the lists to load.
    void funLayersLoad(true);
  };
  await sendWithPlace(form, 'title', send, soundForm);
}
