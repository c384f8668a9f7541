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
 * Friends are told what is booked here, and nothing else; `told` names what they were told before. Gives the names of
 * what they know now.
 */
export async function tellThere(
  token: string,
  booked: Record<string, PlanBooking>,
  told: readonly string[] = [],
): Promise<string[]> {
  const names = Object.keys(booked);
  if (names.join() === told.join()) return names;
  return untilSent(async () => {
    const { data: there, mark } = await readThere(token);
    const others = Object.entries(there.booked ?? {}).filter(([key]) => !told.includes(key));
    const data = { ...there, booked: { ...Object.fromEntries(others), ...booked } };
    await api('PUT', `plans/${token}`, { data, title: data.title, mark });
    return names;
  });
}
