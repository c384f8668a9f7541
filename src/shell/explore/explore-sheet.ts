import { SV } from '../../server/state';
import type { Word } from '../../words';
import { townHours } from '../calendar/dates';
import { hookPoint, provider } from '../hooks';
import { KI_CHIP, ki } from '../icons/icons';
import { type Html, html, join, label, nothing } from '../markup';
import { xIsWide } from '../motion';
import { type Action, call, tap } from '../operations-table';
import { $, draw, elementsOf, insert } from '../page';
import { S } from '../state';
import { go } from '../views/views';
import { type SheetPosition, XS } from './explore-state';

/** The panel over the lower part of the map: the home feed, the list of a category, or one place. */

// ---- what the features above give ----

/** The name of the area in the middle of the map. */
export const xAreaName = provider((): string => 'Zandrel');
/** The name by which a signed-in person is greeted. */
export const v341Who = provider((name: string): string => name.split(' ')[0] ?? '');
/** Walking guidance is on: the sheet keeps out of the way. */
export const guiding = provider((): boolean => false);

// ---- positions ----

export const xsH = (): number => $('v-ramani')?.clientHeight ?? 0;

const FIRST_ROW = '.fun-row, .xs-row, .xs-list';

function lowHeight(): number {
  if (XS.lowH) return XS.lowH;
  const sheet = $('xs');
  const head = $('xsBody')?.querySelector('.xs-head');
  const height = head && sheet ? head.getBoundingClientRect().bottom - sheet.getBoundingClientRect().top : 0;
  if (height <= 0) return 64;
  XS.lowH = Math.round(height + 8);
  return XS.lowH;
}

function fullOffset(): number {
  const bar = $('xTop');
  const search = $('xSearch');
  return bar && search ? bar.offsetTop + search.offsetHeight + 12 : 76;
}

function peekHeight(): number {
  const row = $('xsBody')?.querySelector<HTMLElement>(FIRST_ROW);
  const content = row ? row.offsetTop + 64 : 0.3 * xsH();
  return Math.min(content, 0.36 * xsH());
}

const OFFSETS: Record<SheetPosition, () => number> = {
  full: fullOffset,
  half: () => 0.46 * xsH(),
  peek: () => xsH() - peekHeight(),
  // A tall head does not lift it over the others: nothing would lead on from there.
  low: () => Math.max(xsH() - lowHeight(), xsPos('peek')),
  hide: () => xsH() + 10,
};

/** The sheet's offset from the top of the map view at a position, px. */
export const xsPos = hookPoint('xsPos', (position: SheetPosition): number => OFFSETS[position](), [
  'peek at the chips',
]);

export function placeSheet(y: number): void {
  XS.y = y;
  const sheet = $('xs');
  if (sheet) sheet.style.transform = `translateY(${y}px)`;
}

/** It was moved while another screen hid the map: nothing could be measured. */
let unplaced = false;

/** Moves the sheet to a position; `still` without an animation. */
export const xsSnap = hookPoint(
  'xsSnap',
  (position: SheetPosition, still?: boolean): void => {
    const sheet = $('xs');
    const body = $('xsBody');
    if (!sheet || !body) return;
    const wide = xIsWide();
    const shown = guiding() && position !== 'full' && position !== 'half' ? 'hide' : position;
    XS.state = wide ? 'full' : shown;
    sheet.dataset.at = XS.state;
    $('views')?.setAttribute('data-sheet', wide ? '' : shown);
    sheet.classList.toggle('still', still === true);
    if (wide) return sheet.removeAttribute('style');
    const height = xsH();
    unplaced = height === 0;
    if (unplaced) return;
    // All is measured before anything is moved: in between, the page would be laid out anew.
    const [y, full] = [xsPos(shown), xsPos('full')];
    placeSheet(y);
    body.style.height = `${Math.max(200, height - full - 24)}px`;
    if (shown !== 'full') body.scrollTop = 0;
  },
  ['low map mode'],
);

/** The map is back: the sheet takes the place that it was given meanwhile. */
export function refitSheet(): void {
  if (unplaced && xsH() > 0) xsSnap(XS.state, true);
}

// ---- content ----

/** A named piece of the sheet's content; features put theirs between the others. */
export interface Block {
  name: string;
  markup: Html;
  /** One element that stays in the page for as long as its markup is the same: what others have put into it is much. */
  stays?: boolean;
}

const xGreet = (hour = townHours()): Word =>
  hour < 12 ? 'Good morning ☀️' : hour < 17 ? 'Good afternoon 🌤' : 'Good evening 🌙';

const greeting = (): Html =>
  SV.user
    ? html`${label(xGreet())}${SV.user.name && html`, ${v341Who(SV.user.name)}`}`
    : html`Marhalo Zandrel`;

const X_CATN: Record<string, Word> = {
  food: 'Food & drink',
  stay: 'Where to stay',
  experience: 'Things to do',
  history: 'Sights & heritage',
  open: 'Open now',
  event: 'Events',
};

