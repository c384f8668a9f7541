import { type Html, html } from '../../../shell/markup';
import { toast } from '../../../shell/toast';
import { NOBODY, writer } from '../../account/person';
import { SV } from '../../state';
import { inTime, wantsSignIn } from '../answer';
import type { Method } from '../api';
import { changeRefused, noNetwork } from '../failure';
import {
  dropSurplus,
  keptMeanwhile,
  MOST,
  newKey,
  nextMoment,
  type OutboxEntry,
  outbox,
  save,
  sendable,
  unasked,
} from '../outbox';
import { v310Flush } from '../resend';
import { saidIn } from '../send-files';
import { sendPlain } from '../sent-once';
import type { Layer, Next } from './layer';

/** Paths whose writes may wait for a signal. */
const V310_Q =
  /^(like|follow\/[\w-]+|me\/alerts|me\/ideas|me\/lang|feedback|track|report|search-miss|views|posts\/\d+\/react|chats(\/\d+)?|trips\/share\/[\w-]+\/end|items\/\d+\/waitlist|[a-z]+\/\d+\/report|log\/err)$/;

const v310Queueable = (method: Method, path: string, body?: unknown): boolean =>
  method !== 'GET' && !(body instanceof FormData) && V310_Q.test(path);

/** Gives every write the key of its wish and an end; small ones wait on the phone when there is no signal. */
export const keyWrites: Layer = (next, method, path, body, extras) => {
  if (method === 'GET') return next(method, path, body, extras);
  const refused = changeRefused(path);
  if (refused) return Promise.reject(refused);
  const who = v310Queueable(method, path, body) ? writer() : undefined;
  // Files have a patience of their own.
  const { signal } = extras?.signal || body instanceof FormData ? (extras ?? {}) : inTime();
  const send = (key: string): Promise<unknown> => next(method, path, body, { ...extras, signal, key });
  if (who === undefined && extras?.key) return send(extras.key);
  if (body instanceof FormData) return saidIn(body).then(said => sendPlain(method, path, said, send));
  if (who === undefined) return sendPlain(method, path, body, send);
  const headers = { 'X-QZ-As': SV.as, ...extras?.headers };
  const sendSmall = (key: string): Promise<unknown> => {
    const entry = { m: method, p: path, d: body, key, at: nextMoment(), who, h: headers };
    return inTurn(path, () => sendOrKeep(entry, next, signal));
  };
  if (extras?.key || unasked({ p: path })) return sendSmall(extras?.key ?? newKey());
  return sendPlain(method, path, body, sendSmall);
};

const queued = { queued: true };

async function sendOrKeep(entry: OutboxEntry, next: Next, signal?: AbortSignal): Promise<unknown> {
  const { m, p, d, key, h } = entry;
  const others = outbox().some(one => sendable(one) && !unasked(one));
  if ((others || entry.who !== writer()) && keep(entry)) {
    v310Flush();
    return queued;
  }
  const send = (): Promise<unknown> => next(m, p, d, { key, headers: h, signal });
  try {
    return await (unasked(entry) ? send() : keptMeanwhile(entry, send));
  } catch (error) {
    const waits = entry.who !== NOBODY && !unasked(entry) && wantsSignIn(error) && keep(entry);
    // It goes out once its person has signed in again.
    if (waits) void import('../send-form').then(({ signInFirst }) => signInFirst());
    else if (!noNetwork(error) || !v310Queue(entry)) throw error;
    return queued;
  }
}

let toldOfLoss = false;

/** Keeps a write; false when the phone refuses. Whoever loses older ones by it is told, once. */
function keep(entry: OutboxEntry, news?: Html): boolean {
  if (!save(entry)) return false;
  if (news) toast(news);
  if (dropSurplus() && !toldOfLoss) {
    toldOfLoss = true;
    toast(html`Only the last ${MOST} changes are kept until there is signal — older ones are lost`, 5000);
  }
  return true;
}

/** Keeps a write that found no network; false when the phone refuses. */
const v310Queue = (entry: OutboxEntry): boolean =>
  keep(entry, unasked(entry) ? undefined : html`Saved on your phone — it will send when you have signal`);

const underWay = new Map<string, Promise<void>>();

/** A write never overtakes an earlier one to the same path: like and unlike arrive as they were tapped. */
function inTurn(path: string, work: () => Promise<unknown>): Promise<unknown> {
  const turn = underWay.get(path)?.then(work) ?? work();
  const settled = turn.then(
    () => {},
    () => {},
  );
  underWay.set(path, settled);
  settled.then(() => {
    if (underWay.get(path) === settled) underWay.delete(path);
  });
  return turn;
}
