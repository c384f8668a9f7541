import { now, randomText } from '../../shell/clock';
import { storedJson, storedKeys } from '../../shell/storage/stored';
import { NOBODY, whose } from '../account/person';
import type { Method } from './api';
import { SENT_AGAIN } from './write-life';

/** A write that waits on the phone for a signal. */
export interface OutboxEntry {
  m: Method;
  p: string;
  d?: unknown;
  /** The idempotency key of its first attempt; every later one uses the same. */
  key: string;
  /** When it was made: the order in which entries are sent. */
  at: number;
  /** Who made it. */
  who: number;
  h: Record<string, string>;
  /** Why the server did not take it: it waits for its person to read that. */
  why?: string;
  /** What it belongs to, where its words alone do not say it. */
  what?: string;
}

/** Each entry lies under a key of its own, so that two open pages never write over each other's. */
const PREFIX = 'qz-outbox:';
export const MOST = 200;

const place = (key: string) =>
  storedJson<OutboxEntry | null>(PREFIX + key, null, {
    m: 'POST',
    p: '',
    key: '',
    at: 0,
    who: NOBODY,
    h: {},
  });

export const newKey = (): string => `qz-${now().toString(36)}${randomText(8)}`;

/** All that waits, oldest first. */
export const outbox = (): OutboxEntry[] =>
  storedKeys(PREFIX)
    .map(key => place(key.slice(PREFIX.length)).get())
    .filter(entry => entry !== null)
    .sort((a, b) => a.at - b.at);

let last = 0;

/** Later than all that was made before, whatever the phone's clock does. */
export function nextMoment(): number {
  last = Math.max(now(), last + 1, (outbox().at(-1)?.at ?? 0) + 1);
  return last;
}

export const drop = ({ key }: Pick<OutboxEntry, 'key'>): void => place(key).remove();

/** Written since the app was opened. */
const ofThisRun = new Set<string>();

/** Keeps a write; false when the phone refuses. */
export function save(entry: OutboxEntry): boolean {
  ofThisRun.add(entry.key);
  return place(entry.key).set(entry);
}

/** It has waited for longer than a server knows its key. An empty phone begins in another year, and is put right with the signal. */
export const tooOld = ({ key, at }: OutboxEntry): boolean => !ofThisRun.has(key) && now() - at > SENT_AGAIN;

/** Drops the oldest when there are too many; gives whether there were. */
export function dropSurplus(): boolean {
  const surplus = outbox().slice(0, -MOST);
  for (const old of surplus) drop(old);
  return surplus.length > 0;
}

const isOurs = ({ who }: OutboxEntry): boolean => who === NOBODY || who === whose();

/** What this page is sending right now. */
const onItsWay = new Set<string>();

/** The phone has a write until it is answered: when a call ends the page before that, it goes out with the next start. */
export async function keptMeanwhile<T>(entry: OutboxEntry, send: () => Promise<T>): Promise<T> {
  onItsWay.add(entry.key);
  save(entry);
  try {
    return await send();
  } finally {
    onItsWay.delete(entry.key);
    drop(entry);
  }
}

/** An entry is sent only while the person who made it is signed in; what nobody made is sent whoever is there. */
export const sendable = (entry: OutboxEntry): boolean =>
  entry.why === undefined && isOurs(entry) && !onItsWay.has(entry.key);

/** What was not taken, and its person has not put aside yet. */
export const notTaken = (): OutboxEntry[] =>
  outbox().filter(entry => entry.why !== undefined && isOurs(entry));

/** The words that somebody has written in a request. */
export function wordsIn(sent: unknown): string {
  const { body, text, note, reason } = (sent ?? {}) as Partial<Record<string, unknown>>;
  return (
    [body, text, note, reason].find((words): words is string => typeof words === 'string' && words !== '') ??
    ''
  );
}

/** What the app reports by itself: nobody has tapped for it, and nobody hears of it. */
export const unasked = ({ p }: Pick<OutboxEntry, 'p'>): boolean =>
  /^(views|track|search-miss|log\/err|ads\/.+|auth\/logout)$/.test(p);
