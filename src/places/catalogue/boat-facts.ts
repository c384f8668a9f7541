import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import type { BoatSummary, CaptainCard, CatalogueItem } from '../types';

/** What is known of the boats that sell trips, and who sails them. */

const FRESH = 5 * 60_000;

/** Boats and captains as they were last read. */
export const V331 = {
  boats: {} as Record<string, BoatSummary>,
  capt: {} as Record<string, CaptainCard>,
  /** When both were last read. */
  bAt: 0,
};

/** The boats by id; read again when they are old. Without signal those read before. */
export async function v331Boats(): Promise<Record<string, BoatSummary>> {
  if (!SV.on || now() - V331.bAt < FRESH) return V331.boats;
  const [boats, captains] = await Promise.all([
    api<Record<string, BoatSummary>>('GET', 'boats/summary').catch(() => undefined),
    api<Record<string, CaptainCard>>('GET', 'captain-cards').catch(() => ({})),
  ]);
  if (boats) Object.assign(V331, { boats, capt: captains, bAt: now() });
  return V331.boats;
}

export const boatOf = ({ boatId }: CatalogueItem): BoatSummary | undefined => V331.boats[String(boatId)];

/** Who sails the boat of a trip. */
export const v331Cap = (item: CatalogueItem): CaptainCard | undefined =>
  boatOf(item)?.captain ?? V331.capt[String(item.captainId)];
