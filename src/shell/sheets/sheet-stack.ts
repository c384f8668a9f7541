import type { Closed } from '../back/back';
import { overlayOpen } from '../back/overlays';
import { steady } from '../clock';
import { XS } from '../explore/explore-state';
import { after, around, before, below, hookPoint } from '../hooks';
import { type Html, ownMarkup } from '../markup';
import { $ } from '../page';
import { V38_SK } from '../parts/skeleton';
import { S } from '../state';
import { closeSheet, isOpen, openSheet, panelOf } from './sheets';
import { mayLeave, type TypedForms, typedForms, typeFormsAgain } from './unsent';

/** A main sheet as it was left. */
interface SheetSnapshot {
  /** The panel's markup with the typed values in it. */
  h: string;
  /** Scroll offset, px. */
  y: number;
  t: string;
  /** Closed to show a place in the explore sheet: how many places that had behind it then. */
  under?: number;
  /** What was typed in it and not sent. */
  typed: TypedForms;
  /** Its form is on the way: back never leads to what was sent. */
  sent: boolean;
  /** It has a form. */
  asks: boolean;
  /** The order or ride that it tells of, by its `data-about`. */
  about?: string;
}

/** The sheets that back brings back, newest last, and the tab trail of tab-trail.ts. */
export const V338 = {
  st: [] as SheetSnapshot[],
  /** The sheet that was closed a moment ago: what opens now was opened from it. */
  pend: null as { snap: SheetSnapshot; at: number } | null,
  /** The sheet whose place a loading placeholder has taken. */
  hold: null as SheetSnapshot | null,
  /** A loading placeholder is showing. */
  sk: false,
  /** A sheet is being brought back. */
  busy: false,
};

/** These sheets only say what is on its way: back never leads to them. */
const passing = new WeakSet([V38_SK]);

/** Opens such a sheet, and gives what stands on it: `stillOpen` tells whether somebody waits for more. */
export function openWaiting(markup = V38_SK): Element {
  passing.add(markup);
  openSheet(markup);
  return panelOf('sheet')!.lastElementChild!;
}

/**
 * Shows how something stands now: back leads past what was shown about the same before, by its `data-about`, and past the
 * forms in which it was `asked` for.
 */
export function openOutcome(markup: Html, asked = false): void {
  openSheet(markup);
  const about = aboutOf(panelOf('sheet')!);
  for (
    let top = V338.st.at(-1);
    top && ((asked && top.asks) || (about && top.about === about));
    top = V338.st.at(-1)
  )
    V338.st.pop();
}

const aboutOf = (panel: HTMLElement): string | undefined =>
  panel.querySelector<HTMLElement>(':scope > [data-about]')?.dataset.about;

const KEEP = 12;
const LONGEST = 600_000;
/** A close and the open that follows it in the same action lie at most this far apart, ms. */
const TOGETHER = 500;

const HEADINGS = '[class^="sheet-h"], [class^="k335h"], [class^="k6hh"]';

/** The title by which a sheet is told from another; a sheet drawn again keeps it. */
export function v338Title(panel: Element): string {
  const head = panel.querySelector(HEADINGS);
  const title = head?.querySelector('h2, h3, b') ?? head ?? panel.querySelector('h2, h3');
  const text = title?.textContent ?? panel.querySelector('[id]')?.id;
  // Two sheets about the same person have the same heading.
  const own = panel.querySelector(':scope > .grab + *')?.id ?? '';
  return `${own} ${text ?? panel.textContent ?? ''}`
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, text == null ? 40 : 60);
}

/** Writes what was typed into the markup itself. The button that leads on from here waits only now. */
function keepValues(panel: HTMLElement): void {
  for (const waiting of panel.querySelectorAll('[aria-busy], .reads')) {
    waiting.removeAttribute('aria-busy');
    waiting.classList.remove('reads');
  }
  for (const field of panel.querySelectorAll<HTMLInputElement>('input')) {
    if (field.type === 'checkbox' || field.type === 'radio') field.toggleAttribute('checked', field.checked);
    else if (field.type !== 'file' && field.type !== 'password') field.setAttribute('value', field.value);
  }
  for (const option of panel.querySelectorAll('option')) option.toggleAttribute('selected', option.selected);
  for (const area of panel.querySelectorAll('textarea')) area.textContent = area.value;
}

function v338Snap(): SheetSnapshot | null {
  const panel = panelOf('sheet');
  if (!panel || !isOpen('sheet') || V338.sk) return null;
  keepValues(panel);
  const h = [...panel.children].slice(1).reduce((text, el) => text + el.outerHTML, '');
  if (h.length > LONGEST) return null;
  const has = (part: string): boolean => panel.querySelector(part) !== null;
  const [sent, asks] = [has('[data-sending]'), has('form')];
  return {
    h,
    y: panel.scrollTop,
    t: v338Title(panel),
    sent,
    asks,
    about: aboutOf(panel),
    typed: typedForms(panel),
  };
}

/** Something is open over a kept sheet. */
export const v338Under = (): boolean => overlayOpen('v30R') || (XS.mode === 'place' && S.tab === 'ramani');

function push(snap: SheetSnapshot): void {
  if (snap.sent) return;
  V338.st.push(snap);
  V338.st.splice(0, V338.st.length - KEEP);
}

const justClosed = (): SheetSnapshot | null =>
  V338.pend && steady() - V338.pend.at < TOGETHER ? V338.pend.snap : null;

/** For what opens a while after the sheet that led to it has closed: called right before, it lets back lead there. */
export function opensLater(): () => void {
  const snap = justClosed();
  const behind = V338.st;
  return () => {
    if (!snap) return;
    V338.st = behind;
    V338.pend = { snap, at: steady() };
  };
}

