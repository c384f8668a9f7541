import { hash, sessionOf } from '../accounts/accounts';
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

/** Longer than the app keeps unsent writes. */
const KEEP = 8 * 86_400_000;

/**
 * Runs a write once for each key of a person, however often it arrives: a repeat gets the first answer,
 * and waits for it when the first is still at work. `running` holds those, and it keeps sign-in answers,
 * because tokens are never written to the town's file.
 */
export async function once(
  town: Town,
  running: Map<string, Promise<Answer>>,
  key: string,
  asked: string,
  run: () => Promise<Answer>,
): Promise<Answer> {
  const fingerprint = hash(asked);
  const kept = town.answers[key];
  if (kept) return kept.asked === fingerprint ? { ...kept, again: true } : OTHER;
  const slot = `${key} ${fingerprint}`;
  const first = running.get(slot);
  if (first) return { ...(await first), again: true };

  const work = run();
  running.set(slot, work);
  const answer = await work;
  if (signsIn(town, answer.body)) return answer;
  running.delete(slot);
  if (isFinal(answer.status)) town.answers[key] = { ...answer, asked: fingerprint, at: Date.now() };
  return answer;
}

const OTHER: Answer = { status: 422, body: { error: 'This key was used for another request' } };

/** Lists, plans and sails have tokens too, but theirs are no secret of an account. */
const signsIn = (town: Town, body: unknown): boolean =>
  sessionOf(town, String((body as { token?: unknown } | null)?.token ?? '')) !== undefined;

/** Signed out, too many or broken: the same request may well succeed later. */
const isFinal = (status: number): boolean => status < 500 && status !== 401 && status !== 429;

export function forgetOldAnswers(answers: Record<string, KeptAnswer>): void {
  for (const key in answers) if (answers[key]!.at < Date.now() - KEEP) delete answers[key];
}
