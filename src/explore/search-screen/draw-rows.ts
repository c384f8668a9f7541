import { afterPaint } from '../../shell/clock';
import { type Html, join } from '../../shell/markup';
import { elementsOf } from '../../shell/page';

/** What each row was drawn from: most of them stay when a letter is typed. */
const drawn = new WeakMap<Element, string>();

/**
 * Draws only the rows that were not there before; each is one element. A new row takes over one that is no longer
 * wanted. When others are still to come, the rest of the old ones stays below them and keeps still.
 */
export function drawRows(into: Element, rows: readonly Html[], more = false): void {
  const before = new Map([...into.children].map(el => [drawn.get(el), el]));
  const fresh = elementsOf(join(rows.filter(({ text }) => !before.has(text))));
  const wanted = new Set(rows.map(({ text }) => text));
  const free = [...before].flatMap(([text, el]) => (wanted.has(text!) ? [] : el));
  const next = rows.map(({ text }) => {
    const row = before.get(text) ?? takeOver(free, fresh.shift()!);
    drawn.set(row, text);
    return row;
  });
  let at = into.firstElementChild;
  for (const row of next) {
    if (row === at) at = at.nextElementSibling;
    else into.insertBefore(row, at);
  }
  if (!more) for (const el of free) el.remove();
}

/** Gives a new row, made of an old one that is built alike if there is any: the browser has less to style anew. */
function takeOver(free: Element[], fresh: Element): Element {
  const alike = free.findIndex(old => old.className === fresh.className);
  const [old] = free.splice(Math.max(0, alike), 1);
  if (!old || alike < 0) {
    old?.remove();
    return fresh;
  }
  become(old, fresh);
  return old;
}

/** Writes into an element only what is different in another. A picture would show the old one until it is there. */
function become(old: Element, fresh: Element): void {
  for (const { name, value } of fresh.attributes)
    if (old.getAttribute(name) !== value) old.setAttribute(name, value);
  for (const name of old.getAttributeNames()) if (!fresh.hasAttribute(name)) old.removeAttribute(name);
  const were = [...old.childNodes];
  const are = [...fresh.childNodes];
  for (const [i, child] of are.entries()) {
    const there = were[i];
    if (!there) old.append(child);
    else if (there instanceof Text && child instanceof Text) {
      if (there.data !== child.data) there.data = child.data;
    } else if (there instanceof HTMLElement && there.nodeName === child.nodeName && there.nodeName !== 'IMG')
      become(there, child as HTMLElement);
    else if (!there.isEqualNode(child)) there.replaceWith(child);
  }
  for (const surplus of were.slice(are.length)) surplus.remove();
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
const RESTS = 300;

let latest: Iterator<Html>;

/** So many rows answer the key itself. */
export const AT_ONCE = 4;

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
