import { api } from '../../server/requests/api';
import { now } from '../../shell/clock';
import type { HireService, HireServices } from './types';

/** The office's services with their rates, as they were last read. */
export const LC = { svc: null as HireServices | null, sAt: 0 };

const FRESH = 5 * 60_000;

export async function lcServices(): Promise<HireServices> {
  if (LC.svc && now() - LC.sAt < FRESH) return LC.svc;
  const svc = await api<HireServices>('GET', 'hire/services');
  Object.assign(LC, { svc, sAt: now() });
  return svc;
}

/** After the office has changed people or rates. */
export const forgetServices = (): void => {
  LC.svc = null;
};

/** A service's name without what stands in brackets or after " / ". */
export const shortName = ({ name }: Pick<HireService, 'name'>): string => name.split(/ \(| \/ /)[0]!;
