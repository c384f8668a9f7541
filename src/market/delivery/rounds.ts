import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { V344 } from '../state';
import type { DeliveryRounds } from '../types';

const FRESH = 10 * 60_000;

/** Learns when deliveries leave; the answer holds for ten minutes. */
export async function v344Rounds(): Promise<void> {
  if (!SV.on || now() - V344.roundsAt < FRESH) return;
  const rounds = await api<DeliveryRounds>('GET', 'deliveries/rounds').catch(() => undefined);
  if (rounds) Object.assign(V344, { rounds, roundsAt: now() });
}
