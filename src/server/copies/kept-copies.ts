import { storedJson, storedText } from '../../shell/storage/stored';
import { k37Offline } from '../link/offline-banner';
import { noNetwork } from '../requests/failure';
import { inForm } from '../requests/layers/in-form';
import type { Layer } from '../requests/layers/layer';

/** Reads whose last answers are kept, for everybody on this phone. */
const K37_KEEP =
  /^(items\?limit=500|history|hunts|walks|heritage-sites(\/[\w-]+)?|items\/\d+|boats\/(fleet|\d+\/page)|people\/\d+)$/;
/** The lists stay; of the pages of single things those that were opened last. */
const PAGE = /^(items|heritage-sites|people|boats\/\d+)\//;
const MOST = 40;
const LONGEST = 900_000;

const index = storedJson<string[]>('qz37c-ix', []);
const copy = (path: string) => storedText(`qz37c:${path}`);

/** A pull to refresh asks under an address of its own for the same thing. */
const pathKey = (path: string): string => path.replace(/&fresh=\d+/, '');

/** The last answer of a read; null when there is none. */
export function keptCopy(path: string): unknown {
  try {
    return inForm(path, JSON.parse(copy(path).get()));
  } catch {
    return null;
  }
}

export const keepCopies: Layer = async (next, method, path, body, extras) => {
  const key = method === 'GET' && K37_KEEP.test(pathKey(path)) ? pathKey(path) : undefined;
  try {
    const answer = await next(method, path, body, extras);
    if (key) keep(key, answer);
    return answer;
  } catch (error) {
    const kept = key && noNetwork(error) ? keptCopy(key) : null;
    if (kept === null) throw error;
    k37Offline();
    return kept;
  }
};

/** Keeps an answer as the newest; an empty or a very long one leaves the copy before it. */
function keep(key: string, answer: unknown): void {
  const text = JSON.stringify(answer);
  if (text.length <= 2 || text.length >= LONGEST || !copy(key).set(text) || !PAGE.test(key)) return;
  const keys = [key, ...index.get().filter(other => other !== key && PAGE.test(other))];
  for (const old of keys.splice(MOST)) copy(old).remove();
  index.set(keys);
}
