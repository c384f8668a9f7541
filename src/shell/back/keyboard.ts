import { afterPaint } from '../clock';

/** Where the keyboard stands, for whoever takes it away for a while. */
export interface Stand {
  element: Element;
  /** Gives it back there, or to the button that does the same when that was drawn anew; false when neither is there. */
  back(): boolean;
}

const seen = (element: Element): boolean => element.isConnected && element.checkVisibility();

export function stand(element = document.activeElement ?? document.body): Stand {
  const does = element.getAttribute('data-tap');
  const same = (): Element | undefined =>
    does === null ? undefined : [...document.querySelectorAll(`[data-tap="${CSS.escape(does)}"]`)].find(seen);
  return {
    element,
    back() {
      const there = seen(element) ? element : same();
      (there as HTMLElement | undefined)?.focus({ preventScroll: true });
      return there !== undefined && there !== document.body && there === document.activeElement;
    },
  };
}

// ---- what is drawn anew under the keyboard ----

const CONTROLS = 'a[href], button, input, select, textarea, summary, [tabindex="0"]';

const does = (control: Element): string | undefined =>
  control.getAttribute('data-tap')?.match(/\w+/)?.[0] ?? undefined;
const called = (control: Element): string => (control.ariaLabel ?? control.textContent).trim();

/** By what a control is known again, the surest first. */
const SIGNS: ((control: Element) => string | false | null | undefined)[] = [
  control => control.id,
  control =>
    control.getAttribute('name') &&
    `${control.getAttribute('name')} ${control.matches('[type="radio"], [type="checkbox"]') && control.getAttribute('value')}`,
  control => control.getAttribute('data-tap'),
  control => does(control) && `${does(control)} ${called(control)}`,
  control => does(control) && `${does(control)} ${control.parentElement!.className}`,
  control => `${called(control)} ${control.parentElement!.className}`,
];

/** What had the keyboard when it was drawn away. */
interface Lost {
  part: Element;
  /** By each sign: what it says, and how many before it say the same. */
  known: [sign: string, before: number][];
  /** What the control before it does. */
  before?: string | null;
  /** Has the keyboard meanwhile. */
  keeper?: Element;
}
let lost: Lost | undefined;

/** The control that had the keyboard last; a button that is switched off while its work runs loses it. */
let last: Element | undefined;

/** A phone's own keyboard would come up over what was asked for. */
const writes = (control: Element): boolean =>
  control.matches('textarea, input:not([type="radio"], [type="checkbox"], [type="range"])') &&
  matchMedia('(hover: none)').matches;

const nowhere = (): boolean => document.activeElement === document.body || !document.activeElement;

/** A part is about to be drawn anew: the control in it that has the keyboard gets it back at the end of this turn. */
export function keepPlace(part: Element): void {
  const active = nowhere() && last?.matches(':disabled') ? last : document.activeElement;
  if (lost && (nowhere() || active === lost.keeper)) {
    // Drawn again before it came back, or while it was away.
    if (part.contains(lost.part)) lost.part = part;
    else if (!lost.part.contains(part)) return;
    return giveBackSoon();
  }
  if (!active || active === part || !part.contains(active) || writes(active)) return;
  const controls = [...part.querySelectorAll(CONTROLS)];
  const earlier = controls.slice(0, controls.indexOf(active));
  const known = SIGNS.map((sign): Lost['known'][number] => {
    const says = sign(active) || '';
    return [says, says ? earlier.filter(one => sign(one) === says).length : 0];
  });
  lost = { part, known, before: earlier.at(-1)?.getAttribute('data-tap') };
  giveBackSoon();
}

/** The control that has taken the place of the lost one, or what now follows the one before it. */
function counterpart({ part, known, before }: Lost): HTMLElement | undefined {
  const controls = [...part.querySelectorAll<HTMLElement>(CONTROLS)].filter(seen);
  for (const [at, [says, earlier]] of known.entries()) {
    const same = says ? controls.filter(one => SIGNS[at]!(one) === says) : [];
    if (same.length) return same[Math.min(earlier, same.length - 1)];
  }
  const left = before ? controls.findLastIndex(one => one.getAttribute('data-tap') === before) : -1;
  return left < 0 ? undefined : controls[left + 1];
}

let soon = false;

function giveBackSoon(): void {
  if (soon) return;
  soon = true;
  queueMicrotask(() => {
    soon = false;
    giveBack();
  });
}

function giveBack(): void {
  if (!lost) return;
  // Who drew it may have led on.
  if (!nowhere() && document.activeElement !== lost.keeper) {
    lost = undefined;
    return;
  }
  const there = counterpart(lost);
  there?.focus({ preventScroll: true });
  if (there && there === document.activeElement) {
    lost = undefined;
    return;
  }
  // It is gone, or switched off for now: the keyboard stays near, in the sheet or screen that held it.
  const near = lost.part.closest<HTMLElement>('[tabindex="-1"], #xs, .view');
  if (!near) {
    lost = undefined;
    return;
  }
  near.tabIndex = -1;
  near.focus({ preventScroll: true });
  lost.keeper = near;
}

/** What lies over a control and stays there while the page scrolls: a bar at the head or the foot. */
function barOver(control: Element): boolean {
  const { left, top, width, height } = control.getBoundingClientRect();
  let over = document.elementFromPoint(left + width / 2, top + height / 2);
  while (over && !over.contains(control)) {
    if (/sticky|absolute/.test(getComputedStyle(over).position))
      return !control.closest('label')?.contains(over);
    over = over.parentElement;
  }
  return false;
}

/** Whoever goes by keyboard sees where they are. */
function outOfBars(control: Element): void {
  if (control === document.activeElement && control.matches(':focus-visible') && barOver(control))
    control.scrollIntoView({ block: 'center', inline: 'center' });
}

/** Buttons that are switched off while their work runs have the keyboard again after it. */
export function installKeyboard(): void {
  const off = new MutationObserver(() => {
    if (nowhere() && last?.matches(':enabled')) (last as HTMLElement).focus({ preventScroll: true });
  });
  document.addEventListener('focusin', ({ target }) => {
    last = target as Element;
    afterPaint(() => outOfBars(target as Element));
    off.disconnect();
    off.observe(last, { attributeFilter: ['disabled'] });
  });
}
