import { now } from '../../shell/clock';
import { mcHash } from '../../shell/hash';
import { heldJson, storedKeys, storedText } from '../../shell/storage/stored';
import { writer } from '../account/person';
import { SV } from '../state';
import type { Method } from './api';
import { RequestFailure } from './failure';
import { newKey } from './outbox';
import { promptsOf } from './prompts';
import { isFinal, SENT_AGAIN } from './write-life';

/**
 * What a person wants has one key, from the first request for it until one is answered: the same wish again, after an
 * answer that was lost, never counts twice, and another wish is a request of its own. The phone holds the keys, not
 * what was asked: that may be a password.
 */
export interface Wish {
  key: string;
  at: number;
  path: string;
  /** Kept for what is told about later, or begun only once. */
  body?: object;
  /** What was read for it when it first went out. */
  along?: object;
  /** What its person calls it, as markup: "KES 300 to ZNU 101". They are told what became of it. */
  what?: string;
  /** Money goes with it. */
  pays?: boolean;
  /** It is something that was written. */
  says?: boolean;
  /** A plain write. */
  plain?: boolean;
}

const prefix = (person?: number): string => `qz-sent:${person ?? ''}:`;
const wishAt = (key: string) => heldJson<Wish | null>(key, null, { key: '', at: 0, path: '' });
type Place = ReturnType<typeof wishAt>;

/** Where the key of a wish lies. `about` stands for the wish in place of what it says. */
export const placeOf = (method: Method, path: string, body?: unknown, about?: string): Place =>
  wishAt(`${prefix(writer())}${method} ${path} ${about ?? mcHash(`${SV.as} ${JSON.stringify(body)}`)}`);

/** Where the wishes of the person lie that had no answer yet. */
export const openWishes = (): Place[] => storedKeys(prefix(writer())).map(wishAt);

/** Nothing of somebody's unanswered wishes stays on the phone. */
export function forgetSent(person?: number): void {
  for (const key of storedKeys(prefix(person))) storedText(key).remove();
  promptsOf(person).remove();
}

const atWork = new Set<string>();
export const isAtWork = ({ key }: Place): boolean => atWork.has(key);

/** Does something about a wish that nothing else may do meanwhile. */
export async function alone<T>({ key }: Place, work: () => Promise<T>): Promise<T> {
  atWork.add(key);
  try {
    return await work();
  } finally {
    atWork.delete(key);
  }
}

const asked = new Map<string, Promise<unknown>>();

/** Finds out what became of a wish. Who wants the same again meanwhile goes on after it. */
export async function findOut<T>(place: Place, work: () => Promise<T>): Promise<T> {
  const finding = alone(place, work);
  asked.set(place.key, finding);
  try {
    return await finding;
  } finally {
    asked.delete(place.key);
  }
}

/** Until nobody asks any more what became of it. */
export const foundOut = async ({ key }: Place): Promise<void> => void (await asked.get(key)?.catch(() => {}));

/** The server has said no for good; else the same is sent again under its key. */
export const isAnswer = (error: unknown): boolean =>
  error instanceof RequestFailure && error.kind !== 'no network' && isFinal(error.status);

/** Sends a wish under its key. It is written down before it leaves, and forgotten once it is answered. */
export function sendWish<T>(
  place: Place,
  wish: Omit<Wish, 'key' | 'at'>,
  send: (sent: Wish) => Promise<T>,
  life = SENT_AGAIN,
): Promise<T> {
  const last = place.get();
  const sent = last && now() - last.at < life ? last : { ...wish, key: newKey(), at: now() };
  return alone(place, async () => {
    place.set(sent);
    try {
      const answer = await send(sent);
      place.remove();
      return answer;
    } catch (error) {
      if (isAnswer(error)) place.remove();
      throw error;
    }
  });
}

/** A tap again comes soon; the same change on another day is another one. */
export const SOON = 15 * 60_000;

/** What a write is about: "boats/rides/ZR4", whatever is done with it there. */
const thing = (path: string): string => path.replace(/\?.*/, '').replace(/^(.+\/.+)\/[a-z-]+$/, '$1');

/**
 * The same for a plain write. Two that are under way at once are two, and what has changed the same thing since makes
 * it another one: on, off, on.
 */
export async function sendPlain<T>(
  method: Method,
  path: string,
  body: unknown,
  send: (key: string) => Promise<T>,
): Promise<T> {
  const place = (turn: number): Place => placeOf(method, path, turn ? [turn, body] : body);
  let turn = 0;
  while (isAtWork(place(turn))) turn++;
  const answer = await sendWish(place(turn), { path, plain: true }, ({ key }) => send(key), SOON);
  // One photo more changes nothing about another one.
  if (path.startsWith('upload')) return answer;
  for (const other of openWishes()) {
    const wish = other.get();
    if (wish?.plain && thing(wish.path) === thing(path) && !isAtWork(other)) other.remove();
  }
  return answer;
}
