import { below, hookPoint } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { NOBODY } from '../account/person';
import { RequestFailure } from './failure';
import { drop, type OutboxEntry, outbox, save, sendable, tooOld, unasked } from './outbox';
import { openWishes } from './sent-once';
import { isFinal } from './write-life';

/** Sends what waits on the phone: soon after the start, with the signal, and every minute. */
export const sendWaiting = hookPoint('sendWaiting', (): Promise<void> => v310Flush(), [
  'listings',
  'work',
  'chat',
]);

let asked: Promise<void> | undefined;

/** Sends what waits in the outbox, in order. One page of the app does it at a time. */
export function v310Flush(): Promise<void> {
  asked ??= alone(async () => {
    asked = undefined;
    if (navigator.onLine) await sendAll();
  });
  return asked;
}

let before: Promise<void> = Promise.resolve();

function alone(work: () => Promise<void>): Promise<void> {
  if (navigator.locks) return navigator.locks.request('qz-outbox', work);
  before = before.then(work);
  return before;
}

async function sendAll(): Promise<void> {
  for (const old of outbox().filter(one => sendable(one) && tooOld(one)))
    putAside(old, k29T('It waited too long for a signal'));
  /** Paths whose first entry the server could not take. */
  const heldBack = new Set<string>();
  let sent = 0;
  for (;;) {
    // Read afresh each time: what joined meanwhile goes along.
    const entry = outbox().find(waiting => sendable(waiting) && !heldBack.has(waiting.p));
    if (!entry) break;
    const outcome = await send(entry);
    if (outcome === 'stop') break;
    if (outcome === 'later') heldBack.add(entry.p);
    else if (outcome === 'sent') {
      drop(entry);
      // The same wish again is a new one: a like that is taken back.
      for (const wish of openWishes()) if (wish.get()?.key === entry.key) wish.remove();
    } else putAside(entry, outcome.refused);
    if (outcome === 'sent' && !unasked(entry)) sent++;
  }
  if (sent) toast(html`Sent ${sent} saved [change|changes]`);
}

/** What is not taken is told, and what was written stays until its person has read why. */
function putAside(entry: OutboxEntry, why: string): void {
  if (unasked(entry) || !save({ ...entry, why })) return drop(entry);
  void import('./not-taken').then(({ tellNotTaken }) => tellNotTaken());
}

type Outcome = 'sent' | 'later' | 'stop' | { refused: string };

/** Answers after which the rest would fare no better. */
const STOP = [429, 502, 503, 504];

async function send({ m, p, d, key, h, who }: OutboxEntry): Promise<Outcome> {
  // What nobody made goes out as nobody's, whoever is signed in by now.
  const headers = who === NOBODY ? { 'X-QZ-Token': '', ...h } : h;
  try {
    await below('api', 'outbox')(m, p, d, { key, headers });
    return 'sent';
  } catch (error) {
    const status = error instanceof RequestFailure ? error.status : 0;
    if (!status || STOP.includes(status)) return 'stop';
    // What ends a sign-in has nothing left to end.
    if (status === 401 && h['X-QZ-Token']) return 'sent';
    if (status === 401 && who !== NOBODY) return 'stop';
    return status === 401 || isFinal(status) ? { refused: (error as Error).message } : 'later';
  }
}
