import { signalOr } from '../server/link/offline-banner';
import { overlayOpen } from '../shell/back/overlays';
import { pauseAfter } from '../shell/clock';
import { type Html, html } from '../shell/markup';
import { call, prepare, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { greyLines } from '../shell/parts/skeleton';
import { whyNot } from '../shell/views/late-screen';
import { drawInTurns } from './search-screen/draw-rows';
import { box, xSearchOpen as open, v343Clr, v343RecDel, xSearchClose } from './search-screen/overlay';

/**
 * The search with its field. What reads words comes behind it: until then the search shows that it looks, or why it cannot, and
 * answers by itself what stands in the field.
 */

export { v343Clr, v343RecDel, xSearchClose };

/** Reads words. */
const READER = call('xqMore', '');

export function xSearchOpen(text?: string): void {
  open(text);
  // Whoever opens it will type, and may look for somebody to hire.
  prepare(READER)
    .catch(() => {})
    .then(() => run(call('v337People')));
}

let reader: typeof import('./search-screen/typed') | undefined;

/** What stands there instead of results. */
let instead: Html | undefined;

function show(): void {
  if (instead && box().value.trim())
    drawInTurns($('xqRes')!, [instead].values(), { atOnce: 1, inView: 1, above: () => {} });
}

async function readerComes(): Promise<void> {
  for (let tries = 0; !reader; tries++) {
    instead = greyLines();
    show();
    try {
      await prepare(READER);
      reader = await import('./search-screen/typed');
    } catch (error) {
      instead = html`<div class="xt-empty" role="status">${whyNot(error)}</div>`;
      show();
      await signalOr(pauseAfter(tries));
    }
  }
  if (overlayOpen('xsrch')) reader.xSearchRun();
}

function answer(): void {
  if (instead) show();
  else void readerComes();
}

export const xSearchRun = (): void => (reader ? reader.xSearchRun() : answer());
export const searchTyped = (): void => (reader ? reader.searchTyped() : answer());
