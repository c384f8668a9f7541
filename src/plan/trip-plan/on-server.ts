import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { oneByOne } from '../../server/requests/one-by-one';
import { type Paid, type PaidChanges, withChanges } from './paid';
import type { TripPlan } from './types';

/** What friends have together as the server keeps it under a token: a plan, or what was paid of a cart. */

export interface Together {
  data: Partial<TripPlan>;
  /** Goes back with a change, so that it undoes none that came between. */
  mark?: string;
}

export const readThere = (token: string): Promise<Together> =>
  api<Together>('GET', `plans/t/${encodeURIComponent(token)}`);

const wasFaster = (error: unknown): boolean => error instanceof RequestFailure && error.reason === 'changed';

/** Reads, changes and sends; anew when a friend's phone has sent something in between. */
export async function untilSent<T>(work: () => Promise<T>): Promise<T> {
  for (let tries = 5; ; tries--)
    try {
      return await work();
    } catch (error) {
      if (!tries || !wasFaster(error)) throw error;
    }
}

/** Whatever is sent begins with what the server has: two at once would undo one another. */
export const inTurn = oneByOne();

/**
 * Friends are told what is booked here, and nothing else; `told` is what they were told before. Gives what they know
 * now, when that is something else.
 */
export async function tellThere(token: string, booked: Paid, told: Paid = {}): Promise<Paid | undefined> {
  if (JSON.stringify(booked) === JSON.stringify(told)) return undefined;
  const off = Object.fromEntries(Object.keys(told).map(entry => [entry, null]));
  const paid: PaidChanges = { ...off, ...booked };
  return untilSent(async () => {
    const { data: there, mark } = await readThere(token);
    const data = { ...there, booked: withChanges(there.booked, paid) };
    // A server that knows `paid` changes only that; any other one takes the whole.
    await api('PUT', `plans/${token}`, { data, title: data.title, mark, paid });
    return booked;
  });
}
