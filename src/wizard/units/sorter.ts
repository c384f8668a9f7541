/*
 * Lets a person choose many photos, tap a room and then tap the photos that go to it, and saves
 * them together. The state hangs on the Units object of the draft: a photo's `to` holds the number
 * of the listing that gets it, and `target` says where the next tap sends one. Taps change that
 * state and redraw the block `unBk`. Saving waits for the uploads, reads the draft and its units
 * afresh, then writes target by target. The units must have been read before targets are worked
 * out, because the answer is used without a check.
 */
import { MOST_PHOTOS } from '../../places/limits';
import { keptEach } from '../../server/account/kept';
import { begunBy } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { filePicker } from '../../shell/parts/file-picker';
import { filesOf } from '../media/adding';
import {
  addPhotos,
  type ChosenPhotos,
  chosen,
  haveCome,
  photosChanged,
  picture,
  setPhotos,
} from '../media/chosen';
import { qzwQueue, qzwSaved, readDraft } from '../queue';
import { qzwSess, shows, UNITS } from '../state';
import { act } from '../steps/act';
import { named } from '../steps/title';
import { unitsSay } from './new-photos';
import { type Sorted, type Units, unitsOf } from './state';
import type { UnitsAnswer } from './types';
import { unitList } from './unit-list';

/** Sorts many photos at once between a listing and its units: tap a room, then its photos. */

const MOST = 30;

/**
 * Made at the first call and handed back as the same object afterwards, so taps, uploads and
 * drawing work on one list. The person is taken once, here, and the phone's copy stays filed under
 * them and the draft's number.
 */
export function sortedOf(at: Units): ChosenPhotos<Sorted> {
  if (at.sorted) return at.sorted;
  const { draft } = at;
  const by = begunBy();
  const phone = keptEach<Sorted[]>('qzw-sorted', by);
  at.sorted = {
    list: [],
    by,
    left: () => phone.of(draft.id),
    keep: list => phone.put(draft.id, list),
    draw: () => bkDraw(at),
    says: (now, refused) => unitsSay(at, now, refused, html`Photos ready — tap a room, then its photos`),
  };
  return at.sorted;
}

const COLOURS = [
  '#173a63',
  '#b5432e',
  '#1f7a55',
  '#7b4a9e',
  '#a8650f',
  '#0f7f8c',
  '#c2407a',
  '#5b6b1f',
  '#4a5bc4',
  '#6a4a3a',
];

/** The units of a listing as they are now. */
export async function readUnits(at: Units): Promise<UnitsAnswer> {
  at.answer = await api<UnitsAnswer>('GET', `wiz/items/${at.draft.id}/units`, undefined, {});
  return at.answer;
}

interface Target {
  id: number;
  title: Html;
  colour: string;
  /** What it has already. */
  photos: string[];
}

/**
 * The listing itself is at index 0 and its units follow. Colours go by position and start over
 * after ten: index 10 gives 10 % 10 = 0, the first colour again. The objects are new at each call,
 * so compare them by id across calls.
 */
function targetsOf({ draft, answer }: Units): Target[] {
  const main = { id: draft.id, title: html`${named(draft.title)} (main)`, photos: draft.photos };
  const units = answer!.units.map(({ id, title, photos }) => ({ id, title: html`${title}`, photos }));
  return [main, ...units].map((one, i) => ({ ...one, colour: COLOURS[i % COLOURS.length]! }));
}

/**
 * Counts photos that are still on their way too, so a room cannot be overfilled while uploads run.
 */
const given = (at: Units, { id }: Target): Sorted[] => sortedOf(at).list.filter(({ to }) => to === id);

/** What can be saved: the others are on their way. */
const arrived = (photos: Sorted[]): Sorted[] => photos.filter(({ url }) => url);

/** Who gets the photos which are tapped: the first room until another one is chosen. */
const chosenOf = ({ target }: Units, targets: Target[]): Target =>
  targets.find(({ id }) => id === target) ?? targets[1] ?? targets[0]!;

export const sorter = (at: Units): Html =>
  html`<h3>📷 Sort many photos at once</h3><p class="mut">Choose up to ${MOST} photos, tap a room, then tap its photos. Save adds them to each room.</p>${
    sortedOf(at).list.length < MOST &&
    html`<div class="x-buttons">${filePicker('image', html`📷 Choose photos`, on('change', 'bkAdd', self), { many: true })}</div>`
  }${sorting(at)}`;

/**
 * The block keeps its id even when empty, so that bkDraw has something to replace once photos are
 * chosen. `ready` is gathered through the targets: a photo whose room is no longer in the answer
 * counts as unsorted.
 */
