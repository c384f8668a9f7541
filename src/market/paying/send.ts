import { type Answer, answerTo, inTime, wantsSignIn } from '../../server/requests/answer';
import { type Api, api } from '../../server/requests/api';
import { signInFirst } from '../../server/requests/send-form';
import { now } from '../../shell/clock';
import { begun, keepTry, type Try } from './try';

/** Why a try to pay stopped on its way. */
export type Problem = 'offline' | 'no answer' | 'signed out' | 'other total';

export class Stopped extends Error {
  constructor(
    readonly problem: Problem,
    readonly said?: string,
  ) {
    super(problem);
  }
}

async function said<T>(kept: Try, asking: () => Promise<T>): Promise<Answer<T>> {
  if (!navigator.onLine) throw new Stopped(begun(kept) ? 'no answer' : 'offline');
  const answer = await answerTo(asking);
  if (!answer) throw new Stopped('no answer');
  if (answer.reason !== 'signed out') return answer;
  signInFirst();
  throw new Stopped('signed out');
}

/** Sends a request of the try under its own key; that it may have left the phone is written down before. */
export const send = <T>(
  kept: Try,
  entry: { key: string; sent?: boolean; at?: number },
  path: string,
  body: object,
): Promise<Answer<T>> =>
  said(kept, async () => {
    const { sent } = entry;
    entry.sent = true;
    entry.at ??= now();
    keepTry(kept);
    try {
      return await (api as Api)<T>('POST', path, body, { key: entry.key });
    } catch (error) {
      // It was turned away at the door.
      if (wantsSignIn(error)) {
        entry.sent = sent;
        keepTry(kept);
      }
      throw error;
    }
  });

/** Asks something that changes nothing by itself when it is asked twice. */
export const ask = <T>(kept: Try, method: 'GET' | 'POST', path: string, body?: object): Promise<Answer<T>> =>
  said(kept, () => api<T>(method, path, body, inTime()));
