import type { Essentials } from '../conditions/guides/types';
import { V3_ESS } from '../data/essentials';
import { api } from '../server/requests/api';

/** What every visitor should know, as the team wrote it last; else as it comes with the app. */
export async function essentials(): Promise<Essentials['sections']> {
  const told = await api<Essentials>('GET', 'essentials').catch(() => undefined);
  return written(told);
}

export const written = (told?: Essentials): Essentials['sections'] =>
  told?.sections?.length ? told.sections : V3_ESS;
