/*
 * Draws the screen on which an owner sees, adds and opens the parts of a listing that are booked
 * on their own. The step first shows a placeholder; `load` then waits for the draft to be saved,
 * reads the units, finds the photos kept on the phone and draws the whole screen. Adding one sends
 * the form with its photos, leaves a message in `says` and loads again, which shows that message
 * once. The sorter redraws the list and itself inside this screen but leaves the form alone.
 */
import './units.css';
import '../../shell/parts/media-tiles.css';
import { MOST_PHOTOS } from '../../places/limits';
import { isLetWhole } from '../../places/prices/price';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { chips } from '../../shell/parts/chips';
import { choice, field, typed } from '../../shell/parts/form';
import { notLoaded } from '../../shell/parts/parts';
import { putIn } from '../../shell/sheets/unsent';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { findPhotos, haveCome, setPhotos } from '../media/chosen';
import { qzwSaved } from '../queue';
import { qzwSess, shows, UNITS } from '../state';
import type { StepView } from '../steps/step-view';
import { titleOf } from '../steps/title';
import { newPhotos, photosOf } from './new-photos';
import { readUnits, sortedOf, sorter } from './sorter';
import { type Units, unitsOf } from './state';
import type { AddedUnit, UnitPreset, UnitsAnswer } from './types';
import { unitList } from './unit-list';

/** Rooms of a house, packages of a boat, menus of a kitchen: each is booked on its own. */

interface Words {
  title: Word;
  add: Word;
  people?: Word;
}

/**
 * Used for a section without words of its own. Having no `people`, it also leaves out the question
 * of how many.
 */
const OTHERS: Words = { title: 'Options', add: '＋ Add one' };
const WORDS: Record<string, Words> = {
  stay: { title: 'Rooms and suites', add: '＋ Add a room or suite', people: 'Guests' },
  boats: { title: 'Packages', add: '＋ Add one', people: 'People' },
  food: { title: 'Set menus and platters', add: '＋ Add one' },
};

/** Beside the steps: the wizard leads here and back. */
export const unitsStep: StepView = {
  markup: () => html`<div id="qzwUn"><p class="mut" role="status">Loading…</p></div>`,
  drawn: draft => void load(unitsOf(draft)),
};

async function load(at: Units): Promise<void> {
  const { draft } = at;
  try {
    await qzwSaved(draft);
    const answer = await readUnits(at);
    // Photos left from an earlier visit have to be in the lists before the screen is drawn from
    // them.
    await Promise.all([findPhotos(photosOf(at)), findPhotos(sortedOf(at))]);
    // The person may have gone to another step during the waiting. Returning here also leaves
    // `says` as it is, so the message appears at the next visit.
    if (!shows(draft, UNITS)) return;
    draw($('qzwUn'), screen(at, answer));
    // Shown once: the next load starts without it.
    at.says = undefined;
    $('qzwB')!.scrollTop = 0;
  } catch (error) {
    if (shows(draft, UNITS)) draw($('qzwUn'), notLoaded(error));
  }
}

export function screen(at: Units, { section, units }: UnitsAnswer): Html {
  const { title } = WORDS[section] ?? OTHERS;
  return html`<h2>${label(title)}</h2><p class="mut">Each one is booked on its own, with its own photos and price — and found on its own: a guest who taps “Presidential suite” sees it straight away. They copy everything else (details, rules, place) from ${titleOf(
    at.draft.title,
  )}.</p>${
    section === 'stay' &&
    !isLetWhole(at.draft.kind) &&
    html`<p class="mut">${titleOf(at.draft.title)} is booked as one more room beside these — if it is the whole house, say so in step 1, and nobody can book both for the same night.</p>`
  }<div id="unL">${unitList(at)}</div>${
    units.length > 0 && html`<section id="unS" class="x-box">${sorter(at)}</section>`
  }<form id="unF" class="x-box" novalidate ${on('submit', 'unAdd', at.draft.id, self)}>${adding(at)}</form>`;
}

/** Opens a unit like any other listing, and comes back. */
export function unEdit(id: number): void {
  // The way back is nested: finishing the unit reopens this listing at its units, and that call
  // carries the earlier `onDone`, so leaving the listing still leads to where the person came
  // from.
  const { it, as, onDone } = qzwSess!;
  void run(call('qzwOpen', { id, as, onDone: call('qzwOpen', { id: it!.id, as, units: true, onDone }) }));
}

