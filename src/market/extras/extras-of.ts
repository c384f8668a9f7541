import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { K32 } from '../state';
import type { BuiltPrice, Extras } from './types';

/** What goes with a listing, as the server last said. */

const FRESH = 300_000;

/** As far as it is known; drawing asks this. */
export function extrasNow(srvId = 0): Extras | undefined {
  const known = K32.ex[srvId];
  return known && now() - known.at < FRESH ? known.d : undefined;
}

export const builtNow = (srvId = 0): BuiltPrice | undefined => K32.ex[srvId]?.built;

const asking = new Map<number, Promise<Extras | undefined>>();

/** Reads it, unless that was done just now; none without an answer. */
export async function k32Extras({ srvId }: Pick<CatalogueItem, 'srvId'>): Promise<Extras | undefined> {
  if (!srvId) return undefined;
  const known = extrasNow(srvId);
  if (known) return known;
  const answer = asking.get(srvId) ?? read(srvId);
  asking.set(srvId, answer);
  return answer.finally(() => asking.delete(srvId));
}

async function read(srvId: number): Promise<Extras | undefined> {
  try {
    const d = await api<Extras>('GET', `items/${srvId}/extras`);
    const house = d.ctx === 'house' && d.extras.length > 0;
    K32.ex[srvId] = { at: now(), d, built: house ? await k32Compare(srvId) : undefined };
    return d;
  } catch {
    return undefined;
  }
}

/** What a house costs with staff of one's own. */
async function k32Compare(srvId: number): Promise<BuiltPrice | undefined> {
  const answer = await api<BuiltPrice>('GET', `items/${srvId}/compare`).catch(() => undefined);
  return answer?.ok ? answer : undefined;
}
