import { now } from '../../shell/clock';
import { below } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { SV } from '../state';
import { RequestFailure } from './failure';
import { drop, type OutboxEntry, outbox, sendable, unasked } from './outbox';

const WEEK = 7 * 86_400_000;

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
  for (const old of outbox().filter(({ at }) => now() - at > WEEK)) drop(old);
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
    else drop(entry);
    if (outcome === 'sent' && !unasked(entry)) sent++;
  }
  if (sent) toast(sent === 1 ? html`Sent 1 saved change` : html`Sent ${sent} saved changes`);
}

type Outcome = 'sent' | 'refused' | 'later' | 'stop';

/** Answers after which the rest would fare no better. */
const STOP = [429, 502, 503, 504];

async function send({ m, p, d, key, h }: OutboxEntry): Promise<Outcome> {
  const { token } = SV;
  try {
    await below('api', 'outbox')(m, p, d, { key, headers: h });
    return 'sent';
  } catch (error) {
    const status = error instanceof RequestFailure ? error.status : 0;
    if (!status || STOP.includes(status)) return 'stop';
    // A guest's write may need a sign-in; the others go on meanwhile.
    if (status === 401) return token ? 'stop' : 'later';
    return status >= 500 ? 'later' : 'refused';
  }
}
