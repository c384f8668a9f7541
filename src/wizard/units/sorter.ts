import { MOST_PHOTOS } from '../../places/limits';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { filePicker } from '../../shell/parts/file-picker';
import { filesOf } from '../media/adding';
import { thumb } from '../media/thumb';
import { noSignal, photoUp } from '../media/uploads';
import { qzwQueue, qzwSaved } from '../queue';
import { qzwSess, shows, UNITS } from '../state';
import { act } from '../steps/act';
import { named } from '../steps/title';
import { type Units, unitsOf } from './state';
import { unitList } from './unit-list';

/** Sorts many photos at once between a listing and its units: tap a room, then its photos. */

const MOST = 30;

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

interface Target {
  id: number;
  title: Html;
  colour: string;
  /** What it has already. */
  photos: string[];
}

function targetsOf({ draft, answer }: Units): Target[] {
  const main = { id: draft.id, title: html`${named(draft.title)} (main)`, photos: draft.photos };
  const units = answer!.units.map(({ id, title, photos }) => ({ id, title: html`${title}`, photos }));
  return [main, ...units].map((one, i) => ({ ...one, colour: COLOURS[i % COLOURS.length]! }));
}

const given = ({ sorted }: Units, { id }: Target): string[] =>
  sorted.filter(({ to }) => to === id).map(({ url }) => url);

export const sorter = (at: Units): Html =>
  html`<h3>📷 Sort many photos at once</h3><p class="mut">Choose up to ${MOST} photos, tap a room, then tap its photos. Save adds them to each room.</p>${
    at.sorted.length < MOST &&
    html`<div class="x-buttons">${filePicker('image', html`📷 Choose photos`, on('change', 'bkAdd', self), { many: true })}</div>`
  }${sorting(at)}`;

function sorting(at: Units): Html {
  const { sorted, answer } = at;
  if (!sorted.length) return html`<div id="unBk"></div>`;
  const targets = targetsOf(at);
  const now = at.target ?? answer!.units[0]!.id;
  const ready = sorted.filter(({ to }) => to !== undefined).length;
  return html`<div id="unBk"><div class="un-t">${targets.map(
    one =>
      html`<button type="button" aria-pressed="${String(one.id === now)}" style="--c:${one.colour}" ${tap('bkTgt', one.id)}>${one.title} · ${
        one.photos.length + given(at, one).length
      }/${MOST_PHOTOS}</button>`,
  )}</div><div class="m-tiles">${sorted.map(({ url, to }, i) => {
    const target = targets.find(({ id }) => id === to);
    return html`<button type="button" class="un-ph" aria-pressed="${String(target !== undefined)}" aria-label="Photo ${i + 1}" ${
      target && html`style="--c:${target.colour}"`
    } ${tap('bkPick', i)}>${thumb(url)}${target && html`<b>${target.title}</b>`}</button>`;
  })}</div><p class="mut" role="status">${
    ready < sorted.length
      ? html`${ready} of ${sorted.length} sorted — the rest are left out`
      : html`${ready} of ${sorted.length} sorted`
  }</p><button type="button" class="btn gold wide" ${ready === 0 && 'disabled'} ${tap('bkSave', self)}>Save all</button></div>`;
}

function bkDraw(at: Units): void {
  if (shows(at.draft, UNITS)) redraw($('unBk'), sorting(at));
}

export async function bkAdd(picker: HTMLInputElement): Promise<void> {
  const at = unitsOf(qzwSess!.it!);
  const files = filesOf(picker).slice(0, MOST - at.sorted.length);
  const failed: Html[] = [];
  const says = (text: Html, bad = false): void => {
    if (shows(at.draft, UNITS)) qzwStatus(text, bad);
  };
  for (const [i, file] of files.entries()) {
    says(html`Photo ${i + 1} of ${files.length}: making it ready…`);
    try {
      at.sorted.push({ url: await photoUp(file, () => says(noSignal())) });
      bkDraw(at);
    } catch (error) {
      failed.push(html`${file.name}: ${(error as Error).message}`);
    }
  }
  if (failed.length) says(html`${failed.map(one => html`${one} `)}`, true);
  else if (files.length) says(html`Photos ready — tap a room, then its photos`);
}

export function bkTgt(id: number): void {
  const at = unitsOf(qzwSess!.it!);
  at.target = id;
  bkDraw(at);
}

/** Gives a photo to the current target, or takes it back. */
export function bkPick(index: number): void {
  const at = unitsOf(qzwSess!.it!);
  const photo = at.sorted[index]!;
  const now = at.target ?? at.answer!.units[0]!.id;
  const target = targetsOf(at).find(({ id }) => id === now)!;
  if (photo.to === now) photo.to = undefined;
  else if (target.photos.length + given(at, target).length >= MOST_PHOTOS)
    return qzwStatus(html`${target.title} already has 8 photos`, true);
  else photo.to = now;
  bkDraw(at);
}

export const bkSave = (button: HTMLElement): Promise<void> =>
  act(button, async draft => {
    const at = unitsOf(draft);
    const targets = targetsOf(at).filter(one => given(at, one).length > 0);
    try {
      for (const target of targets) await save(at, target);
    } finally {
      bkDraw(at);
    }
    at.sorted = [];
    photosSorted(at, html`Photos saved to ${targets.length} [room|rooms] ✓`);
  });

/** Draws what has changed once photos were sorted; what is typed for a new unit stays. */
function photosSorted(at: Units, says: Html): void {
  if (!shows(at.draft, UNITS)) return;
  draw($('unL'), unitList({ ...at, says }));
  draw($('unS'), sorter(at));
  $('qzwB')!.scrollTop = 0;
}

/** What was saved leaves the sorter: a second try would save it twice. */
async function save(at: Units, target: Target): Promise<void> {
  const photos = [...target.photos, ...given(at, target)].slice(0, MOST_PHOTOS);
  if (target.id === at.draft.id) {
    qzwQueue({ photos }, at.draft, true);
    void qzwSaved(at.draft);
  } else {
    await api('PATCH', `wiz/items/${target.id}`, { photos });
    at.answer!.units.find(({ id }) => id === target.id)!.photos = photos;
  }
  at.sorted = at.sorted.filter(({ to }) => to !== target.id);
}
