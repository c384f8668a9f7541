import { keepIndex, whenMade } from '../../places/search/keep-index';
import { tellNotFound } from '../../server/usage/wanted';
import { overlayOpen } from '../../shell/back/overlays';
import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { $, say } from '../../shell/page';
import { resultsText } from '../../shell/parts/parts';
import { AT_ONCE, drawInTurns, drawRows } from './draw-rows';
import { box, drawStart, LOOKED, ROWS, SHOWN, searchDone, write } from './overlay';
import { takesTyped } from './picked';
import { foldAll, resultScreen, unfold } from './results';
import { takeTyped } from './taken';

/** What the search finds while somebody types. */

/** Enter, or a button: Yavo answers. Back leads to the results again. */
export function xAsk(text: string): void {
  const question = text || box().value.trim();
  searchDone();
  if (question) run(call('xYavo', question));
}

export const v343Sug = (text: string): void => write(text);

/** What the search shows for a text, from top to bottom; features put their rows between the others. */
export const searchScreen = hookPoint('searchScreen', resultScreen, [
  'ready-made plans',
  'guest marks',
  'prices of that day',
  'help',
]);

/** Shows what the typed text finds. */
export function xSearchRun(): void {
  const text = box().value.trim();
  if (!text) return drawStart();
  keepIndex();
  takesTyped.give(takeTyped);
  const changed = text !== SHOWN.text;
  // What stands there without a text has nothing in common with results.
  if (!SHOWN.text) $('xqRes')!.replaceChildren();
  SHOWN.text = text;
  if (changed) foldAll();
  const { ways, rows, count } = searchScreen(text);
  const [row, results] = [$('k26sg')!, $('xqRes')!];
  $('k13clr')!.hidden = false;
  const above = (): void => {
    const all = [...ways];
    row.hidden = !all.length;
    drawRows(row, all);
  };
  // The same text keeps its rows and where they were scrolled to.
  drawInTurns(results, rows, {
    atOnce: changed ? AT_ONCE : Number.POSITIVE_INFINITY,
    inView: ROWS.inView,
    above,
  });
  if (changed && LOOKED.moved) row.scrollLeft = results.scrollTop = 0;
  LOOKED.moved = false;
  whenMade(searchAgain);
  clearTimeout(standing);
  if (text.length >= 3)
    standing = setTimeout(() => {
      say(resultsText(count));
      searched(text, count);
    }, STANDS);
}

/** A letter more or less. A blank at the end asks for nothing else. */
export function searchTyped(): void {
  if (box().value.trim() !== SHOWN.text) xSearchRun();
}

/** Long enough to see that rows have moved, ms. */
const SETTLES = 400;
let settling: ReturnType<typeof setTimeout> | undefined;

/** Something has come since that may answer the same text. Rows that move with it take no tap for a moment: it was meant for others. */
export function searchAgain(): void {
  if (!overlayOpen('xsrch')) return;
  const results = $('xqRes')!;
  const before = [...results.children].slice(0, ROWS.inView);
  xSearchRun();
  if (before.every((row, at) => results.children[at] === row)) return;
  results.classList.add('moves');
  clearTimeout(settling);
  settling = setTimeout(() => results.classList.remove('moves'), SETTLES);
}

/** A text that has stood still for so long was meant, ms. */
const STANDS = 2200;
let standing: ReturnType<typeof setTimeout> | undefined;

/** Somebody has looked for something; the town hears of what it does not have yet. */
export const searched = hookPoint(
  'searched',
  (text: string, count: number): void => {
    if (!count) tellNotFound(text);
  },
  ['search log'],
);

/** Shows all results of a section. */
export function xqMore(key: string): void {
  unfold(key);
  xSearchRun();
}
