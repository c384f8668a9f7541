import { llXY } from '../../map/units';
import { offline } from '../../server/link/offline-banner';
import { api } from '../../server/requests/api';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { notOpened } from '../../shell/sheets/not-opened';
import { fullPage } from '../page/full-page';
import { V9_P } from '../pop/areas';
import { K30 } from '../pop/pop-card';
import type { Provider } from '../types';

/** Opens what a link names, or says that it is gone. */

/** Of what the phone has kept nothing is gone for certain. */
export const linkGone = (): void =>
  notOpened(offline() ? html`This needs the internet` : html`This is not here any more`);

/** The card of a listing, at one of its pictures. */
export function openPicture(id: string, picture: number): void {
  K30.picture = picture;
  run(call('k30FromMap', 'item', id));
}

/** Walks to a business; one that the map does not know has its page. */
export async function walkToBusiness(slug: string): Promise<void> {
  const ask = api<Provider>('GET', `providers/${encodeURIComponent(slug)}`);
  const { lat, lng, name } = await ask.catch((): Partial<Provider> => ({}));
  if (lat && lng) run(call('xRoute', ...llXY(lat, lng), name ?? slug));
  else run(fullPage('shop', slug));
}

const HERITAGE = /^([hc])-([a-z\d-]{1,60})$/;

/** An area of the map; one that the heritage book tells of has its page there. */
export function openArea(id: string): void {
  const [, kind, slug = ''] = HERITAGE.exec(id) ?? [];
  if (kind) run(kind === 'h' ? call('v334Site', slug) : call('v336Topic', slug));
  else if (V9_P[id]) run(call('k30V9Pop', id));
  else linkGone();
}
