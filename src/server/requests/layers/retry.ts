/*
 * Passes a request on and, when there is no network, gives a read a second try and then the copy
 * kept of it. A write gets one try, because a repeat could count twice, and fails with words on
 * whether it went out.
 */
import { wait } from '../../../shell/clock';
import { storedText } from '../../../shell/storage/stored';
import { copyKey, copyTime, keepOfflineCopy, offlineCopy } from '../../copies/offline-copies';
import { k37Offline, online } from '../../link/offline-banner';
import { NO_ANSWER, NOT_SENT, noNetwork, RequestFailure } from '../failure';
import type { Layer } from './layer';

/** The phone number given with the last order. */
export const lastPhone = storedText('qz-phone');

const READ = 'No connection — this needs the internet. Try again when you have signal.';

const AGAIN = 1500;

/** Asks once more when a read finds no network, and then gives what was kept of it. */
export const retryReads: Layer = async (next, method, path, body, extras) => {
  if (method === 'POST' && path === 'orders') rememberPhone(body);
  const key = method === 'GET' ? copyKey(path) : undefined;
  const ask = async (): Promise<unknown> => {
    const answer = await next(method, path, body, extras);
    online();
    return answer;
  };
  // Taken before the request goes out: a device that was offline then gives a write NOT_SENT,
  // otherwise it may have arrived and gets NO_ANSWER.
  const offline = !navigator.onLine;
  try {
    const answer = await ask();
    // Somebody may have signed out meanwhile.
    if (key && key === copyKey(path)) keepOfflineCopy(key, answer);
    return answer;
  } catch (error) {
    // A refusal by the server is an answer, so asking again would not help.
    if (!noNetwork(error)) throw error;
    if (method !== 'GET') throw new RequestFailure('no network', offline ? NOT_SENT : NO_ANSWER);
  }
  await wait(AGAIN);
  try {
    return await ask();
  } catch (error) {
    const copy = key ? offlineCopy(key) : null;
    if (copy !== null) {
      // A copy can be found only under a key, so the key is there.
      k37Offline(copyTime(key!));
      return copy;
    }
    throw noNetwork(error) ? new RequestFailure('no network', READ) : error;
  }
};

function rememberPhone(order: unknown): void {
  const { phone } = (order ?? {}) as { phone?: unknown };
  if (typeof phone === 'string' && phone) lastPhone.set(phone);
}
