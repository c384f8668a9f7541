import type { ServerItem } from '../../../src/places/types';
import type { Details, Listing } from '../../store/town';

declare module '../../store/town' {
  interface Details {
    goods?: Goods;
  }
}

/** What is known of a thing that is sold over the counter or sent home. */
interface Goods {
  /** It can be sent to an address in Kenya or abroad. */
  ships?: boolean;
  made_to_order?: boolean;
  /** Of a piece made to the buyer's own wishes so much is paid first, per cent. */
  deposit_pct?: number;
  size_cm?: number;
  /** Packed. */
  weight_g?: number;
  /** The team has looked at it: it is as old as it is said to be. */
  antique?: boolean;
  heritage_note?: string;
  /** It looks old: until the team has checked it, it stays in the country. */
  check?: 'waits';
}

/** Where parcels go, and how long they take. */
const ZONES = [
  { id: 1, name: 'Kenya', days: '2–5 days' },
  { id: 2, name: 'East Africa', days: '5–9 days' },
  { id: 3, name: 'Europe', days: '8–14 days' },
  { id: 4, name: 'The rest of the world', days: '10–20 days' },
];

export const zonesOf = (more?: Details): typeof ZONES =>
  more?.goods?.ships && !more.goods.check ? ZONES : [];

const word = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);

/** What the list of all tells of a product. */
export function goodsOf({ cat, more }: Listing): Partial<ServerItem> {
  if (cat !== 'shop') return {};
  const { attrs = {}, goods = {} } = more ?? {};
  const { check, ships, ...shown } = goods;
  return {
    ...shown,
    ships: ships && !check,
    what: word(attrs.item),
    made_by: word(attrs.made_by),
    rx: attrs.rx === true,
  };
}
