import '../../shell/parts/steps.css';
import { SV } from '../../server/state';
import { hourOf } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { type Action, call, run } from '../../shell/operations-table';
import { draw, insert } from '../../shell/page';
import { notLoaded } from '../../shell/parts/parts';
import type { TabId } from '../../shell/state';
import { S } from '../../shell/state';

/** An order moves while people look at it: whichever of its screens is open follows it. */

const AGAIN: Record<TabId, Action> = {
  foodOrder: call('trackAgain'),
  foodMine: call('mineAgain'),
  foodKitchen: call('kitchenAgain'),
  foodTeam: call('boardAgain'),
  foodJobs: call('jobsAgain'),
};

/** Who waits until the open screen is drawn anew. */
const waiting: (() => void)[] = [];

const readAgain = (): unknown => AGAIN[S.tab] && run(AGAIN[S.tab]!);

/** Reads the open screen again; done once it is drawn. */
export function foodAgain(): Promise<void> {
  readAgain();
  return new Promise(drawn => waiting.push(drawn));
}

const EVERY = 5000;
let following = false;

export function followFood(): void {
  if (following) return;
  following = true;
  setInterval(() => {
    if (SV.on && SV.user && !document.hidden) readAgain();
  }, EVERY);
}

/** Whether a screen shows something else than before, to somebody else or in another language. */
export function isNew(body: HTMLElement, what: string): boolean {
  const mark = `${what} ${S.lang} ${SV.user?.id}`;
  if (body.dataset.of === mark) return false;
  body.dataset.of = mark;
  return true;
}

const shown = new WeakMap<Element, string>();

/** Draws only what has changed, so that nobody is disturbed in the middle of something. */
export function drawNew(at: Element | null, markup: Html): void {
  if (!at || (shown.get(at) === markup.text && at.childElementCount)) return;
  draw(at, markup);
  shown.set(at, markup.text);
}

/** When what stands in a place was read, ms. */
const readAt = new WeakMap<Element, number>();
/** One answer may fail. */
const LATE = 20_000;

/**
 * Draws what was read. Without an answer what stands there still holds, and says since when nobody knows; why nothing came
 * is told where nothing stands yet.
 */
export function drawRead(at: Element | null, read: Html | Error, again?: Action): void {
  for (const drawn of waiting.splice(0)) drawn();
  if (!at) return;
  const last = readAt.get(at);
  if (read instanceof Error) {
    if (!last) return at.querySelector('[role="status"]') ? drawNew(at, notLoaded(read, again)) : undefined;
    if (now() - last > LATE && !at.querySelector('.fo-old'))
      insert(
        at,
        'prepend',
        html`<p class="ck-e fo-old" role="status">${html`No connection since ${hourOf(last)}.`} This may have changed.</p>`,
      );
    return;
  }
  at.querySelector('.fo-old')?.remove();
  readAt.set(at, now());
  drawNew(at, read);
}
