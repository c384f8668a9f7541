import type { ServerItem } from '../../../src/places/types';
import type { Details, Listing } from '../../store/town';
import { kindOf } from '../../wizard/kinds';
import type { Goods } from './kept-goods';

declare module '../../store/town' {
  interface Details {
    goods?: Goods;
  }
}

/** Where parcels go, and how long they take. */
const ZONES = [
  { id: 1, name: 'Kenya', days: '2–5 days' },
  { id: 2, name: 'East Africa', days: '5–9 days' },
  { id: 3, name: 'Europe', days: '8–14 days' },
  { id: 4, name: 'The rest of the world', days: '10–20 days' },
];

export const waitsForCheck = ({ old, antique, stays }: Goods): boolean => old === true && !antique && !stays;

const canBeSent = (goods: Goods): boolean => goods.ships === true && !goods.stays && !waitsForCheck(goods);

export function zonesOf({ goods = {} }: Details = {}): typeof ZONES {
  if (!canBeSent(goods)) return [];
  return goods.ways && !goods.ways.includes('abroad') ? ZONES.slice(0, 1) : ZONES;
}

/** Kilos of one piece when it is packed; little where its shop has not said it. */
export const weightOf = ({ more }: Pick<Listing, 'more'>): number =>
  (more?.goods?.weight_g ?? 0) / 1000 || Number(more?.attrs?.weight_kg) || 0.5;

/** A craft of which nobody counts the pieces is made once somebody orders it. */
export const madeToOrder = ({ kind, more }: Listing): boolean =>
  kindOf(kind ?? '')?.S.crafts === true && more?.stock === undefined && !more?.variants?.length;

const word = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);

/** What the list of all tells of a product. */
export function goodsOf(item: Listing): Partial<ServerItem> {
  const { cat, more } = item;
  if (cat !== 'shop') return {};
  const { attrs = {}, goods = {} } = more ?? {};
  const { old, stays, ...shown } = goods;
  return {
    ...shown,
    ships: canBeSent(goods),
    made_to_order: madeToOrder(item),
    what: word(attrs.item),
    made_by: word(attrs.made_by),
    rx: attrs.rx === true,
  };
}
