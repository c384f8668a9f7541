/*
 * Adds trial screens to the shell: a view with a view behind it, sheets that lead to one another,
 * an overlay, a toast and one sheet with the rules of the look. installSamples enters the
 * operations and the two screen painters; the markup names operations through call and tap, and
 * these lead back to the functions here. From the fields the way goes on to a slow sheet, the
 * notes and a second sheet. The functions keep no state of their own; only the shell's alerts are
 * set, once, at installation.
 */
import '../src/shell/parts/bubble.css';
import '../src/shell/parts/form.css';
import { closeOverlay, showOverlay } from '../src/shell/back/overlays';
import { wait } from '../src/shell/clock';
import { after } from '../src/shell/hooks';
import { ki } from '../src/shell/icons/icons';
import { type Html, html } from '../src/shell/markup';
import { addOperations, call, ready, tap } from '../src/shell/operations-table';
import { $, draw, insert } from '../src/shell/page';
import { empty, sheetHead, tag } from '../src/shell/parts/parts';
import { xGroup, xRow } from '../src/shell/parts/rows';
import { v341H } from '../src/shell/parts/section-head';
import { V38_SK } from '../src/shell/parts/skeleton';
import { xTile } from '../src/shell/parts/tiles';
import { openSheet } from '../src/shell/sheets/sheets';
import { S } from '../src/shell/state';
import { toast } from '../src/shell/toast';
import { v30View } from '../src/shell/views/view-head';
import { screen } from '../src/shell/views/views';

/** Screens to try the frame with. They add themselves like every feature does. */

declare module '../src/words' {
  // Merged into the interface of the words module, so that the type check knows these phrases. It
  // is type only and leaves nothing at run time.
  interface MoreWords {
    'Try the frame': string;
    Harbour: string;
    Boat: string;
    'Ask for a seat': string;
    Overlay: string;
    'Boats in today': string;
    'How it looks': string;
  }
}

declare module '../src/operations' {
  // Merged in the same way, one signature for each operation of the samples. A new one needs its
  // line here and its entry in the table further down. Only smBoat takes an argument, which its
  // row hands over.
  interface MoreOperations {
    smHarbour(): void;
    smBoat(name: string): void;
    smFields(): void;
    smSlow(): void;
    smNotes(): void;
    smSecond(): void;
    smOverlay(): void;
    smOverlayClose(): void;
    smToast(): void;
    smLook(): void;
  }
}

/**
 * Used twice: for the harbour view and for the block that installSamples adds.
 */
const BOATS = ['Mashallah', 'Bahari Yetu', 'Nyota', 'Upepo', 'Tumaini', 'Pwani', 'Lulu', 'Samaki', 'Jahazi'];

/**
 * The name serves as the label and as the argument of the operation, so the row "Nyota" runs
 * smBoat with "Nyota".
 */
const boatRow = (name: string): Html =>
  xRow('⛵', html`${name}`, call('smBoat', name), html`Leaves when the tide allows`);

function smHarbour(): void {
  draw(v30View('harbour', 'Harbour'), xGroup('Boats in today', BOATS.map(boatRow)));
}

function smBoat(name: string): void {
  draw(
    v30View('boat', 'Boat'),
    html`<p>${name} lies at the main jetty.</p><p><button class="btn" ${tap('smFields')}>Ask for a seat</button></p>`,
  );
}

/**
 * The sentence of 48 characters, its space included, stands there 40 times. These 1,920 characters
 * put a long text between the fields and the button, which makes the sheet scroll on a phone.
 */
function smFields(): void {
  openSheet(html`<div class="sheet-h"><h2>Ask for a seat</h2></div>
    <label class="field">Your name <input name="name" autocomplete="off"></label>
    <label class="field">Message <textarea name="message"></textarea></label>
    <label><input type="checkbox" name="early"> I can come early</label>
    <p>${'The captain answers as soon as there is signal. '.repeat(40)}</p>
    <button class="btn wide" ${tap('smSlow')}>See who else is going</button>`);
}

/**
 * Opens a sheet twice: first the skeleton, and after a wait of 300 the content, as if an answer
 * had been slow to come. The wait has to stand between the two, or the skeleton would not be seen.
 */
async function smSlow(): Promise<void> {
  openSheet(V38_SK);
  await wait(300);
  openSheet(html`<div class="sheet-h"><h2>Going today</h2></div>
    <p>Two families from Shela and a teacher.</p>
    <button class="btn wide" ${tap('smNotes')}>Read the notes</button>`);
}

function smNotes(): void {
  openSheet(html`<div class="sheet-h"><h2>Notes</h2></div><p>Bring water and a hat.</p>
    <button class="btn" ${tap('smSecond')}>Who wrote this?</button>`);
}

/**
 * Names "sheet2" as its place, which the other sheets here leave out, to try one sheet over
 * another.
 */
const smSecond = (): void =>
  openSheet(html`<div class="sheet-h"><h2>Written by the captain</h2></div>`, 'sheet2');

/**
 * The element is inserted only if the page has none with this id. A second call finds the first
 * one and merely shows it, so the id stays unique. The element with the id "frame" has to be in
 * the page already.
 */
