import { llXY } from '../../map/units';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { allBuilt, call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { v30Item } from '../catalogue/find';
import { V9_P } from '../pop/areas';
import { K30 } from '../pop/pop-card';
import type { Provider } from '../types';

/** Opens what a link names, or says that it is gone. */

export const linkGone = (): void => toast(html`This is not here any more`, 3500);

/** A listing by its app id or its server id; when the link names one of its pictures, on its card. */
export function openListing(id: string, picture = 0): void {
  const item = v30Item(id);
  if (!item) return void run(call('v339Find', id));
  if (!(picture > 0)) return void run(call('xPlace', 'item', item.id));
  K30.picture = picture;
  run(call('k30FromMap', 'item', item.id));
}

/** The page of a business, or the way there; without signal the card that the phone can make of what it saw last. */
export async function openBusiness(slug: string, walk = false): Promise<void> {
  if (!SV.on) return void run(call('k30FromMap', 'shop', slug));
  const shop = walk
    ? await api<Provider>('GET', `providers/${encodeURIComponent(slug)}`).catch(() => undefined)
    : undefined;
  if (shop?.lat && shop.lng)
    run([call('go', 'ramani'), call('walkGo', ...llXY(shop.lat, shop.lng), shop.name)]);
  else run(call('k30Open', 'shop', slug));
}

const HERITAGE = /^([hc])-([a-z\d-]{1,60})$/;
const TRIES = 20;

/** An area of the map; one that the heritage book tells of has its page, or its card once the book has arrived. */
export async function openArea(id: string): Promise<void> {
  const [, kind, slug = ''] = HERITAGE.exec(id) ?? [];
  const page = kind === 'h' ? call('v334Site', slug) : call('v336Topic', slug);
  if (kind && allBuilt(page)) return void run(page);
  for (let tries = 0; kind && !V9_P[id] && tries < TRIES; tries++) await wait(600);
  if (V9_P[id]) run(call('k30V9Pop', id));
  else linkGone();
}
