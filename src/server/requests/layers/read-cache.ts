import { now } from '../../../shell/clock';
import { SV } from '../../state';
import { COUNTING, type Layer, ownCopy, plainRead, untimed } from './layer';

/** How long an answer may be given again, and when it is thrown away, ms. */
const FRESH = 2500;
const OLD = 4000;
const MOST = 80;

interface Read {
  at: number;
  request: Promise<unknown>;
}
const reads = new Map<string, Read>();
let changedAt = 0;

/** When something was last changed from here, ms: what was read before may be otherwise now. */
export const lastChange = (): number => changedAt;

/** The server has something new for this person, or may have it. */
export function forgetReads(): void {
  reads.clear();
  changedAt = now();
}

/** Gives an answer again to whoever asks the same a moment later. */
export const cacheReads: Layer = async (next, method, path, body, extras) => {
  if (!plainRead(method, body, extras)) {
    if (method === 'GET' || COUNTING.test(path)) return next(method, path, body, extras);
    forgetReads();
    return next(method, path, body, extras).finally(forgetReads);
  }
  const key = [SV.base, SV.token.slice(-12), SV.as, untimed(path)].join('|');
  const last = reads.get(key);
  if (last && now() - last.at < FRESH) return ownCopy(await last.request);
  const read = { at: now(), request: next(method, path) };
  reads.set(key, read);
  if (reads.size > MOST) dropOld();
  try {
    return ownCopy(await read.request);
  } catch (error) {
    if (reads.get(key) === read) reads.delete(key);
    throw error;
  }
};

function dropOld(): void {
  for (const [key, { at }] of reads) if (now() - at > OLD) reads.delete(key);
}
