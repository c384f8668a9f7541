import { storedJson } from '../shell/stored';
import type { Method, RequestExtras } from './api';
import { noNetwork } from './failure';
import type { Next } from './layer';
import { k37Offline, online } from './offline-banner';

/** Reads whose last answers are kept, for everybody on this phone. */
const K37_KEEP = /^(items\?limit=500|history|heritage-sites|items\/\d+$)/;
const MOST = 40;
const LONGEST = 900_000;

const index = storedJson<string[]>('qz37c-ix', []);
const copy = (path: string) => storedJson<unknown>(`qz37c:${path}`, null);

/** A pull to refresh asks under an address of its own for the same thing. */
const pathKey = (path: string): string => path.replace(/&fresh=\d+/, '');

export const keptCopy = (path: string): unknown => copy(path).get();

export async function keepCopies(
  next: Next,
  method: Method,
  path: string,
  body?: unknown,
  extras?: RequestExtras,
): Promise<unknown> {
  const key = method === 'GET' && K37_KEEP.test(pathKey(path)) ? pathKey(path) : undefined;
  try {
    const answer = await next(method, path, body, extras);
    if (key) keep(key, answer);
    online();
    return answer;
  } catch (error) {
    const kept = key && noNetwork(error) ? keptCopy(key) : null;
    if (kept === null) throw error;
    k37Offline();
    return kept;
  }
}

/** Keeps an answer as the newest; an empty or a very long one leaves the copy before it. */
function keep(key: string, answer: unknown): void {
  const { length } = JSON.stringify(answer);
  if (length <= 2 || length >= LONGEST || !copy(key).set(answer)) return;
  const keys = [key, ...index.get().filter(other => other !== key)];
  for (const old of keys.splice(MOST)) copy(old).remove();
  index.set(keys);
}
