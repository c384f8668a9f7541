/*
 * Lets admins write, change and delete hunts. K21.ed is the working copy and "from" the hunt as it
 * was read; both are kept on the phone as a draft, so the form can be left and found again. The
 * form's fields are copied into K21.ed by keepHunt, and whatever changes the steps calls it first,
 * then alters K21.ed and has k21EdDraw draw the form anew. Saving hands both versions to
 * saveShared, and send() leads back to the list once the work is done.
 */
import '../../shell/parts/form.css';
import './hunts.css';
import { llXY, xyLL } from '../../map/units';
import { readWords } from '../../places/search/fits';
import { keptDraft } from '../../server/account/kept-draft';
import { type Names, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { wait } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { k26Undo } from '../../shell/parts/undo-bar';
import { backToSheet, sheetAgain } from '../../shell/sheets/sheet-stack';
import { isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { apart } from '../../town/streets/distance';
import { namedSpots } from '../../town/walking/named-spots';
import { walkCands } from '../../town/walking/walk-search';
import { v349Today } from '../today/today';
import { k21Hunts } from './list';
import { k21Here } from './play';
import { K21 } from './state';
import type { HuntStep, TreasureHunt } from './types';

/** Writing a hunt: admins add its steps where they stand, or at a place they search for. */

const NEW: TreasureHunt = { id: 0, title: '', intro: '', kids: false, status: 'draft', steps: [] };
/**
 * The three answers a step can have. The same numbers are the index into opts and the value stored
 * as the right answer.
 */
const ANSWERS = [0, 1, 2];

/** The open hunt as it was read. */
let from = NEW;

const phone = keptDraft<{ from: TreasureHunt; ed: TreasureHunt }>('qz-hunt');

export function k21Edit(id: number): void {
  const left = phone.begin(id);
  // A draft left on the phone goes before the hunt in the list. The id 0 stands for a new hunt and
  // ends at NEW.
  from = left?.from ?? K21.hunts?.find(hunt => hunt.id === id) ?? NEW;
  // A deep copy, because steps are later added, removed and changed in place; otherwise the hunt
  // in the list, or NEW itself, would change with them.
  K21.ed = left?.ed ?? structuredClone(from);
  openSheet(editor(K21.ed));
  phone.drawn({ from, ed: K21.ed });
}

// ---- the form ----

const answerField = ({ opts }: HuntStep, step: number, at: number): Html =>
  html`<label class="field">${html`Answer ${at + 1}`}<input name="s${step}-${at}" maxlength="100" autocomplete="off" value="${opts[at] ?? ''}"></label>`;

/**
 * Field names are built from the position of the step, such as s0-clue, s0-q, s0-2 for its third
 * answer and s0-a for the right one. keepHunt reads them by the same names, so both have to change
 * together.
 */
const stepBlock = (step: HuntStep, at: number): Html =>
  html`<fieldset class="x-box ht-step"><legend>${at + 1}. ${step.place}</legend><small class="mut">${step.lat.toFixed(5)}, ${step.lng.toFixed(5)}</small><label class="field">The clue that leads here<textarea name="s${at}-clue" rows="3" maxlength="600">${
    step.clue
  }</textarea></label><label class="field">A question only answered standing here (optional)<input name="s${at}-q" maxlength="200" autocomplete="off" value="${step.q}"></label>${ANSWERS.map(
    one => answerField(step, at, one),
  )}<label class="field">The right answer<select name="s${at}-a">${ANSWERS.map(
    one =>
      html`<option value="${one}" ${one === step.a && html`selected`}>${html`Answer ${one + 1} is right`}</option>`,
  )}</select></label><button type="button" class="btn" ${tap('dropHuntStep', at)}>Remove this step</button></fieldset>`;

/**
 * Typing calls keepHunt on each input, so the draft follows the form. The button for deleting
 * appears only for a hunt that already has an id.
 */
const editor = ({ id, title, intro, kids, steps }: TreasureHunt): Html =>
  html`<div id="k21e">${sheetHead(id ? html`Edit the hunt` : html`A new hunt`)}${phone.line()}<form data-keeps novalidate ${on('input', 'keepHunt')}><label class="field">Name of the hunt<input name="title" maxlength="80" autocomplete="off" value="${title}"></label><label class="field">One line about it (optional)<input name="intro" maxlength="200" autocomplete="off" value="${
    intro ?? ''
  }"></label><label class="check"><input type="checkbox" name="kids" ${kids && html`checked`}>For children</label>${steps.map(
    stepBlock,
  )}<div class="x-stack"><button type="button" class="btn" ${tap('k21StepHere')}>＋ Add a step where I am standing</button><button type="button" class="btn" ${tap(
    'k21StepFind',
  )}>＋ Add a step at a place</button></div><div class="x-two"><button type="button" class="btn" ${tap('k21Save', 'draft')}>Save as draft</button><button type="button" class="btn gold" ${tap(
    'k21Save',
    'live',
  )}>Publish</button></div>${
    id > 0 && html`<button type="button" class="link bad" ${tap('k21Del')}>Delete this hunt</button>`
  }</form></div>`;

/** Draws the form again, at the place where it was. */
export function k21EdDraw(): void {
  if (!K21.ed) return;
  const panel = panelOf('sheet')!;
  // True when the form is in view or can be brought back from under the search page. Only then is
  // it redrawn in place; otherwise it is opened as a new sheet.
  const open = (isOpen('sheet') && $('k21e') !== null) || backToSheet('k21e');
  const at = open ? panel.scrollTop : 0;
  (open ? sheetAgain : openSheet)(editor(K21.ed));
  phone.keep({ from, ed: K21.ed });
  // Drawing replaces the content, so the position read before is set again afterwards.
  if (open) panel.scrollTop = at;
}

/** Takes over what stands in the form. */
export function keepHunt(): void {
  // With no form in the page, as when another sheet has replaced it, the working copy stays as it
  // is.
  const form = $('k21e')?.querySelector('form');
  if (!K21.ed || !form) return;
  const data = new FormData(form);
  const typed = (name: string): string => String(data.get(name) ?? '').trim();
  // An unticked checkbox is missing from the form data, so its presence alone says whether it is
  // ticked.
  Object.assign(K21.ed, { title: typed('title'), intro: typed('intro'), kids: data.has('kids') });
  // A step whose fields are not in the form keeps what it has; reading missing fields would blank
  // its texts.
  for (const [at, step] of K21.ed.steps.entries())
    if (data.has(`s${at}-clue`))
      Object.assign(step, {
        clue: typed(`s${at}-clue`),
        q: typed(`s${at}-q`),
        opts: ANSWERS.map(one => typed(`s${at}-${one}`)),
        a: Number(typed(`s${at}-a`)),
      });
  phone.keep({ from, ed: K21.ed });
}

// ---- steps ----

const exact = (degrees: number): number => Number(degrees.toFixed(6));

function addStep(place: string, [lat, lng]: [lat: number, lng: number]): void {
  // Six decimals are about 0.1 m of latitude. The answers start empty, with the first one set as
  // right.
  K21.ed?.steps.push({ place, lat: exact(lat), lng: exact(lng), clue: '', q: '', opts: [], a: 0 });
  k21EdDraw();
  $('k21e')?.querySelector('.ht-step:last-of-type')?.scrollIntoView({ block: 'start' });
}

export function dropHuntStep(at: number): void {
  // The form is read while its numbers still match the steps. After removing step 0, the former
  // step 1 takes its place and gets the names beginning with s0 when drawn.
  keepHunt();
  K21.ed?.steps.splice(at, 1);
  k21EdDraw();
}

/** A place this near gives a step its name, metres. */
const BESIDE = 30;

function nameAt(here: [lat: number, lng: number]): string {
  // Spots that give no position are dropped, then the nearest one closer than 30 m wins. If there
  // is none, the step is called "This spot".
  const near = [...namedSpots()]
    .map(({ n, at }) => ({ n, at: at() }))
    .flatMap(({ n, at }) => (at ? [{ n, away: apart(at, llXY(...here)) }] : []))
    .filter(({ away }) => away < BESIDE)
    .sort((one, other) => one.away - other.away);
  return near[0]?.n ?? k29T('This spot');
}

export function k21StepHere(): void {
  // Typed text has to be taken over before the form is drawn again with the new step.
  keepHunt();
  const here = k21Here();
  if (!here) return toast(html`Turn on your location first`);
  addStep(nameAt(here), here);
}

export async function k21StepFind(): Promise<void> {
  // The search page takes the place of the form, so its fields are read while they are still
  // there.
  keepHunt();
  openSheet(
    html`${sheetHead(html`Which place?`)}${searchField(
      'A place, a house or a house number',
      on('input', 'k21FindS', value),
      { id: 'k21f' },
    )}<div class="x-card ht-found" id="k21r"></div><button class="btn wide" ${tap('k21EdDraw')}>Back</button>`,
  );
  await wait(80);
  $('k21f')?.focus();
}

const LEAST = 2;
const MOST = 8;

export async function k21FindS(text: string): Promise<void> {
  await readWords();
  // Fewer than two characters, not counting spaces around them, clear the list; otherwise the
  // first eight finds are kept. They are stored because the buttons carry just an index, which
  // k21FindSet looks up here.
  K21.fc = text.trim().length < LEAST ? [] : walkCands(text).slice(0, MOST);
  draw(
    $('k21r'),
    html`${K21.fc.map(
      ({ n, s }, at) =>
        html`<div class="x-row"><span class="x-row-t"><b>${n}</b><small>${s}</small></span><button class="btn" ${tap('k21FindSet', at)}>Here</button></div>`,
    )}`,
  );
}

export function k21FindSet(at: number): void {
  const place = K21.fc[at];
  // Finds are in map units, steps in degrees. An index without a find does nothing.
  if (place) addStep(place.n, xyLL([place.x, place.y]));
}

// ---- saving ----

const notDone = (error: unknown, otherwise: Html): void => tell(error, why => toast(why, 4500), otherwise);

async function backToList(): Promise<void> {
  // Forced, because a list read less than two minutes ago would otherwise be shown without the
  // change.
  await k21Hunts(true);
  v349Today('hunt');
}

/**
 * Shared by saving, deleting and undoing, so a press during one of them is ignored.
 */
let sending = false;

/** One request until it is answered. The form stays where nothing was done. */
async function send(work: () => Promise<unknown>, otherwise: Html): Promise<void> {
  if (sending) return;
  sending = true;
  try {
    // Undefined means that nothing was done: the form stays open and the draft is kept.
    if ((await work()) === undefined) return;
    // The draft is dropped only after success; an error skips this line, and the typed text is
    // still on the phone.
    phone.done();
    await backToList();
  } catch (error) {
    notDone(error, otherwise);
  } finally {
    sending = false;
  }
}

/**
 * The words for the fields, the same as on the form. Steps also have a way to be written out, one
 * line each, such as "1. Zandrel Museum: Listen for water".
 */
const NAMES: Names<Omit<TreasureHunt, 'id' | 'mark'>> = {
  title: 'Name of the hunt',
  intro: 'One line about it (optional)',
  kids: 'For children',
  status: 'Status',
  steps: [
    'Steps',
    steps => html`${steps.map(({ place, clue }, at) => html`${at + 1}. ${place}: ${clue}<br>`)}`,
  ],
};

export async function k21Save(status: TreasureHunt['status']): Promise<void> {
  keepHunt();
  if (!K21.ed) return;
  // The id and the mark are split off, so neither is among the compared fields. The id is added to
  // the request only when it is above 0; without it the hunt is sent as a new one.
  const { id, mark: _, ...hunt } = K21.ed;
  await send(async () => {
    const saved = await saveShared(from, { ...hunt, status }, NAMES, body =>
      api('POST', 'admin/hunts', { ...(id > 0 && { id }), ...body }),
    );
    // No message when saveShared gives nothing back, and send() then leaves the form open.
    if (saved) toast(status === 'live' ? html`Published. Guests can play it now.` : html`Saved as a draft`);
    return saved;
  }, html`Not saved`);
}

/** Its steps were written standing at their places: whoever did not mean it has them back. */
export async function k21Del(): Promise<void> {
  // A hunt that was never saved has the id 0, so there is nothing to delete.
  if (!K21.ed?.id) return;
  const { id, mark: _, ...hunt } = K21.ed;
  await send(async () => {
    const gone = await api('DELETE', `admin/hunts/${id}`);
    // Undoing posts the copy taken above without its id, the way a new hunt is sent. It runs
    // through send() as well, so the list is read again afterwards.
    k26Undo(html`Deleted`, () => send(() => api('POST', 'admin/hunts', hunt), html`Not saved`));
    return gone;
  }, html`Not deleted`);
}
