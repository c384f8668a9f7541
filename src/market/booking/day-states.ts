import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';

/**
 * The days on which something is not simply free, with "closed", "full" or "left:<n>", and "late" where nobody can join any
 * more; none while they cannot be read.
 */
export async function readDayStates({ srvId }: CatalogueItem): Promise<Record<string, string> | undefined> {
  const answer = await api<{ days?: Record<string, string>; late?: string }>(
    'GET',
    `items/${srvId}/availability`,
  ).catch(() => undefined);
  if (!answer) return undefined;
  const { days = {}, late = '' } = answer;
  return Object.fromEntries(
    Object.entries(days).map(([day, state]) => [day, state === 'closed' && day <= late ? 'late' : state]),
  );
}

/** The same for several rooms that are wanted together: on each day the one counts that leaves least. */
export async function readStatesOf(rooms: readonly CatalogueItem[]): Promise<Record<string, string>> {
  const all = (await Promise.all(rooms.map(readDayStates))).flatMap((states = {}) => Object.entries(states));
  const isShut = ([, state]: [string, string]): number => (state.startsWith('left:') ? 0 : 1);
  return Object.fromEntries(all.sort((one, other) => isShut(one) - isShut(other)));
}