/** What stands at the right of the head on the home feed: the next prayer, the tide. */
export const headExtras = provider((): Html => nothing);

/** Over a list: the way back, and what goes on today. */
const listHead = (): Html =>
  html`<header class="xs-head list"><div><button class="xs-back" title="Back" ${tap('xListBack')}>‹ Back</button><button class="xs-back" ${tap(
    'v349Today',
    'today',
  )}>${ki('calendar')}Today in ${XS.area}</button></div><h2>${label(X_CATN[XS.cat ?? ''] ?? 'Results')}</h2></header>`;

const head = (): Html =>
  html`<header class="xs-head k11hd"><div class="xs-hi"><p>${greeting()}</p><h2 class="xs-area">${XS.area}</h2></div>${headExtras()}</header>`;

const selling = (): Html => html`<button class="xs-sell" ${tap('studioOpen')}><b>Sell on Marhalo Zandrel</b
  ><span>Captains, rooms, kitchens, crafts, guides — open your shop from your phone and get paid by M-Pesa.</span></button>`;

/** The open place. */
export const placeBlocks = provider((): Block[] => []);

/** The content of the sheet, in order. */
export const xsBlocks = hookPoint(
  'xsBlocks',
  (): Block[] =>
    XS.mode === 'place'
      ? placeBlocks()
      : [
          { name: 'head', markup: XS.mode === 'list' ? listHead() : head() },
          ...(XS.mode === 'home' ? [{ name: 'sell', markup: selling() }] : []),
        ],
  ['list', 'home feed', 'help now', 'pilot line', 'standstill', 'trip today', 'boat taxi'],
);

/** Puts a block behind the one that is named, or at the end. */
export function putAfter(blocks: Block[], name: string, block: Block): Block[] {
  const at = blocks.findIndex(known => known.name === name);
  return at < 0 ? [...blocks, block] : blocks.toSpliced(at + 1, 0, block);
}

/** The element that stands for the block that stays, and its markup. */
let kept: { text: string; element: HTMLElement } | undefined;

function standing({ markup }: Block): HTMLElement {
  if (kept?.text !== markup.text) kept = { text: markup.text, element: elementsOf(markup)[0]! };
  return kept.element;
}

/** Draws the sheet's content for what it shows now. */
export const xsRender = hookPoint('xsRender', (): void => {
  const body = $('xsBody');
  if (!body) return;
  XS.area = xAreaName();
  const blocks = xsBlocks();
  const markup = (from: number, to?: number): Html => join(blocks.slice(from, to).map(block => block.markup));
  const at = blocks.findIndex(({ stays }) => stays);
  if (at < 0) return draw(body, markup(0));
  const element = standing(blocks[at]!);
  for (const other of [...body.childNodes]) if (other !== element) other.remove();
  if (!element.isConnected) body.append(element);
  insert(element, 'before', markup(0, at));
  insert(element, 'after', markup(at + 1));
}, ['advert banner']);

// ---- categories ----

interface Chip {
  key: string;
  emoji: string;
  label: Word;
  action: Action;
  /** Highlighted. */
  main?: boolean;
}

/** The chips under the search bar; features insert theirs. */
export const X_CHIPS: Chip[] = [
  { key: 'boat', emoji: '⛵', label: 'Boats', action: call('xBoats'), main: true },
  { key: 'stay', emoji: '🛏', label: 'Stays', action: call('xCat', 'stay') },
  { key: 'heritage', emoji: '🧿', label: 'History & Heritage', action: call('v336Her') },
  { key: 'food', emoji: '🍽', label: 'Food', action: call('xCat', 'food') },
  { key: 'experience', emoji: '✨', label: 'Things to do', action: call('xCat', 'experience') },
  { key: 'hire', emoji: '🧑‍🔧', label: 'Services', action: call('hireOpen') },
];

const chip = ({ key, emoji, label: name, action, main }: Chip): Html =>
  html`<button class="xc ${main && 'key'} ${XS.cat === key && 'on'}" data-key="${key}" ${
    XS.cat === key && html`aria-pressed="true"`
  } ${tap(action)}>${KI_CHIP[key] ? ki(KI_CHIP[key]) : emoji}<span>${label(name)}</span></button>`;

export const drawChips = (): void => draw($('xChips'), html`${X_CHIPS.map(chip)}`);

/** Categories whose pins the map shows alone. */
const MAP_CATS = ['food', 'stay', 'experience', 'history'];

/** Opens the list of a category; with none it returns to the home feed. */
export const xCat = hookPoint(
  'xCat',
  (cat: string | null): void => {
    if (cat) go('ramani');
    XS.mode = cat ? 'list' : 'home';
    XS.cat = cat;
    S.mapCat = cat && MAP_CATS.includes(cat) ? cat : 'all';
    drawChips();
    xsRender();
    if (cat) $('xsBody')!.scrollTop = 0;
    xsSnap(cat ? 'half' : 'peek');
  },
  ['map pins', 'list filters'],
);

/** "‹ Back" of a list. */
export function xListBack(): void {
  XS.hist = [];
  xCat(null);
}