// ---- a new one ----

function adding(at: Units): Html {
  const { draft, answer } = at;
  const { section, units, presets } = answer!;
  const { add, people } = WORDS[section] ?? OTHERS;
  const kinds = [...presets, { tag: OWN, label: 'Your own…' }];
  // The price starts as that of the listing and stays empty where there is none. Copying from the
  // listing itself has the value 0, and the choice is offered once there are units to copy from as
  // well.
  return html`<h3>${label(add)}</h3><fieldset class="chooser"><legend>What is it</legend>${chips(
    'radio',
    'tag',
    kinds.map(one => [one.tag, html`${serverText(one.label)}`]),
    [],
    on('change', 'unTag', value),
  )}</fieldset><label class="field">Name guests see<input name="title" maxlength="120" autocomplete="off" placeholder="${
    section === 'stay' ? html`e.g. Presidential suite with sea view` : html`e.g. Private sunset sail for 6`
  }"></label><div class="un-n">${field('price', 'price', 'Price (KES)', { value: String(draft.price || ''), enter: 'next' })}${
    people && field('whole', 'guests', people, { placeholder: html`2`, more: html`min="1" max="60"` })
  }</div>${
    units.length > 0 &&
    choice('copy_from', 'Copy the details from', [
      ['0', titleOf(draft.title)],
      ...units.map(({ id, title }) => [String(id), html`${title}`] as const),
    ])
  }<p class="un-p">Photos (up to ${MOST_PHOTOS})</p><div id="unP" data-keeps>${newPhotos(at)}</div><button class="btn gold wide">Add it</button>`;
}

/**
 * The tag for a unit that fits no preset. unAdd also falls back to it when nothing is ticked, and
 * then a name is required.
 */
const OWN = 'custom';

/** A preset gives its name until the owner types one. */
export function unTag(chosen: string): void {
  const { presets } = unitsOf(qzwSess!.it!).answer!;
  const title = document.querySelector<HTMLInputElement>('#unF [name=title]')!;
  const nameOf = ({ label }: UnitPreset): string => serverText(label);
  const preset = presets.find(({ tag }) => tag === chosen);
  // Replaces the name if it is empty or still that of a preset, and leaves one that the owner
  // typed. Going from a preset to “Your own…” therefore empties the field and puts the cursor
  // there.
  if (!title.value || presets.some(one => nameOf(one) === title.value))
    putIn(title, preset ? nameOf(preset) : '');
  if (!preset) title.focus();
}

/** What is typed is kept for each house. */
export function unAdd(_house: number, form: HTMLFormElement): unknown {
  const at = unitsOf(qzwSess!.it!);
  const title = typed(form, 'title');
  // FormData leaves out a radio group with nothing ticked, and a field that is not drawn, so these
  // can be missing in spite of the type.
  const said = Object.fromEntries(new FormData(form)) as Record<string, string>;
  const { tag = OWN, guests, copy_from } = said;
  if (!title && tag === OWN) return qzwStatus('Choose what it is, or type its name', true);
  const unit = {
    tag,
    title,
    price: typed(form, 'price'),
    guests,
    copy_from: Number(copy_from ?? 0),
  };
  const photos = photosOf(at);
  // Picks the photos when it runs and not when the button is tapped, so those that got their
  // address in the meantime go along.
  const add = async (): Promise<unknown> => {
    const own = photos.list.filter(({ url }) => url);
    const added = await oneTap<AddedUnit>(`wiz/items/${at.draft.id}/units`, {
      ...unit,
      photos: own.map(({ url }) => url),
    });
    if (!added) return false;
    // Takes away the photos that were sent and keeps any that joined the list during the request.
    // Without an answer the function has returned above, and all of them stay.
    setPhotos(
      photos,
      photos.list.filter(one => !own.includes(one)),
    );
    at.says = addedText(added);
    return load(at);
  };
  // The last argument lets the form wait for its photos.
  return sendForm(form, 'title', add, () => haveCome(photos));
}

/**
 * The statuses `owner` and `draft` share the last sentence.
 */
function addedText({ item: { title }, status }: AddedUnit): Html {
  if (status === 'live') return html`${title} is live ✓`;
  return status === 'pending'
    ? html`${title} is waiting for approval`
    : html`${title} is saved — open it to finish, then publish`;
}
