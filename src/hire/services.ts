import { api } from '../server/requests/api';
import { RequestFailure } from '../server/requests/failure';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { type Html, html } from '../shell/markup';
import { money } from '../shell/text/money';
import { serverText } from '../shell/text/words';
import { xOffline } from '../shell/toast';
import type { HireRate, HireService, HireServices } from './types';

/** The office's services with their rates, as they were last read. */
export const LC = { svc: null as HireServices | null, sAt: 0 };

const FRESH = 5 * 60_000;

export async function lcServices(): Promise<HireServices> {
  if (LC.svc && now() - LC.sAt < FRESH) return LC.svc;
  const svc = await api<HireServices>('GET', 'hire/services');
  Object.assign(LC, { svc, sAt: now() });
  return svc;
}

export async function serviceWith(id: string): Promise<HireService> {
  const { services } = await lcServices();
  const service = services.find(one => one.id === id);
  if (!service) throw new RequestFailure('refused', 'Unknown service');
  return service;
}

/** After the office has changed people or rates. */
export const forgetServices = (): void => {
  LC.svc = null;
};

/** Whether the town's server is there; who hears no has been told why. */
export const lcNeed = (): boolean => SV.on || xOffline();

export const nameOf = ({ name }: Pick<HireService, 'name'>): string => serverText(name);

/** A service's name without what stands in brackets or after " / ". */
export const shortName = (service: Pick<HireService, 'name'>): string =>
  nameOf(service).split(/ \(| \/ /)[0]!;

export const priceOf = ({ price, unit }: Pick<HireRate, 'price' | 'unit'>): Html =>
  html`${money(price)} ${serverText(unit)}`;
