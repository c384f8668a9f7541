import type { Reason } from '../../src/server/requests/reasons';
import { isFinal, KEYS_KNOWN } from '../../src/server/requests/write-life';
import type { Town } from './town';

/** The first answer to a write, for when the same write arrives again. */
interface KeptAnswer {
  /** Hash of what was asked. */
  asked: string;
  status: number;
  body: unknown;
  at: number;
}

declare module './town' {
  interface Town {
    /** By person and idempotency key. */
    answers: Record<string, KeptAnswer>;
  }
}

export interface Answer {
  status: number;
  body: unknown;
  /** The answer of an earlier request with the same key. */
  again?: boolean;
}

/**
 * Runs a write once for each key of a person, however often it arrives: a repeat gets the first answer,
 * and waits for it when the first is still at work. `running` holds those, and it keeps answers that are secret,
 * which are never written to the town's file. `asked` is the hash of what is asked.
 */
export async function once(
  town: Town,
  running: Map<string, Promise<Answer>>,
  key: string,
  asked: string,
  run: () => Promise<Answer>,
  isSecret: (body: unknown) => boolean,
): Promise<Answer> {
  const kept = town.answers[key];
  if (kept) return !kept.asked || kept.asked === asked ? { ...kept, again: true } : OTHER;
  const slot = `${key} ${asked}`;
  const first = running.get(slot);
  if (first) return { ...(await first), again: true };

  const work = run();
  running.set(slot, work);
  const answer = await work;
  if (isSecret(answer.body)) return answer;
  running.delete(slot);
  if (isFinal(answer.status)) town.answers[key] = { ...answer, asked, at: Date.now() };
  return answer;
}

const OTHER: Answer = { status: 422, body: { error: 'This key was used for another request' } };

/**
 * What became of a request, by its key. One that has not come is not taken any more, so "not done" stays true; one that
 * is at work is waited for.
 */
export async function becameOf(
  town: Town,
  running: Map<string, Promise<Answer>>,
  key: string,
): Promise<Answer | undefined> {
  const slot = [...running.keys()].find(one => one.startsWith(`${key} `));
  if (slot) await running.get(slot);
  town.answers[key] ??= { ...WITHDRAWN, asked: '', at: Date.now() };
  const answer = town.answers[key]!;
  return answer.asked ? answer : undefined;
}

const WITHDRAWN: Answer = {
  status: 409,
  body: { error: 'This request was withdrawn', reason: 'withdrawn' satisfies Reason },
};

export function forgetOldAnswers(answers: Record<string, KeptAnswer>): void {
  for (const key in answers) if (answers[key]!.at < Date.now() - KEYS_KNOWN) delete answers[key];
}
