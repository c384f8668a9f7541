import { filmForm } from '../../media/film-form';
import { QZLightUp } from '../../media/reel/light-copy';
import { qzwShrink } from '../../media/shrink';
import type { UploadedVideo } from '../../media/types';
import { sendPhoto } from '../../media/upload';
import { cmXhr } from '../../media/upload-form';
import { MOST_CLIPS, MOST_PHOTOS } from '../../places/limits';
import { kept, keptIds } from '../../server/account/kept';
import { sentInTheEnd, stillHere, WAITS, type Waits } from '../../server/account/saves-itself';
import { v310Get, v310Put } from '../../server/copies/kept-values';
import { whyRefused } from '../../server/requests/answer';
import { now, randomText } from '../../shell/clock';
import { type Html, html, label } from '../../shell/markup';
import { qzwStatus } from '../../shell/panel/panel';
import { holdBeside, isShown, qzwQueue } from '../queue';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { drawClips, drawMedia } from './media';
import { showAll } from './previews';
import { onPhone } from './thumb';
import { type Line, lineOf, type Outgoing, waitingPhotos } from './waiting';

/**
 * Photos and films on their way to the server. They belong to the draft for which they were chosen, whatever opens and
 * closes; until they are there the phone keeps them, also when the app is closed.
 */

// ---- on the phone ----

const KEPT = 'qzw-media-';
const keysOf = (draft: ListingDraft) =>
  kept<string[]>(`${KEPT}${draft.id}`, [], undefined, undefined, lineOf(draft).by);

/** The listings for which the phone keeps something that this person has chosen. */
export const keptMedia = (): number[] => keptIds(KEPT);

async function keep(draft: ListingDraft, one: Outgoing): Promise<void> {
  one.key ??= `qzw-media-${draft.id}-${now()}-${randomText(6)}`;
  await v310Put(one.key, one);
  const { list, refused } = lineOf(draft);
  if ([...list, ...refused].includes(one)) keysOf(draft).set([...new Set([...keysOf(draft).get(), one.key])]);
}

/** What another tab has chosen meanwhile stays. */
function forgetKeys(draft: ListingDraft, gone: (string | undefined)[]): void {
  const keys = keysOf(draft);
  const left = keys.get().filter(key => !gone.includes(key));
  if (left.length) keys.set(left);
  else keys.remove();
}

function forget(draft: ListingDraft, one: Outgoing): void {
  const line = lineOf(draft);
  line.list = line.list.filter(other => other !== one);
  line.refused = line.refused.filter(other => other !== one);
  forgetKeys(draft, [one.key]);
  if (one.key) void v310Put(one.key, undefined);
}

/** What an earlier day left on the phone goes out now. */
export function sendKept(draft: ListingDraft): Promise<void> {
  const line = lineOf(draft);
  line.whole ??= Promise.all(
    keysOf(draft)
      .get()
      .map(async key => ({ key, one: await v310Get<Outgoing>(key) })),
  ).then(kept => {
    const all = kept.flatMap(({ key, one }) => (one ? { ...one, key, found: true as const } : []));
    line.list.push(...all.filter(({ why }) => !why));
    for (const one of all) if (one.why) leaveOut(draft, one);
    forgetKeys(
      draft,
      kept.flatMap(({ key, one }) => (one ? [] : key)),
    );
    if (!all.length) return;
    drawMedia(draft);
    show(draft, all);
    void sendAll(draft);
  });
  return line.whole;
}

/** The draft is gone for good, and so is what was meant for it. */
export function forgetMedia(draft: ListingDraft): void {
  const { list, refused } = lineOf(draft);
  for (const one of [...list, ...refused]) forget(draft, one);
  keysOf(draft).remove();
}

// ---- on the way ----

/** Sends photos or a film after those that wait already. */
export async function sendLater(draft: ListingDraft, ...more: Outgoing[]): Promise<void> {
  await sendKept(draft);
  for (const one of more) one.agreed = !isShown(draft);
  lineOf(draft).list.push(...more);
  waits(draft);
  drawMedia(draft);
  show(draft, more);
  const kept = Promise.all(more.map(one => keep(draft, one)));
  void sendAll(draft);
  await kept;
}

const show = (draft: ListingDraft, all: readonly Outgoing[]): void =>
  void showAll(
    all.filter(({ film }) => !film),
    () => drawMedia(draft),
  );

/** What was chosen for a listing that others see joins it with the button of all its changes; what was refused holds that up. */
function waits(draft: ListingDraft): void {
  const { list, refused } = lineOf(draft);
  const isHeld = isShown(draft) && list.some(({ agreed }) => !agreed);
  const why = refused.map(({ name, why }) => `${name}: ${why}`)[0];
  holdBeside(
    draft,
    'Photos',
    why || isHeld ? { save: () => agree(draft), drop: () => leave(draft), why } : undefined,
  );
}

