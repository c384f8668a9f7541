import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { storedJson } from '../../shell/storage/stored';
import type { Provider, PublicPlace, ShelaPlace } from '../types';
import { DB } from './db';
import { SM_IND } from './place-types';
import { PV } from './providers';

const kept = storedJson<{ l?: PublicPlace[]; at?: number }>(
  'qz-places',
  {},
  { l: [{ id: 0, name: '', cat: '' }], at: 0 },
);

/** As all screens read them: a phone is its digits, whether a server writes the "+" before them or not. */
export const asRead = (places: PublicPlace[]): PublicPlace[] =>
  places.map(place => ({ ...place, phone: place.phone?.replace(/^\+/, '') }));

/** The server's list, the packaged one until it came, when it was last asked for, and when the list in use was read. */
export const PL = { list: null as PublicPlace[] | null, packaged: [] as PublicPlace[], at: 0, read: 0 };

/** Every fourth look of the timer asks: what the team changes is on every phone within two minutes. */
const FRESH = 115_000;
const HALF_AN_HOUR = 30 * 60_000;

/** The public places have changed: the map and the names on it follow. */
export const placesArrived = hookPoint('placesArrived', (): void => smOverrides());

/** Asks for the list at most every two minutes, or at once when it is known to have changed. */
export async function plRefresh(force = false): Promise<void> {
  if (!SV.on || (!force && now() - PL.at < FRESH)) return;
  const asked = now();
  PL.at = asked;
  // At the same address an unchanged list is not sent again; what is known to have changed comes past all caches.
  const path = force ? `places?t=${asked}` : 'places';
  const answer = await api<PublicPlace[]>('GET', path).catch(() => null);
  // Who has asked again since then gets a newer list.
  if (!Array.isArray(answer) || PL.at !== asked) return;
  const list = asRead(answer);
  const changed = JSON.stringify(list) !== JSON.stringify(PL.list);
  Object.assign(PL, { list, read: now() });
  kept.set({ l: list, at: PL.read });
  if (changed) placesArrived();
}

export const plKey = ({ ref, id, shop }: PublicPlace): string =>
  ref ?? (id ? `p${id}` : `shop:${shop?.slug}`);

/** Whether a place was open a short while ago; an older list does not know. */
export const openNow = ({ open_now }: PublicPlace): boolean | undefined =>
  now() - PL.read < HALF_AN_HOUR ? (open_now ?? undefined) : undefined;

const asPlace = (shop: Provider): PublicPlace => ({
  name: shop.name,
  kind: shop.kind,
  cat: 'shop',
  emoji: '🛍',
  lat: shop.lat!,
  lng: shop.lng!,
  area: shop.area,
  phone: shop.phone,
  hours: shop.hours,
  open_now: shop.open_now,
  shop: { slug: shop.slug, claimed: shop.claimed !== false },
});

/** Every place to show now: the public ones, then businesses that are no place yet. */
export function plAll(): PublicPlace[] {
  void plRefresh();
  const base = (PL.list ?? PL.packaged).filter(
    place => !place.ref?.startsWith('sm:') && place.status !== 'hidden',
  );
  if (!SV.on) return base;
  const linked = new Set(base.map(place => place.shop?.slug));
  const shops = (PV.list ?? []).filter(
    shop => shop.lat != null && !shop.ref && shop.status !== 'pending' && !linked.has(shop.slug),
  );
  return [...base, ...shops.map(asPlace)];
}

export const plFind = (key: string): PublicPlace | undefined => plAll().find(place => plKey(place) === key);

/** Where the team has moved a place of the printed map: its key. Whoever has saved it or has its link finds it there. */
export function movedTo(id: string): string | undefined {
  const place = plAll().find(({ was }) => was === `sm:${id}`);
  return place && plKey(place);
}

/** What is printed on the paper map, of places that the team has renamed. */
const printed = new Map<ShelaPlace, Pick<ShelaPlace, 'name' | 'industry' | '_hide'>>();

export const printedName = (place: ShelaPlace): string => printed.get(place)?.name ?? place.name;

/** The team's names for printed-map places; a name that was taken back gives the printed one again. */
export function smOverrides(): void {
  for (const [place, before] of printed) Object.assign(place, before);
  for (const row of PL.list ?? []) {
    const place = row.ref?.startsWith('sm:') && DB.shelaMap.find(one => one.id === row.ref!.slice(3));
    if (!place) continue;
    if (!printed.has(place))
      printed.set(place, { name: place.name, industry: place.industry, _hide: place._hide });
    place.name = row.name;
    place.industry = SM_IND.find(industry => industry === row.kind) ?? place.industry;
    place._hide = row.status === 'hidden';
  }
}

const POLL = 30_000;

export function startPlaces(): void {
  const { l, at = 0 } = kept.get();
  if (l?.length) Object.assign(PL, { list: asRead(l), read: at });
  smOverrides();
  setInterval(() => {
    if (!document.hidden) void plRefresh();
  }, POLL);
}
