import './offline-banner.css';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';

/** What the phone gave instead of an answer: at which moment of this run, and when it had read that, ms. */
let given: [moment: number, read: number][] = [];

/** From when the oldest copy is that was given since a moment of this run; none when all was answered. */
export const copiesSince = (moment: number): number | undefined =>
  given
    .filter(([at]) => at >= moment)
    .map(([, read]) => read)
    .sort((a, b) => a - b)[0];

/** Says that what is shown is from an earlier time; `read` is when, where that is known. */
export function k37Offline(read?: number): void {
  if (read) given.push([performance.now(), read]);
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

/** The network is back, or an answer came: what was shown from an earlier time is read anew. */
export function online(): void {
  if (offline()) void run(call('shownAnew'));
  given = [];
  $('k37off')?.remove();
  $('frame')?.classList.remove('offline');
  const all = waiting;
  waiting = [];
  for (const done of all) done();
}
