import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { v331IsVid } from '../../shell/storage/light-copies';
import type { FleetBoat } from './types';

/** The boats that sell trips, and when they were last read. */
export const V327 = { fleet: [] as FleetBoat[], at: 0 };

const FRESH = 120_000;

/** The boats, read again when they are old; what cannot be read leaves those from before. */
export async function v327Fleet(): Promise<FleetBoat[]> {
  if (!SV.on || (V327.at && now() - V327.at < FRESH)) return V327.fleet;
  const fleet = await api<FleetBoat[]>('GET', 'boats/fleet').catch(() => undefined);
  if (Array.isArray(fleet)) Object.assign(V327, { fleet, at: now() });
  return V327.fleet;
}

export const firstPhoto = (paths: readonly string[]): string | undefined =>
  paths.find(path => !v331IsVid(path));
