import { createHash } from 'node:crypto';
import { Refusal } from './ask';
import type { Fields } from './fields';

/**
 * Two people at one thing: a record that can be changed goes out with a mark of what it says, and whoever changes it
 * sends the mark back. When the record says something else by then, the change is not made.
 */

type Marked<T> = T & { mark: string };

const markOf = (says: unknown): string =>
  createHash('sha256').update(JSON.stringify(says)).digest('base64url').slice(0, 16);

/** A record with its mark; `says` is the part of it that counts, without what changes by itself. */
export const marked = <T extends object>(shown: T, says: unknown = shown): Marked<T> => ({
  ...shown,
  mark: markOf(says),
});

/**
 * Ends a change to what is no longer as its sender saw it, and sends the record as it is now. `shown` and `says` are
 * made as for `marked`. A change without a mark counts as one that was made with open eyes; an empty mark says that
 * nothing was there yet.
 */
export function stillAs(
  body: Fields,
  shown: object,
  says: unknown = shown,
  text = 'This has been changed meanwhile',
): void {
  if (typeof body.mark !== 'string' || body.mark === markOf(says)) return;
  throw new Refusal(409, text, { reason: 'changed', now: marked(shown, says) });
}
