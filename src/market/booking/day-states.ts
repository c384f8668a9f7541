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
