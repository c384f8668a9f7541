import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { oneByOne } from '../../server/requests/one-by-one';
import type { PlanBooking, TripPlan } from './types';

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
export async function tellThere(
  token: string,
  booked: Record<string, PlanBooking>,
  told: Record<string, PlanBooking> = {},
): Promise<Record<string, PlanBooking> | undefined> {
  if (JSON.stringify(booked) === JSON.stringify(told)) return undefined;
  return untilSent(async () => {
    const { data: there, mark } = await readThere(token);
    const others = Object.entries(there.booked ?? {}).filter(([key]) => !(key in told));
    const data = { ...there, booked: { ...Object.fromEntries(others), ...booked } };
    await api('PUT', `plans/${token}`, { data, title: data.title, mark });
    return booked;
  });
}
