import { type Html, join } from '../../shell/markup';
import { insert } from '../../shell/page';

/** What each row was drawn from: most of them stay when a letter is typed. */
const drawn = new WeakMap<Element, string>();

/** Draws only the rows that were not there before; each is one element. */
export function drawRows(into: Element, rows: readonly Html[]): void {
  const before = new Map([...into.children].map(el => [drawn.get(el), el]));
  const wanted = new Set(rows.map(({ text }) => text));
  for (const [text, el] of before) if (!wanted.has(text!)) el.remove();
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
export function next(rows: Iterator<Html>, most = Number.POSITIVE_INFINITY): Html[] {
  const taken: Html[] = [];
  while (taken.length < most) {
    const { value, done } = rows.next();
    if (done) break;
    taken.push(value);
  }
  return taken;
}
