import { wait } from '../../shell/clock';
import { NOT_SENT, RequestFailure } from './failure';
import type { Reason } from './reasons';
import { isFinal } from './write-life';

/** Requests that book or pay: what became of them is known, or it is known that nobody knows. */

/** A request that hangs this long counts as unanswered; what it did is found out when it is sent again. */
const PATIENCE = 30_000;
/** Goes with a read that must not hang: it is never answered out of a memory either. Every write has it. */
export function inTime(patience = PATIENCE): { signal: AbortSignal } {
  const stop = new AbortController();
  void wait(patience).then(() => stop.abort());
  return { signal: stop.signal };
}

/** What the server said: its answer or its reason. Neither, when it was too busy or broken to say, or asks who that is. */
export interface Answer<T> {
  got?: T;
  refused?: string;
  /** The same for code. */
  reason?: Reason;
}

/** The server has said no; else it was too busy or broken to say anything. */
export const says = ({ kind, status }: RequestFailure): boolean =>
  kind === 'refused' && status < 500 && status !== 429;

/** Nobody knows whether this has arrived. */
export const isUnclear = (error: unknown): boolean =>
  error instanceof RequestFailure && !says(error) && error.said !== NOT_SENT;

/** It wants to know who asks: after the sign-in the same may go out again. */
export const wantsSignIn = (error: unknown): boolean =>
  error instanceof RequestFailure && error.status === 401 && error.reason === 'signed out';

/** The same would be refused again. */
export const isNo = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && says(error) && !wantsSignIn(error);

/** What not every server tells, or not to everybody: none where it says no. Fails when it could not be read. */
export const ifTold = <T>(asking: Promise<T>): Promise<T | undefined> =>
  asking.catch(error => (error instanceof RequestFailure && says(error) ? undefined : Promise.reject(error)));

/** What the server said to a request; nothing when no answer came. */
export async function answerTo<T>(ask: () => Promise<T>): Promise<Answer<T> | undefined> {
  try {
    return { got: await ask() };
  } catch (error) {
    if (!(error instanceof RequestFailure)) throw error;
    if (wantsSignIn(error)) return { reason: error.reason };
    if (says(error)) return { refused: error.message, reason: error.reason };
    return error.kind === 'refused' ? {} : undefined;
  }
}

/** Why what saves itself has to wait; none when the server does not want them. */
export function hasToWait(error: unknown): 'no signal' | 'no answer' | undefined {
  // Something is wrong with what was to be sent.
  if (!(error instanceof RequestFailure)) return undefined;
  if (error.kind !== 'refused') return 'no signal';
  return isFinal(error.status) ? undefined : 'no answer';
}

/** Why what saves itself was refused, if it was; fails when it has to wait. */
export const whyRefused = (sent: Promise<unknown>): Promise<string> =>
  sent.then(
    () => '',
    error => (hasToWait(error) ? Promise.reject(error) : error.message),
  );

/** The server has said no for good to what was sent. */
export const isRefused = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && !hasToWait(error);
