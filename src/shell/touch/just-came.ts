import { steady } from '../clock';
import { othersHear } from '../operations-table';

/** What others hear of is done by no touch that nobody can have meant: one out of habit, or on what came under the finger. */

/** Whoever taps twice out of habit has done so by then, ms. */
const HABIT = 900;
/** Nobody has read anything sooner, ms. */
const READ = 500;
/** What is drawn so soon after a tap is its answer: a finger goes there on purpose, ms. */
const ANSWERS = 150;

export interface Touch {
  x: number;
  y: number;
  /** When it came down. */
  at: number;
  /** A sheet was still on its way out above what the finger has found. */
  leaving: boolean;
}

/** The last tap that was taken, with what was tapped and what stood beside it. */
let last:
  | { x: number; y: number; at: number; taken: number; onTab: boolean; sort: string; row: Element | null }
  | undefined;

const isTab = (button: Element): boolean => button.closest('#nav') !== null;

export function tapTaken(button: Element, { x, y, at }: Touch): void {
  const [sort, row] = [kind(button), button.parentElement];
  last = { x, y, at, taken: steady(), onTab: isTab(button), sort, row };
}

/** A finger that comes down once more where it was, px. */
const NEAR = 40;

/** The tabs may lie by now where somebody has just tapped something else. */
const underFinger = ({ x, y, at }: Touch): boolean =>
  last !== undefined && !last.onTab && at - last.at < HABIT && Math.hypot(x - last.x, y - last.y) < NEAR;

const drawn: { at: number; parts: MutationRecord[] }[] = [];

export function watchDrawn(): void {
  new MutationObserver(parts => {
    const at = steady();
    // A finger may lie on a button for a while before it leaves.
    while (drawn[0] && drawn[0].at < at - 2 * READ) drawn.shift();
    drawn.push({ at, parts });
  }).observe(document, { childList: true, subtree: true });
}

const BUTTON = 'button, a';
const does = (button?: Element): string => button?.getAttribute('data-tap') ?? button?.textContent ?? '';
/** The name of an operation, whatever it is done with. */
const kind = (button: Element): string => does(button).split(',', 1)[0]!;

/** What was tapped has made way for this: a "−" stands where "Add to cart" was. */
const inItsPlace = (button: Element, touch: Touch): boolean =>
  underFinger(touch) &&
  last!.row?.contains(button) === true &&
  ![...last!.row.querySelectorAll(BUTTON)].some(one => kind(one) === last!.sort);

/** The buttons of a kind as they followed each other then. */
function buttonsThen(since: number, sort: string): Element[] {
  const were = new Map<Node, Node[]>();
  const nodesIn = (node: Node): Node[] => were.get(node) ?? [...node.childNodes];
  const parts = drawn.filter(({ at }) => at > since).flatMap(one => one.parts);
  for (const { target, addedNodes, removedNodes, nextSibling } of parts.reverse()) {
    const all = nodesIn(target).filter(node => ![...addedNodes].includes(node as ChildNode));
    all.splice(nextSibling ? all.indexOf(nextSibling) : all.length, 0, ...removedNodes);
    were.set(target, all);
  }
  const buttonsIn = (node: Node): Element[] =>
    node instanceof Element && node.matches(BUTTON)
      ? [node].filter(button => kind(button) === sort)
      : nodesIn(node).flatMap(buttonsIn);
  return buttonsIn(document.body);
}

/**
 * Whether others would hear of a tap that nobody can have meant when they set out to touch this button. So is it with the
 * answer to what a button asks, and with what has come under the finger: a tab, or another button in place of the tapped one.
 */
export function justCame(button: Element, touch: Touch): boolean {
  const { at, leaving } = touch;
  if (isTab(button)) return underFinger(touch);
  if (inItsPlace(button, touch)) return true;
  if (!othersHear(button) && !button.hasAttribute('data-sure')) return false;
  if (leaving) return true;
  if (last && at - last.at < HABIT && document.elementFromPoint(last.x, last.y)?.closest(BUTTON) === button)
    return true;
  const since = Math.max(at - READ, last ? last.taken + ANSWERS : 0);
  if (!drawn.some(one => one.at > since)) return false;
  const sort = kind(button);
  const place = buttonsThen(Infinity, sort).indexOf(button);
  return does(buttonsThen(since, sort)[place]) !== does(button);
}

/** The touch was felt, though the button has not taken it. */
export function notYet(button: Element): void {
  button.animate([{ opacity: 0.4 }, { opacity: 1 }], 350);
}
