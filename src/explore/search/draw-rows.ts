import { afterPaint } from '../../shell/clock';
import { type Html, join } from '../../shell/markup';
import { insert } from '../../shell/page';

/** What each row was drawn from: most of them stay when a letter is typed. */
const drawn = new WeakMap<Element, string>();

/**
 * Draws only the rows that were not there before; each is one element. When the others are still to come, each new row
 * takes the place of an old one, and what lies below keeps still.
 */
export function drawRows(into: Element, rows: readonly Html[], more = false): void {
  const before = new Map([...into.children].map(el => [drawn.get(el), el]));
  const wanted = new Set(rows.map(({ text }) => text));
  const old = [...before].flatMap(([text, el]) => (wanted.has(text!) ? [] : el));
  const places = more ? rows.filter(({ text }) => !before.has(text)).length : old.length;
  for (const el of old.slice(0, places)) el.remove();
  let at = into.firstElementChild;
  let fresh: Html[] = [];
  const drawFresh = (): void => {
    if (!fresh.length) return;
    const markup = join(fresh);
    let el: Element | null = at ? insert(at, 'before', markup) : insert(into, 'append', markup);
    for (const { text } of fresh) {
      if (el) drawn.set(el, text);
      el = el?.nextElementSibling ?? null;
    }
    fresh = [];
  };
  for (const row of rows) {
    const there = before.get(row.text);
    if (!there) {
      fresh.push(row);
      continue;
    }
    drawFresh();
    if (there === at) at = at.nextElementSibling;
    else into.insertBefore(there, at);
  }
  drawFresh();
}

/** Takes so many further rows, or all. */
function next(rows: Iterator<Html>, most: number): Html[] {
  const taken: Html[] = [];
  while (taken.length < most) {
    const { value, done } = rows.next();
    if (done) break;
    taken.push(value);
  }
  return taken;
}

/** What lies under the keyboard is drawn when the thumb rests, ms. */
const RESTS = 160;

let latest: Iterator<Html>;

/** How many rows answer the key itself, how many are in view, and what is drawn above them. */
interface Turns {
  atOnce: number;
  inView: number;
  above: () => void;
}

/**
 * Draws the first rows at once, in the next picture those in view with what stands above them, and the others when
 * nobody types, a few in each picture. Other rows end it.
 */
export function drawInTurns(into: Element, rows: Iterator<Html>, { atOnce, inView, above }: Turns): void {
  latest = rows;
  const drawn = next(rows, atOnce);
  drawRows(into, drawn, drawn.length === atOnce);
  const further = (): void => {
    if (latest !== rows) return;
    const more = next(rows, inView);
    drawn.push(...more);
    drawRows(into, drawn);
    if (more.length === inView) afterPaint(further);
  };
  afterPaint(() => {
    if (latest !== rows) return;
    above();
    drawn.push(...next(rows, inView - drawn.length));
    drawRows(into, drawn);
    setTimeout(further, RESTS);
  });
}
