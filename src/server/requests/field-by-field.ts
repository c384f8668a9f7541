import type { Beginner } from '../account/person';
import { stillHere } from '../account/saves-itself';
import { isRefused } from './answer';
import { RequestFailure } from './failure';

/** The field that a refusal is about, when the server names one. */
export const fieldOf = (error: unknown): string =>
  error instanceof RequestFailure && typeof error.answer.field === 'string' ? error.answer.field : '';

/** How a change falls into its fields, and how several of them make one again. */
interface Parts<C> {
  split(change: C): C[];
  join(one: C, other: C): C;
}

const FIELDS: Parts<object> = {
  split: change => Object.entries(change).map(([name, value]) => ({ [name]: value })),
  join: (one, other) => ({ ...one, ...other }),
};

/**
 * Sends what was typed, from where it lies until then; what is typed anew meanwhile stays there. A refused field holds back
 * itself alone: the rest goes again without it, or field by field when the server has not said which one it is. `refused`
 * hears of each. What fails in another way ends it.
 */
export async function sendFields<C extends object>(
  typed: { get(): C; set(changes: C): unknown; by: Beginner },
  send: (part: C) => Promise<unknown>,
  refused: (part: C, error: RequestFailure) => void,
  { split, join } = FIELDS as Parts<C>,
  isWhole = false,
): Promise<void> {
  const answered = (part: C): void => {
    const gone = split(part).map(one => JSON.stringify(one));
    const left = split(typed.get()).filter(one => !gone.includes(JSON.stringify(one)));
    typed.set(left.reduce(join, {} as C));
  };
  const parts = split(typed.get()).length ? [typed.get()] : [];
  for (let part = parts.shift(); part; part = parts.shift())
    try {
      stillHere(typed.by);
      await send(part);
      answered(part);
    } catch (error) {
      if (!isRefused(error)) throw error;
      // Any other status is about all of it.
      const each = error.status === 400 && !isWhole ? split(part) : [part];
      const named = each.length > 1 ? each.filter(one => fieldOf(error) in one) : each;
      if (named.length !== 1) {
        parts.unshift(...each);
        continue;
      }
      answered(named[0]!);
      refused(named[0]!, error);
      const others = each.filter(one => one !== named[0]);
      if (others.length) parts.unshift(others.reduce(join));
    }
}
