import { steady } from '../clock';
import { othersHear } from '../operations-table';

/**
 * What comes under a finger takes no touch at once: a button, a card or a call that has just appeared, moved or come to mean
 * something else. Nothing is measured for it: the page says what is drawn, and a touch asks what that was.
 */

/** Nobody has read anything sooner, ms. */
const READ = 500;
/** Whoever taps twice out of habit has done so by then: others hear of it once, ms. */
const HABIT = 900;
/** What is drawn so soon after a tap is its answer: a finger goes there on purpose, unless it has stayed, ms. */
const ANSWERS = 150;
/** A finger that stays comes down again so near, px. */
const NEAR = 40;

export interface Touch {
  x: number;
  y: number;
  /** When it came down. */
  at: number;
}

const BUTTONS = 'button, a';

/** What a button means: a step, a month or a number more is still the same; another booking for others to hear of is not. */
function meaning(button: Element): string {
  const taps = button.getAttribute('data-tap');
  if (!taps) return `${button.getAttribute('href')} ${button.textContent}`;
  return othersHear(button) ? taps : String((JSON.parse(taps) as [string][]).map(([name]) => name));
}

/** The last tap that was taken, and what it was for. */
let last: (Touch & { on: string; taken: number }) | undefined;

export function tapTaken({ x, y, at }: Touch, button: Element): void {
  last = { x, y, at, on: meaning(button), taken: steady() };
}

// ---- what was drawn ----

interface Drawn {
  at: number;
  parts: MutationRecord[];
}
const drawn: Drawn[] = [];
/** A finger may lie on a button for a while before it leaves, ms. */
const KEPT = 2 * READ;

export function watchDrawn(): void {
  new MutationObserver(parts => {
    const at = steady();
    while (drawn[0] && drawn[0].at < at - KEPT) drawn.shift();
    drawn.push({ at, parts });
  }).observe(document, { childList: true, subtree: true, attributeFilter: ['data-tap'] });
}

const buttonsIn = (node: Node): Element[] =>
  node instanceof Element ? [...(node.matches(BUTTONS) ? [node] : node.querySelectorAll(BUTTONS))] : [];

/** When a button came that did not stand there before, in the same words or others. */
function appeared(button: Element): number {
  const means = meaning(button);
  let one = button;
  for (const { at, parts } of drawn.toReversed()) {
    const isNew = ({ type, target, addedNodes }: MutationRecord): boolean =>
      type === 'attributes' ? target === one : [...addedNodes].some(node => node.contains(one));
    if (!parts.some(isNew)) continue;
    const before = parts
      .flatMap(({ removedNodes }) => [...removedNodes].flatMap(buttonsIn))
      .find(old => meaning(old) === means);
    if (!before) return at;
    one = before;
  }
  return -READ;
}

/** When a button has come to ask whether it is meant. */
const asked = (button: Element): number => Number((button as HTMLElement).dataset.sure ?? -READ);

const ROW = 'article, li, section, [data-code]';

/** What stood in a list before all this was drawn. */
function before(list: Node, parts: readonly MutationRecord[]): Node[] {
  const all: Node[] = [...list.childNodes];
  for (const { target, addedNodes, removedNodes, nextSibling } of parts.toReversed()) {
    if (target !== list) continue;
    for (const node of addedNodes) all.splice(all.indexOf(node), 1);
    all.splice(nextSibling ? all.indexOf(nextSibling) : all.length, 0, ...removedNodes);
  }
  return all;
}

const rowsAbove = (all: Node[], one: Node): number =>
  all.slice(0, all.indexOf(one)).filter(node => node instanceof Element && node.matches(ROW)).length;

const does = (button: Element): string => button.getAttribute('data-tap') ?? meaning(button);

/** Whether rows above a button came or went since then, and have moved it. */
function moved(button: Element, since: number): boolean {
  const parts = drawn.filter(({ at }) => at > since).flatMap(one => one.parts);
  const lists = new Set(parts.map(({ target }) => target).filter(target => target.contains(button)));
  return [...lists].some(list => {
    const now = [...list.childNodes];
    const row = now.find(node => node.contains(button));
    const all = before(list, parts);
    const same = (node: Node): boolean => buttonsIn(node).some(old => does(old) === does(button));
    const was = row && (all.includes(row) ? row : all.find(same));
    return was !== undefined && rowsAbove(all, was) !== rowsAbove(now, row!);
  });
}

// ---- the touch ----

/** A finger that has stayed taps twice out of habit, or something else has come under it since. */
function stays(button: Element, { x, y, at }: Touch): boolean {
  if (!last || at - last.at >= HABIT || Math.hypot(x - last.x, y - last.y) >= NEAR) return false;
  const heard = othersHear(button);
  if (meaning(button) === last.on) return heard;
  // Whoever taps its neighbour means that, as long as both lie there.
  const there = document.elementFromPoint(last.x, last.y)?.closest(BUTTONS);
  return (heard || at - last.at < READ) && !(there && meaning(there) === last.on);
}

/** Whether nobody can have meant this button when they set out to touch it. */
export function justCame(button: Element, touch: Touch): boolean {
  const { at } = touch;
  if (stays(button, touch)) return true;
  const came = appeared(button);
  const isAnswer = last && came >= last.taken && came < last.taken + ANSWERS;
  return at - Math.max(isAnswer ? -READ : came, asked(button)) < READ || moved(button, at - READ);
}

/** The touch was felt, though the button has not taken it. */
export function notYet(button: Element): void {
  button.animate([{ opacity: 0.4 }, { opacity: 1 }], 350);
}
