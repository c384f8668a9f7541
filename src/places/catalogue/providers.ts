import { v9Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';
import { dropFeed } from '../feed/feed-state';
import type { Provider } from '../types';
import { v322Sample } from './buying';

const kept = storedJson<{ l?: Provider[]; at?: number }>(
  'qz-prov',
  {},
  { l: [{ slug: '', name: '' }], at: 0 },
);

/** The businesses of the town, when they were last asked for, and when the list in use was read. */
export const PV = { list: null as Provider[] | null, at: 0, read: 0 };

const HALF_A_DAY = 12 * 3_600_000;

/** Nobody knows any more who is open. */
export const isOld = (read = PV.read): boolean => now() - read > HALF_A_DAY;

/** Reads within this time give what is there, ms. */
const FRESH = 60_000;

/** The businesses have changed: the map, the names on it and the feed follow. */
export const shopsArrived = hookPoint('shopsArrived', (): void => dropFeed());

/** Puts an answer in place; true when it says something new. */
function take(list: Provider[]): boolean {
  const changed = isOld() || JSON.stringify(list) !== JSON.stringify(PV.list);
  Object.assign(PV, { list, read: now() });
  if (changed) shopsArrived();
  kept.set({ l: list, at: PV.read });
  return changed;
}

/** The newest read, until its answer is there; true when that says something new. */
let underWay: Promise<boolean> | undefined;

/** Asks for the businesses; true when that says something new. */
export function readProviders(): Promise<boolean> {
  PV.at = now();
  const read = ask().finally(() => {
    if (underWay === read) underWay = undefined;
  });
  underWay = read;
  return read;
}

/** Those that only show how one looks are the team's. */
async function ask(): Promise<boolean> {
  const list = await api<Provider[]>('GET', 'providers');
  return take(v9Team() ? list : list.filter(shop => !v322Sample({ shop })));
}

/** The businesses to use now; `changed` runs when a newer list has arrived. Without the link there are none. */
export function provNow(changed?: () => void): Provider[] {
  if (!SV.on) return [];
  if (now() - PV.at > FRESH) void readProviders();
  underWay?.then(
    fresh => fresh && changed?.(),
    () => {},
  );
  return PV.list ?? [];
}

/** The businesses of the list by their slugs, as long as it is the same list. */
let bySlug: { of: readonly Provider[]; length: number; shops: Map<string, Provider> } | undefined;

/** Those that were read by themselves, which the list may not have yet. */
const alone = new Map<string, Provider>();
export const keepProvider = (shop: Provider): void => void alone.set(shop.slug, shop);

export function providerOf(slug: string): Provider | undefined {
  const { list } = PV;
  if (!list) return alone.get(slug);
  if (bySlug?.of !== list || bySlug.length !== list.length)
    bySlug = { of: list, length: list.length, shops: new Map(list.map(shop => [shop.slug, shop])) };
  return bySlug.shops.get(slug) ?? alone.get(slug);
}

export function startProviders(): void {
  const { l, at = 0 } = kept.get();
  if (l?.length) Object.assign(PV, { list: l, read: at });
  setTimeout(() => provNow(), 2500);
}
