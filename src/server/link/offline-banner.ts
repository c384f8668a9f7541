import './offline-banner.css';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';

/** Says that what is shown is from an earlier time. */
export function k37Offline(): void {
  const frame = $('frame');
  if (!frame || $('k37off')) return;
  frame.classList.add('offline');
  insert(frame, 'append', html`<p id="k37off" role="status">Offline — showing what you saw last</p>`);
}

/** What is shown is from an earlier time. */
export const offline = (): boolean => $('k37off') !== null;

let waiting: (() => void)[] = [];

/** Done as soon as there is a sign of the network again. */
export const signal = (): Promise<void> => new Promise(done => waiting.push(done));

const AGAIN = 15_000;

/** The same, but no later than in so many ms: a server that was away gives no sign when it is back. */
export const signalOr = (ms = AGAIN): Promise<void> => Promise.race([signal(), wait(ms)]);

/** The network is back, or an answer came. */
export function online(): void {
  $('k37off')?.remove();
  $('frame')?.classList.remove('offline');
  const all = waiting;
  waiting = [];
  for (const done of all) done();
}
