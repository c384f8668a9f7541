import { wait } from '../../shell/clock';
import { RequestFailure } from './failure';
import type { Reason } from './reasons';

/** Requests that book or pay: what became of them is known, or it is known that nobody knows. */

/** A request that hangs this long counts as unanswered; what it did is found out when it is sent again. */
const PATIENCE = 30_000;

/** Goes with a request that must not hang. Such a request is never answered out of a memory either. */
export function inTime(): { signal: AbortSignal } {
  const stop = new AbortController();
  void wait(PATIENCE).then(() => stop.abort());
  return { signal: stop.signal };
}

/** What the server said: its answer or its reason. Neither, when it was too busy or broken to say. */
export interface Answer<T> {
  got?: T;
  refused?: string;
  /** The same for code. */
  reason?: Reason;
}

const says = ({ kind, status }: RequestFailure): boolean =>
  kind === 'refused' && status < 500 && status !== 429;

/** What the server said to a request; nothing when no answer came. */
export async function answerTo<T>(ask: () => Promise<T>): Promise<Answer<T> | undefined> {
  try {
    return { got: await ask() };
  } catch (error) {
    if (!(error instanceof RequestFailure)) throw error;
    if (says(error)) return { refused: error.message, reason: error.reason };
    return error.kind === 'refused' ? {} : undefined;
  }
}
