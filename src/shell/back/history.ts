import { XS } from '../explore/explore-state';
import { WEB_VIEW } from '../first-use/environment';
import { after, around } from '../hooks';
import { xIsWide } from '../motion';
import { call, giveUpTaps, leaveTaps, tapsWait } from '../operations-table';
import { quickDepth, tabUnderQuick } from '../quick/quick-sheet';
import { sheetsBehind } from '../sheets/sheet-stack';
import { isOpen } from '../sheets/sheets';
import { S } from '../state';
import { drawAgain } from '../views/draw-again';
import { V34 } from '../views/view-stack';
import { type Closed, qzBack } from './back';
import { onOverlayChange, overlayDepth } from './overlays';
import { forward, v338Base } from './tab-trail';

/**
 * The browser's back button closes what `qzBack` closes. For that the page keeps as many history entries of its own
 * as things are open that back can close. Whatever opens or closes, by whatever way, only this number counts:
 * a missing entry is pushed at once, and one too many is stepped back silently a moment later.
 */

/** Features whose screens back can close say how many of them are open. */
const depths: (() => number)[] = [
  quickDepth,
  () => V34.stack.length || Number(tabUnderQuick() !== 'ramani'),
  () => sheetsBehind() + Number(isOpen('sheet')) + Number(isOpen('sheet2')),
  overlayDepth,
  exploreDepth,
  () => Number(tapsWait()),
];

/** How often back has to close something until the explore sheet shows its home feed at rest. */
function exploreDepth(): number {
  if (XS.mode === 'home') return Number(raised());
  if (XS.mode === 'list') return 1;
  return Math.max(1, XS.hist.length) + Number(XS.hist[0]?.mode === 'list');
}

const raised = (): boolean => !xIsWide() && (XS.state === 'full' || XS.state === 'half');

export const countInHistory = (depth: () => number): void => {
  depths.push(depth);
};

/** How many things are open that back can close. */
export const wanted = (): number => depths.reduce((sum, depth) => sum + depth(), 0);

/** Something that is only looked at. */
interface Look {
  /** So many things were open when it began. */
  from: number;
  /** Ends it, or takes it up again. */
  turn: (isOn: boolean) => void;
  isOn: boolean;
  /** So many were open on the map, to which they have gone from there. */
  map?: number;
}
let looks: Look[] = [];

/**
 * Whoever only looks at something has said nothing for later: `turn` is called once they are back where they began, before
 * they tap anything there. The tab of the map leads away from it as well: `turn` is called there, and once more when back
 * leads from the map to what they have looked at. `open` says how much of it is open already.
 */
export function untilBack(turn: Look['turn'], open = 0): void {
  looks.push({ from: wanted() - open, turn, isOn: true });
}

/** Ends what was looked at from where they are, or would be if so many things were closed; says whether anything has changed. */
export function endLooks(closed = 0): boolean {
  const left = wanted() - closed;
  const onMap = S.tab === 'ramani' && v338Base();
  for (const look of looks) if (onMap || left < (look.map ?? 0)) look.map = onMap ? left : undefined;
  const goesOn = ({ from, map }: Look): boolean => left > from && map === undefined;
  const turned = [
    ...looks.filter(look => look.isOn && !goesOn(look)).reverse(),
    ...looks.filter(look => !look.isOn && goesOn(look)),
  ];
  looks = looks.filter(({ from }) => left > from);
  for (const look of turned) {
    look.isOn = !look.isOn;
    look.turn(look.isOn);
  }
  return turned.length > 0;
}

/** The page of a category tells what things cost them, and when these come. */
function isBack(): void {
  if (endLooks()) drawAgain('k11h', call('v341Refresh'));
}

/** Inside the Android app the phone's back key calls `qzBack` itself and no entries are kept. */
const inWebView = WEB_VIEW.test(navigator.userAgent);

interface Mark {
  qz: number;
}
const position = (): number => (history.state as Mark | null)?.qz ?? 0;

/** Where this run of the page began: after a reload the entries below are of no use. */
let start = 0;
let here = 0;
/** The app itself is stepping back. */
let silent = false;
/** A back is being answered: what it opens and closes counts only when it is done. */
let answering = false;
let settling: ReturnType<typeof setTimeout> | undefined;
/** The page loads anew or leads elsewhere: a step in the history would call that off. */
let leaving = false;

/** A closed sheet keeps its entry this long, for the sheet that may follow it. */
const SETTLE = 520;

/** A page that is still there after this stays: a call or a download has begun, or nobody answers, ms. */
const LEAVES = 10_000;

/** Call it whenever something that back can close has opened or closed. */
export function syncHistory(): void {
  if (inWebView || silent || answering) return;
  while (here - start < wanted()) history.pushState({ qz: ++here } satisfies Mark, '');
  clearTimeout(settling);
  if (here - start > wanted()) settling = setTimeout(dropSurplus, SETTLE);
}

function dropSurplus(): void {
  const surplus = here - start - wanted();
  if (surplus <= 0 || silent || leaving || inWebView) return;
  silent = true;
  history.go(-surplus);
}

function leaves(): void {
  leaving = true;
  setTimeout(() => {
    leaving = false;
    syncHistory();
  }, LEAVES);
}

function moved(): void {
  const from = here;
  here = position();
  if (silent) silent = false;
  else if (here < start) return history.go(-here - 1);
  else answer(here < from ? qzBack : forward);
  syncHistory();
}

function answer(move: () => unknown): void {
  answering = true;
  try {
    move();
  } finally {
    answering = false;
  }
}

/** A main screen that is still loading is what back takes away first; other taps only where nothing else is open. */
function giveUp(next: () => Closed): Closed {
  if (giveUpTaps(true)) return 1;
  const closed = next();
  if (closed) leaveTaps();
  return closed || (giveUpTaps() ? 1 : 0);
}

export function installHistory(): void {
  start = here = position();
  around('qzBack', 'taps that wait', giveUp);
  after('buttonWaits', 'history', syncHistory);
  addEventListener('popstate', moved);
  addEventListener('click', isBack, true);
  addEventListener('click', ({ target }) => (target as Element).closest('.sheet-x') && isBack());
  addEventListener('beforeunload', leaves);
  onOverlayChange(syncHistory);
  after('drawNav', 'history', syncHistory);
  after('openSheet', 'history', syncHistory);
  after('closeSheet', 'history', syncHistory);
  after('sheetsSettled', 'history', dropSurplus);
  after('xPlace', 'history', syncHistory);
  after('xsSnap', 'history', syncHistory);
  after('xsRender', 'history', syncHistory);
  after('qzBack', 'history', () => {
    isBack();
    syncHistory();
  });
}
