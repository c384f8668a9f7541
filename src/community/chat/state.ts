import { writer } from '../../server/account/person';
import { api } from '../../server/requests/api';
import { newKey, notTaken, outbox, sendable } from '../../server/requests/outbox';
import { townTime } from '../../shell/calendar/dates';
import type { Chat, ChatMessage } from '../types';

/** What somebody has written, under the name that this phone gave it. */
export interface Said {
  body: string;
  ref: string;
  /** When it was written, in town time: it may wait for a signal for hours. */
  at: string;
}

interface Sent extends Said {
  chat: number;
  /** Who wrote it on this phone. */
  who: number | undefined;
}

export const CH = {
  /** The latest messages of each chat since it was opened, and how many stand before them. */
  known: new Map<number, Required<Pick<Chat, 'messages' | 'from'>>>(),
  /** Messages of this phone that were not read back yet. */
  sent: [] as Sent[],
};

/** Words whose answer was lost: said again, they are still the same message. */
const lost = new Map<string, Said>();

export function toSay(path: string, body: string): Said {
  const said = lost.get(path + body) ?? { body, ref: newKey(), at: townTime() };
  lost.delete(path + body);
  return said;
}

export const sayThere = <T>(path: string, said: Said): Promise<T> =>
  api<T>('POST', path, said).catch(error => {
    const { body, ref, at } = said;
    lost.set(path + body, { body, ref, at });
    throw error;
  });

export const pathOf = (chat: number): string => `chats/${chat}`;

/** What waits on the phone for a signal: "chats" has first messages, "chats/12" those of one chat. */
export const waitingFor = <T extends Said>(path: string): T[] =>
  outbox().flatMap(entry => (entry.p === path && sendable(entry) ? (entry.d as T) : []));

/** A message that is not among the others yet: it waits for a signal, was refused, or is on its way. */
export interface Unseen extends Said {
  waits?: boolean;
  why?: string;
}

/** What stands below the messages until it is one of them. */
export function unseen(chat: number, messages: readonly ChatMessage[]): Unseen[] {
  const seen = new Set(messages.map(({ ref }) => ref));
  const refused = notTaken().flatMap(({ p, d, why }) => (p === pathOf(chat) ? { ...(d as Said), why } : []));
  // Once its person has read why, it is gone.
  CH.sent = CH.sent.filter(one => !refused.some(({ ref }) => ref === one.ref));
  const waiting = waitingFor(pathOf(chat));
  const refs = waiting.map(({ ref }) => ref);
  const others = CH.sent.filter(one => one.chat === chat && one.who === writer() && !refs.includes(one.ref));
  return [...refused, ...waiting.map(one => ({ ...one, waits: true })), ...others].filter(
    ({ ref }) => !seen.has(ref),
  );
}
