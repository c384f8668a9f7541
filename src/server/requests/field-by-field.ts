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
 * Sends a change of which a refused field holds back itself alone: the rest goes again without it, or field by field when
 * the server has not said which one it is. `refused` hears of each. What fails in another way ends it.
 */
export async function sendFields<C extends object>(
  change: C,
  send: (part: C) => Promise<unknown>,
  refused: (part: C, error: RequestFailure) => void,
  { split, join } = FIELDS as Parts<C>,
): Promise<void> {
  const parts = [change];
  for (let part = parts.shift(); part; part = parts.shift())
    try {
      await send(part);
    } catch (error) {
      if (!isRefused(error)) throw error;
      // Any other status is about all of it.
      const each = error.status === 400 ? split(part) : [];
      const named = each.filter(one => fieldOf(error) in one);
      const others = each.filter(one => !named.includes(one));
      if (each.length < 2) refused(part, error);
      else if (named.length === 1) {
        refused(named[0]!, error);
        parts.unshift(others.reduce(join));
      } else parts.unshift(...each);
    }
}