function sorting(at: Units): Html {
  const sorted = sortedOf(at).list;
  if (!sorted.length) return html`<div id="unBk"></div>`;
  const targets = targetsOf(at);
  const now = chosenOf(at, targets);
  const ready = targets.flatMap(one => given(at, one));
  return html`<div id="unBk"><div class="un-t">${targets.map(
    one =>
      html`<button type="button" aria-pressed="${String(one === now)}" style="--c:${one.colour}" ${tap('bkTgt', one.id)}><span>${one.title}</span><b> · ${
        one.photos.length + given(at, one).length
      }/${MOST_PHOTOS}</b></button>`,
  )}</div><div class="m-tiles">${sorted.map((one, i) => {
    const target = targets.find(({ id }) => id === one.to);
    return html`<button type="button" class="un-ph ${!one.url && 'way'}" aria-pressed="${String(target !== undefined)}" aria-label="Photo ${i + 1}" ${
      target && html`style="--c:${target.colour}"`
    } ${tap('bkPick', i)}>${picture(one)}${target && html`<b>${target.title}</b>`}</button>`;
  })}</div><p class="mut" role="status">${
    ready.length < sorted.length
      ? html`${ready.length} of ${sorted.length} sorted — the rest are left out`
      : html`${ready.length} of ${sorted.length} sorted`
  }</p><button type="button" class="btn gold wide" ${(at.saving || !ready.length) && 'disabled'} ${tap('bkSave', self)}>Save all</button></div>`;
}

/**
 * Uploads may finish while another step is open, and then there is nothing here to redraw.
 */
function bkDraw(at: Units): void {
  if (shows(at.draft, UNITS)) redraw($('unBk'), sorting(at));
}

export async function bkAdd(picker: HTMLInputElement): Promise<void> {
  // With 28 photos in the list, 30 - 28 leaves room for the first two of those picked.
  const sorted = sortedOf(unitsOf(qzwSess!.it!));
  await addPhotos(sorted, chosen(filesOf(picker).slice(0, MOST - sorted.list.length)));
}

export function bkTgt(id: number): void {
  const at = unitsOf(qzwSess!.it!);
  at.target = id;
  bkDraw(at);
}

/** Gives a photo to the current target, or takes it back. */
export function bkPick(index: number): void {
  const at = unitsOf(qzwSess!.it!);
  const photo = sortedOf(at).list[index]!;
  const target = chosenOf(at, targetsOf(at));
  // Tapping again takes the photo back, a full room refuses it, and otherwise it moves here even
  // if another room had it. Six saved photos and two given ones make eight, so a ninth is refused.
  if (photo.to === target.id) photo.to = undefined;
  else if (target.photos.length + given(at, target).length >= MOST_PHOTOS)
    return qzwStatus(html`${target.title} already has 8 photos`, true);
  else photo.to = target.id;
  photosChanged(sortedOf(at));
}

export const bkSave = (button: HTMLElement): Promise<void> =>
  act(button, async draft => {
    const at = unitsOf(draft);
    // Redraws during the wait keep the button disabled; the flag is taken back after a failure
    // too, so that saving can be tried again.
    at.saving = true;
    try {
      await saveSorted(at);
    } finally {
      at.saving = false;
      bkDraw(at);
    }
  });

/** Photos that are sorted are waited for, also when they are still on their way. */
async function saveSorted(at: Units): Promise<void> {
  const sorted = sortedOf(at);
  const waited = sorted.list.filter(({ to }) => to !== undefined);
  if (!(await haveCome(sorted, waited))) return;
  // A colleague may have added some meanwhile.
  await Promise.all([readDraft(at.draft.id), readUnits(at)]);
  // Worked out after the fresh read, so that photos added by a colleague count towards the limit.
  const targets = targetsOf(at).filter(one => arrived(given(at, one)).length > 0);
  // Must come before the saving, which takes photos off the list and would hide that a room had
  // too many.
  const full = targets.find(one => one.photos.length + given(at, one).length > MOST_PHOTOS);
  const rest = arrived(sorted.list).filter(({ to }) => !targets.some(({ id }) => id === to));
  // One after another: if a request fails, the rooms before it are done and off the list, while
  // the later ones and the unsorted photos stay for the next try.
  for (const target of targets) await save(at, target);
  leave(at, rest);
  photosSorted(
    at,
    full ? html`${full.title} already has 8 photos` : html`Photos saved to ${targets.length} [room|rooms] ✓`,
  );
}

/** Draws what has changed once photos were sorted; what is typed for a new unit stays. */
function photosSorted(at: Units, says: Html): void {
  if (!shows(at.draft, UNITS)) return;
  // The message goes into this drawing alone and is not stored on `at`.
  draw($('unL'), unitList({ ...at, says }));
  draw($('unS'), sorter(at));
  $('qzwB')!.scrollTop = 0;
}

function leave(at: Units, photos: Sorted[]): void {
  const sorted = sortedOf(at);
  setPhotos(
    sorted,
    sorted.list.filter(one => !photos.includes(one)),
  );
}

/** What was saved leaves the sorter: a second try would save it twice. */
async function save(at: Units, target: Target): Promise<void> {
  // A room with six photos that was given three takes 8 - 6 = 2; the third stays in the sorter.
  const saved = arrived(given(at, target)).slice(0, MOST_PHOTOS - target.photos.length);
  const photos = [...target.photos, ...saved.map(({ url }) => url!)];
  if (target.id === at.draft.id) {
    qzwQueue({ photos }, at.draft, true);
    void qzwSaved(at.draft);
  } else {
    await api('PATCH', `wiz/items/${target.id}`, { photos });
    // Keeps the answer in step with the server, so that the next drawing counts and shows the new
    // photos.
    at.answer!.units.find(({ id }) => id === target.id)!.photos = photos;
  }
  leave(at, saved);
}