/** What the next tap opens was not opened from a sheet that had closed before it. */
function tappedAnew(): void {
  if (V338.pend) V338.pend.at = -TOGETHER;
}

function remember(next: (markup: Html, layer?: 'sheet' | 'sheet2') => void, markup: Html): void {
  const loading = passing.has(markup);
  const previous = v338Snap() ?? justClosed();
  const waiting = V338.sk ? V338.hold : null;
  if (!previous && !V338.sk && !v338Under()) V338.st = [];
  next(markup, 'sheet');
  V338.sk = loading;
  V338.pend = null;
  if (loading) {
    V338.hold = previous ?? waiting;
    return;
  }
  V338.hold = null;
  const left = previous ?? waiting;
  if (!left) return;
  if (left.t !== v338Title(panelOf('sheet')!)) push(left);
  else typeFormsAgain(panelOf('sheet'), left.typed);
}

function forget(): void {
  const snap = v338Snap();
  if (V338.sk) {
    V338.hold = null;
    V338.st = [];
  }
  V338.sk = false;
  if (!snap) return;
  // What was typed in it is dealt with: the same sheet opened again at once is a new one.
  const pend = { snap: { ...snap, typed: [] }, at: steady() };
  V338.pend = pend;
  setTimeout(() => {
    if (V338.pend !== pend) return;
    V338.pend = null;
    if (!isOpen('sheet') && !v338Under()) V338.st = [];
    sheetsSettled();
  }, TOGETHER + 20);
}

/** Called when a closed sheet is known to stay closed. */
export const sheetsSettled = hookPoint('sheetsSettled', (): void => {});

/** A sheet that gives way to a place, or was just closed for it, comes back after it. */
function keepUnder(next: (kind: string, id: string) => void, kind: string, id: string): void {
  const snap = v338Snap() ?? justClosed();
  const under = XS.hist.length;
  if (!snap && !v338Under()) V338.st = [];
  next(kind, id);
  if (!snap || isOpen('sheet') || XS.hist.length <= under) return;
  push({ ...snap, under });
  V338.pend = null;
}

/** Brings back the sheet that lay under a place, once that is closed. */
function uncover(): void {
  const top = V338.st.at(-1);
  if (top?.under === undefined || isOpen('sheet') || XS.hist.length > top.under) return;
  V338.st.pop();
  v338Restore(top);
}

/** How many sheets back can bring back. */
export const sheetsBehind = (): number => (isOpen('sheet') || V338.pend || v338Under() ? V338.st.length : 0);

/** A restored sheet is drawn again: pictures that load late and translations start anew. */
export const sheetRestored = hookPoint('sheetRestored', (_panel: HTMLElement): void => {});

/** Puts a sheet back as it was left. */
export function v338Restore(snap: SheetSnapshot): void {
  const panel = panelOf('sheet')!;
  V338.busy = true;
  try {
    below('openSheet', 'sheet back stack')(ownMarkup(snap.h));
    panel.scrollTop = snap.y;
    requestAnimationFrame(() => {
      panel.scrollTop = snap.y;
    });
    sheetRestored(panel);
  } finally {
    V338.busy = false;
    V338.sk = false;
  }
}

/** The open sheet, or the one that was just closed, makes way for a page; gives how it comes back. */
export function sheetAside(): (() => void) | undefined {
  const snap = v338Snap() ?? justClosed();
  const behind = V338.st;
  closeSheet('sheet2');
  closeSheet();
  Object.assign(V338, { st: [], pend: null });
  return snap
    ? () => {
        V338.st = behind;
        v338Restore(snap);
      }
    : undefined;
}

/** The sheet that holds this element is open, or lies behind the open one. */
export const sheetBehind = (id: string): boolean =>
  isOpen('sheet') && ($(id) !== null || V338.st.some(({ h }) => h.includes(`id="${id}"`)));

/** Goes back to the sheet that holds this element; false when none behind this one does. */
export function backToSheet(id: string): boolean {
  const at = V338.st.findLastIndex(({ h }) => h.includes(`id="${id}"`));
  if (at < 0) return false;
  v338Restore(V338.st.splice(at)[0]!);
  return true;
}

/** Shows another thing in the open sheet: back leads to where the first one was opened from. */
export const sheetAgain = (markup: Html): void => below('openSheet', 'sheet back stack')(markup);

/** These lie over an open sheet, so back closes them first. */
const PANELS_OVER = ['k6rv', 'krPick', 'v331lb', 'cmViewer', 'v31St'];

function back(next: () => Closed): Closed {
  const top = V338.st.at(-1);
  const covered = isOpen('sheet2') || PANELS_OVER.some(id => $(id)?.classList.contains('on'));
  if (!top || covered) return next();
  if (!isOpen('sheet') || top.under !== undefined) return next();
  if (!mayLeave(panelOf('sheet'))) return 1;
  V338.st.pop();
  v338Restore(top);
  return 1;
}

export function installSheetStack(): void {
  around('openSheet', 'sheet back stack', (next, markup, layer = 'sheet') => {
    if (layer === 'sheet2' || V338.busy) next(markup, layer);
    else remember(next, markup);
  });
  before('closeSheet', 'sheet back stack', (layer = 'sheet') => {
    if (layer === 'sheet' && !V338.busy && isOpen('sheet')) forget();
  });
  around('qzBack', 'sheet back stack', back);
  for (const point of ['langApply', 'newDay'] as const)
    after(point, 'kept sheets', () => {
      V338.st = [];
    });
  around('xPlace', 'sheet kept under', keepUnder);
  after('xPlaceClose', 'sheet kept under', uncover);
  addEventListener('click', tappedAnew, true);
}
