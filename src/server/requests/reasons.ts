/**
 * Why a server says no, where the app has to know it. People read the sentence beside it; nobody tests that with a
 * pattern. App and practice server use the same names.
 */
export type Reason =
  /** A gift code, claim code or other code that is not right, used up, or not valid yet. */
  | 'code'
  /** The day or the boat has no place left. */
  | 'full'
  /** It costs or gives something else than the person was shown; `now` is the sum of now. */
  | 'price'
  /** The record is no longer what the person was looking at. */
  | 'changed'
  /** Pieces were sold or counted since the person read how many are left. */
  | 'counted'
  /** It was asked what became of a request before it came; it is not done any more. */
  | 'withdrawn'
  /** It costs more than the person has seen: who asks once more has read it. */
  | 'dearer'
  /** Somebody counts on what it would take away: `now` lists them, and who asks again says what becomes of each. */
  | 'promised'
  /** Money is left that the person has to give up or ask back first. */
  | 'unspent'
  /** The person has no business here. */
  | 'no shop'
  /** Nobody with an account answers for this boat: its captain's number is needed. */
  | 'no captain'
  /** Nobody but people who are signed in may ask. */
  | 'signed out'
  /** The town has no assistant that answers questions. */
  | 'no assistant';

/** What a server may send beside the sentence of a refusal. */
export interface Refused {
  reason?: unknown;
  /** The name under which what it refuses was sent. */
  field?: unknown;
  /** The record or the sum as it is now, when it has changed since the person looked at it. */
  now?: unknown;
}

/** Sentences of town's servers that send no reason, in their own English. */
const SAID: [sentence: RegExp, reason: Reason][] = [
  [/\bcode\b/i, 'code'],
  [/already booked|\bfull\b|not enough/i, 'full'],
  [/no shop/i, 'no shop'],
  [/is not on Marhalo Zandrel/i, 'no captain'],
  [/sign in/i, 'signed out'],
  [/\b(off|not set up)\b/i, 'no assistant'],
];

/** The reason that came with a refusal, else the one that its sentence stands for. */
export const reasonOf = (given: unknown, said: string): Reason | undefined =>
  typeof given === 'string' && given
    ? (given as Reason)
    : SAID.find(([sentence]) => sentence.test(said))?.[1];
