import { type Api, api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { wait } from '../../shell/clock';
import { begun, keepTry, type Try } from './try';

/** Why a try to pay stopped on its way. */
export type Problem = 'offline' | 'no answer' | 'other total' | 'one by card';

export class Stopped extends Error {
  constructor(readonly problem: Problem) {
    super(problem);
  }
}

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
}

const says = ({ kind, status }: RequestFailure): boolean =>
  kind === 'refused' && status < 500 && status !== 429;

async function answerTo<T>(kept: Try, ask: () => Promise<T>): Promise<Answer<T>> {
  if (!navigator.onLine) throw new Stopped(begun(kept) ? 'no answer' : 'offline');
  try {
    return { got: await ask() };
  } catch (error) {
    if (!(error instanceof RequestFailure)) throw error;
    if (says(error)) return { refused: error.message };
    if (error.kind === 'refused') return {};
    throw new Stopped('no answer');
  }
}

/** Sends a request of the try under its own key; that it may have left the phone is written down before. */
export const send = <T>(
  kept: Try,
  entry: { key: string; sent?: boolean },
  path: string,
  body: object,
): Promise<Answer<T>> =>
  answerTo(kept, () => {
    entry.sent = true;
    keepTry(kept);
    return (api as Api)<T>('POST', path, body, { key: entry.key, ...inTime() });
  });

/** Asks something that changes nothing by itself when it is asked twice. */
export const ask = <T>(kept: Try, method: 'GET' | 'POST', path: string, body?: object): Promise<Answer<T>> =>
  answerTo(kept, () => api<T>(method, path, body, inTime()));
