import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { keepPackages } from './state';
import type { Package } from './types';

/** Reads the ready-made plans; without an answer the last list stays. */
export async function k25Load(): Promise<void> {
  if (!SV.on) return;
  const answer = await api<{ packages: Package[] }>('GET', 'packages').catch(() => undefined);
  if (answer) keepPackages(answer.packages);
}