async function agree(draft: ListingDraft): Promise<void> {
  const { list } = lineOf(draft);
  for (const one of list) one.agreed = true;
  await Promise.all(list.map(one => keep(draft, one)));
  waits(draft);
}

function leave(draft: ListingDraft): void {
  const { list, refused } = lineOf(draft);
  for (const one of [...list.filter(({ agreed }) => !agreed), ...refused]) forget(draft, one);
}

/** Its person does without what was refused. */
export function qzwLeaveOut(at: number): void {
  const draft = qzwSess!.it!;
  const line = lineOf(draft);
  forget(draft, line.refused[at]!);
  line.warnings = [];
  waits(draft);
  drawMedia(draft);
}

/** What is being done with a draft's film. */
export function saysOfFilm(draft: ListingDraft, film?: Html, filmFailed = false): void {
  Object.assign(lineOf(draft), { film, filmFailed });
  drawClips(draft);
}

const says = (draft: ListingDraft, text: Html): void => {
  if (qzwSess?.it === draft) qzwStatus(text);
};

function sendAll(draft: ListingDraft): Promise<void> {
  const line = lineOf(draft);
  line.running ??= inOneTab(draft, () => sendEach(draft, line)).finally(() => {
    Object.assign(line, { gone: 0, running: undefined });
  });
  return line.running;
}

/** Each tab finds the same photos on the phone: one at a time sends them. */
const inOneTab = (draft: ListingDraft, send: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(`${KEPT}${draft.id} ${lineOf(draft).by()}`, send) : send();

/** Waits until everything has left the phone. */
export const allSent = (draft: ListingDraft): Promise<void> | undefined => lineOf(draft).running;

async function sendEach(draft: ListingDraft, line: Line): Promise<void> {
  while (line.list.length)
    await sentInTheEnd(
      () => sendNext(draft, line),
      why => tellWaiting(draft, why),
      line.by,
    );
  waits(draft);
}

/** A film takes long: photos that were chosen after it go first. */
const nextIn = ({ list }: Line): Outgoing | undefined => list.find(({ film }) => !film) ?? list[0];

async function sendNext(draft: ListingDraft, line: Line): Promise<void> {
  const next = nextIn(line);
  // Its person may have taken it away meanwhile.
  if (!next) return;
  if (next.found && !(await v310Get(next.key!))) {
    // Another tab has sent it.
    line.list = line.list.filter(one => one !== next);
    return drawMedia(draft);
  }
  next.why = await whyRefused(next.film ? sendFilm(draft, next) : sendOne(draft, next));
  if (!next.film) line.gone++;
  forget(draft, next);
  if (next.why) {
    leaveOut(draft, next);
    await keep(draft, next);
  }
  drawMedia(draft);
}

async function sendOne(draft: ListingDraft, one: Outgoing): Promise<void> {
  const { by, gone, warnings } = lineOf(draft);
  const which = [gone + 1, gone + waitingPhotos(draft).length] as const;
  if (!one.ready) {
    says(draft, html`Photo ${which[0]} of ${which[1]}: making it ready…`);
    const { file, warn, w, h, lum } = await qzwShrink(one.file);
    if (warn) warnings.push(label(warn));
    const meta = w && h && lum !== undefined ? { w, h, lum } : undefined;
    Object.assign(one, { file, meta, ready: true });
    drawMedia(draft);
    await keep(draft, one);
  }
  says(draft, html`Photo ${which[0]} of ${which[1]}: uploading…`);
  stillHere(by);
  const { url } = await sendPhoto(one.file);
  onPhone.set(url, URL.createObjectURL(one.file));
  if (qzwSess?.it === draft && one.meta) qzwSess.meta[url] = one.meta;
  qzwQueue({ photos: [...draft.photos, url].slice(0, MOST_PHOTOS) }, draft, one.agreed);
}

async function sendFilm(draft: ListingDraft, { file, poster, light, agreed }: Outgoing): Promise<void> {
  saysOfFilm(draft, html`Uploading the reel…`);
  const answer = await cmXhr<UploadedVideo>('upload/video', await filmForm(file, poster));
  QZLightUp(light, answer.url);
  const clip = { url: answer.url, ...(answer.poster && { poster: answer.poster }) };
  saysOfFilm(draft);
  qzwQueue({ clips: [...draft.clips, clip].slice(0, MOST_CLIPS) }, draft, agreed);
}

function leaveOut(draft: ListingDraft, one: Outgoing): void {
  const { film, name, why } = one;
  const line = lineOf(draft);
  line.refused.push(one);
  if (film) saysOfFilm(draft, html`Could not add the video: ${why}`, true);
  else line.warnings.push(html`${name}: ${why}`);
}

function tellWaiting(draft: ListingDraft, why: Waits): void {
  says(draft, label(WAITS[why]));
  if (nextIn(lineOf(draft))?.film)
    saysOfFilm(draft, html`The video is kept on this phone and goes out with the next signal`);
}
