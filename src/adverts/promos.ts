import { itemBySrv } from '../places/catalogue/find';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { html } from '../shell/markup';
import { type Action, call, run, tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts/parts';
import { openSheet } from '../shell/sheets/sheets';
import { storedJson } from '../shell/storage/stored';
import { toast } from '../shell/toast';
import { countTap } from './counted';
import type { Promotion } from './types';

/** What the town advertises now, and what a tap on it opens. */

/** The list as it was read last, so that adverts also show without signal. */
const kept = storedJson<{ l?: Promotion[]; at?: number }>('qz-promos', {}, { l: [] });

export const PR = { list: kept.get().l ?? [], asked: 0 };

/** No phone asks for it more often, ms. */
const EVERY = 120_000;

/** Reads the running promotions; what is known stays when that fails. */
export async function promoLoad(anew = false): Promise<void> {
  const at = now();
  if (!SV.on || (!anew && at - PR.asked < EVERY)) return;
  PR.asked = at;
  // No copy on the way answers with what ran before a change.
  const time = anew ? at : Math.floor(at / EVERY);
  const list = await api<Promotion[]>('GET', `promos?t=${time}`).catch(() => undefined);
  if (!list) return;
  PR.list = list;
  kept.set({ l: list, at });
}

/** The screens that an advert may open. */
const SCREENS: Record<string, Action> = {
  shopZandrel: call('shopZandrel'),
  hireOpen: call('hireOpen'),
  fishOpen: call('fishOpen'),
  airportOpen: call('airportOpen'),
  openEvents: call('openEvents'),
  funHub: call('funHub'),
  openBoat: call('openBoat'),
  openOpenSail: call('openOpenSail'),
  promoAdvertise: call('promoAdvertise'),
};
export const SCREEN_NAMES = Object.keys(SCREENS);

const OPENS: Record<string, (value: string) => Action | undefined> = {
  event: id => call('evOpen', Number(id)),
  item(id) {
    const item = itemBySrv(id);
    if (!item) toast(html`Not available right now`);
    return item && call('xPlace', 'item', item.id);
  },
  shop: slug => call('openShop', slug),
  url: address => (/^https?:/i.test(address) ? call('openExt', address) : undefined),
  app: name => (Object.hasOwn(SCREENS, name) ? SCREENS[name] : undefined),
};

/** Opens what a promotion is about; the first tap of a day counts. */
export function promoGo(id: number): void {
  const promo = PR.list.find(one => one.id === id);
  if (!promo) return;
  countTap(id);
  const [, kind = '', value = ''] = /^(\w+):(.*)$/s.exec(promo.action) ?? [];
  const action = Object.hasOwn(OPENS, kind) && OPENS[kind]!(value);
  if (action) run(action);
}

export const promoAdvertise = (): void =>
  openSheet(
    html`${sheetHead(html`📣 Advertise on Marhalo Zandrel`, {
      sub: html`Your festival, offer or business in the moving banner at the end of Explore. The team makes it with you (photo, a short clip, the words) and you choose the dates.`,
    })}<p class="mut">For events in Zandrel, community causes and partners of Marhalo Zandrel. Talk to the team to book a slot.</p><button class="btn gold wide" ${tap(
      'waChat',
    )}>💬 WhatsApp the Marhalo Zandrel team</button>`,
  );