function smOverlay(): void {
  if (!$('xyavo'))
    insert(
      $('frame')!,
      'append',
      html`<div id="xyavo" class="sm-over"><h2>An overlay</h2><button class="btn" ${tap('smOverlayClose')}>Close</button></div>`,
    );
  showOverlay('xyavo');
}

const smOverlayClose = (): void => closeOverlay('xyavo');
const smToast = (): void => toast(html`The tide turns at ten`);

/**
 * Each name is used twice in smLook: as the words shown and as the name of a custom property, so
 * "lead" becomes var(--lead). A name added here needs such a property in the styles.
 */
const SIZES = ['small', 'note', 'text', 'lead', 'title', 'figure'];

/** The rules of the look, each shown by itself. */
function smLook(): void {
  // Most buttons here are only to be looked at and carry no operation; the row and the two tiles
  // lead to smToast, so that a tap on them shows something. The corners work as the sizes do:
  // "radius-l" becomes var(--radius-l).
  openSheet(html`${sheetHead(html`How it looks`, { sub: html`What leads on is gold, what was chosen is navy, all else has an outline.` })}
    <div class="x-buttons"><button class="btn gold">The one next step</button><button class="btn">Another step</button
    ><button class="btn" aria-pressed="true">Chosen</button></div>
    <div class="seg"><button aria-pressed="true">One</button><button aria-pressed="false">of a few</button></div>
    <div class="chooser"><button aria-pressed="true">Chosen</button><button aria-pressed="false">Not chosen</button></div>
    ${v341H(html`A section`, html`<button>See all</button>`)}
    <div class="x-card">${xRow('⛵', html`A row in a card`, call('smToast'), html`What stands beside it`)}</div>
    <article class="x-box"><h3>One thing of a list</h3><small>Its name is black, as large as the text</small
    ><div class="x-buttons"><button class="btn">What can be done there</button></div></article>
    <fieldset class="x-box"><legend>Fields that belong together</legend><label class="field">One <input></label></fieldset>
    <p class="bubble">What others write</p><p class="bubble me">What I write</p>
    <div class="x-tiles">${xTile(ki('boat'), html`A way on`, tap('smToast'), html`And what it leads to`)}${xTile(
      ki('fish'),
      html`Another`,
      tap('smToast'),
      html`Beside it`,
    )}</div>
    <p>${tag(html`Done`, 'good')} ${tag(html`Waits`, 'gold')} ${tag(html`Failed`, 'bad')} ${tag(html`Told`)}</p>
    <p class="x-aside">Good to know</p><p class="ck-e">To see to</p><p class="ck-e bad">What went wrong</p>
    ${empty(html`Nothing yet, and the way on`, html`<button class="btn gold">The way on</button>`)}
    <h3>Six sizes, three weights</h3>
    <p>${SIZES.map(size => html`<span style="font-size:var(--${size})">${size} </span>`)}</p>
    <p>Plain, <b>strong</b>, <b style="font-weight:var(--heavy)">heavy</b> <small>and a small text</small></p>
    <h3>Corners: a mark, a card, a pill</h3>
    <div class="x-buttons">${['radius', 'radius-l', 'pill'].map(
      corner =>
        html`<span class="x-square" style="background:var(--soft);border-radius:var(--${corner})"></span>`,
    )}</div>`);
}

/**
 * The last three entries put samples under names that don't begin with sm: v30Discover draws the
 * harbour, quickOpen opens the sheet with fields and openAlerts the notes. Whatever calls those
 * names gets a sample.
 */
const samples = ready({
  smLook,
  smHarbour,
  smBoat,
  smFields,
  smSlow,
  smNotes,
  smSecond,
  smOverlay,
  smOverlayClose,
  smToast,
  v30Discover: smHarbour,
  quickOpen: smFields,
  openAlerts: smNotes,
});

/**
 * The way into the samples. The rows give only the names of operations, so each of them has to be
 * in the table above. The last two have no second line, which shows a row in its shortest form.
 */
const drawMe = (): void =>
  draw(
    $('mimiBody'),
    html`${xGroup('Try the frame', [
      xRow('🎨', 'How it looks', call('smLook'), html`Every rule on one screen`),
      xRow('⚓', 'Harbour', call('smHarbour'), html`A view, with views behind it`),
      xRow('✍️', 'Ask for a seat', call('smFields'), html`A sheet with fields`),
      xRow('🪟', 'Overlay', call('smOverlay')),
      xRow('💬', 'Message', call('smToast')),
    ])}`,
  );

/**
 * Shows the tab in its empty state, with no list and no operation.
 */
const drawCommunity = (): void =>
  draw($('jamiiBody'), html`<div class="xt-empty">Nobody has written yet today.</div>`);

/**
 * None of these operations and screens is entered before this is called; importing the module
 * alone does not do it.
 */
export function installSamples(): void {
  addOperations({ samples });
  screen('mimi', drawMe);
  screen('jamii', drawCommunity);
  // Replaces the whole list, so there is exactly one alert afterwards, and it is unread.
  S.alerts = [{ t: 'Your boat is near', read: false }];
  // Hands back a new list with the harbour block at its end and leaves the list it was given
  // unchanged.
  after('xsBlocks', 'samples', blocks => [
    ...blocks,
    { name: 'samples', markup: xGroup('Boats in today', BOATS.map(boatRow)) },
  ]);
}
