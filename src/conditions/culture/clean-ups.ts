/*
 * Ranks the villages by the bags of rubbish they gathered this month, and takes in new clean-ups
 * with a photo. The board leads to the form, and submitting the form reads its fields into
 * `adding`, asks `sendWithPlace` for a position and posts both through `oneTap`. `adding` outlives
 * the form, so a form that is drawn again still holds what was typed. A post that succeeds leads
 * back to the board.
 */
import './boards.css';
import { photoIn, photoSlot } from '../../media/photo-slot';
import { oneTap } from '../../server/requests/one-tap';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { peopleText, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { funNeed } from './gate';
import { openBoard, postRow, toCheck } from './parts';
import type { CleanUp, CleanUpBoard } from './types';
import { FUN_VIL } from './villages';
import { sendWithPlace } from './where';

/** Which village keeps its beach cleanest this month. */

export const bagsText = (count: number): Html => html`${count} [bag|bags]`;

/**
 * The bars are relative to the village with the most bags: with 12 and 5 bags they are 100% and
 * 42% wide. The least divisor is 1, so villages that all have 0 bags get empty bars instead of a
 * division by zero. Nothing is sorted here: the cup goes to whichever village comes first in the
 * answer.
 */
function ranking(villages: CleanUpBoard['villages']): Html {
  const most = Math.max(1, ...villages.map(({ bags }) => bags));
  return html`<ol class="cu-rank">${villages.map(
    ({ village, bags }, at) =>
      html`<li><b>${at === 0 && '🏆 '}${village}</b><span>${bagsText(bags)}</span><i style="width:${Math.round((100 * bags) / most)}%"></i></li>`,
  )}</ol>`;
}

const recent = ({ photo, village, bags, people, who, created_at }: CleanUp): Html =>
  postRow(
    photo,
    html`${village} · ${bagsText(bags)} · ${peopleText(people)}`,
    html`${joined(who, dayIn(created_at.slice(0, 10), 'brief'))}`,
  );

const board = ({ villages, recent: all }: CleanUpBoard): Html =>
  html`${sheetHead(html`🧹 Village clean-up challenge`, {
    sub: html`Which village keeps its beach cleanest this month? Log a clean-up with a photo of the bags — the team checks it, then it counts.`,
  })}${villages.length ? ranking(villages) : html`<p class="cu-none">No clean-ups yet this month — start one!</p>`}<button class="btn gold wide" ${tap(
    'funCleanAdd',
  )}>＋ Log a clean-up</button>${toCheck()}<div class="cu-posts">${all.map(recent)}</div>`;

export const funClean = (sent = false): Promise<void> => openBoard('cleanups/board', board, sent);

/** The clean-up that is being written down. */
const EMPTY = { village: 'Shela' as string, bags: 5, people: 3, photo: '', note: '' };
/**
 * Replaced as a whole and not changed in place, so `EMPTY` keeps its starting values for the next
 * clean-up.
 */
let adding = EMPTY;

const count = (name: 'bags' | 'people', title: Html): Html =>
  field('whole', name, title, { value: String(adding[name]) });

const cleanForm = (): void =>
  openSheet(
    html`${sheetHead(html`🧹 Log a clean-up`)}<form novalidate ${on('submit', 'funCleanSave', self)}><label class="field">Village<select name="village">${FUN_VIL.map(
      village =>
        html`<option value="${String(village)}" ${village === adding.village && 'selected'}>${serverText(village)}</option>`,
    )}</select></label><div class="cu-two">${count('bags', html`Bags filled`)}${count('people', html`People`)}</div>${photoSlot(
      'Photo of the bags',
      adding.photo,
    )}<label class="field">Note (optional)<input name="note" maxlength="200" autocomplete="off" value="${
      adding.note
    }" placeholder="Plastic and rope on the dunes"></label><button class="btn gold wide">📍 Send — at this spot</button></form>`,
  );

export function funCleanAdd(): void {
  if (!funNeed(call('funCleanAdd'))) return;
  adding = EMPTY;
  cleanForm();
}

export async function funCleanSave(form: HTMLFormElement): Promise<void> {
  const photo = photoIn(form);
  if (!photo) return toast(html`Add a photo of the bags`);
  // An empty field, a 0 or text that is no number counts as 1: `Number('')` is 0 and `Number('x')`
  // is NaN, and both fall through to the 1.
  const sent = {
    village: typed(form, 'village'),
    photo,
    note: typed(form, 'note'),
    bags: Number(typed(form, 'bags')) || 1,
    people: Number(typed(form, 'people')) || 1,
  };
  // Kept before the position is asked for, because `cleanForm`, which is handed on below, draws
  // its fields from `adding`.
  adding = sent;
  const send = async (place: { lat: number; lng: number }): Promise<void> => {
    // Without an answer there is no thanks and no new board, and `adding` still holds the entry.
    if (!(await oneTap('cleanups', sent, { along: place }))) return;
    toast(html`🧹 Asante! The team checks it, then it counts for ${sent.village}`, 4000);
    void funClean(true);
  };
  await sendWithPlace(form, 'note', send, cleanForm);
}
