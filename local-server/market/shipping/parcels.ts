import type { Order } from '../../../src/market/types';
import { refuse } from '../../asking/ask';
import { type Fields, text, whole } from '../../asking/fields';
import type { Listing } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { madeToOrder, weightOf, zonesOf } from '../shop/goods';

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** What the parcel weighs. */
    kg?: number;
    ship_zone?: number;
  }
}

/** What leaves the island in a parcel, and what that costs. */

/** Shillings for a parcel and for each of its kilos, by zone. */
const RATES: Record<number, [parcel: number, kilo: number]> = {
  1: [350, 120],
  2: [1200, 500],
  3: [1800, 1100],
  4: [2200, 1500],
};

/** Above this no courier takes it: it goes as freight, in grams. */
const HEAVY = 20_000;
/** Sea freight takes heavy things for a part of what couriers ask. */
const FREIGHT = 0.4;
const KENYA = 1;

const rate = (zone: number, grams: number): number => {
  const [parcel, kilo] = RATES[zone]!;
  return Math.round((parcel + (kilo * grams) / 1000) / 10) * 10;
};

const gramsOf = (item: Listing, qty: number): number => weightOf(item) * 1000 * qty;

/** Without a fee it is freight, which the team asks for first. */
export function parcelOf(item: Listing, qty: number, zone: number): { fee: number | null; kg: number } {
  if (!zonesOf(item.more).some(({ id }) => id === zone)) refuse(409, 'This cannot be sent there');
  const grams = gramsOf(item, qty);
  return { fee: grams > HEAVY ? null : rate(zone, grams), kg: Math.round(grams / 100) / 10 };
}

export const freightOf = (item: Listing, { qty, ship_zone }: KeptOrder): number =>
  Math.round(rate(ship_zone!, gramsOf(item, qty)) * FREIGHT);

/** Whether the team still has to ask what its freight costs. */
export const needsFreight = ({ status, ship_zone, ship_fee }: KeptOrder): boolean =>
  status === 'requested' && ship_zone !== undefined && ship_fee == null;

function addressIn(body: Fields): NonNullable<Order['ship_to']> {
  const sent = (body.ship_to ?? {}) as Fields;
  const needed = (name: string, ask: string): string => text(sent, name) || refuse(400, ask);
  return {
    name: needed('name', 'Type the name of who receives it'),
    address: needed('address', 'Type the address'),
    country: needed('country', 'Type the country'),
    phone: needed('phone', 'The courier needs a phone number'),
    email: text(sent, 'email'),
  };
}

type Parcel = Pick<KeptOrder, 'ship_zone' | 'ship_to' | 'ship_fee' | 'kg'>;

/** Where an order is sent; nothing when somebody collects it. */
export function parcelIn(item: Listing, qty: number, body: Fields): Parcel {
  if (body.ship_zone == null) return {};
  const ship_zone = whole(body, 'ship_zone', 1, 100);
  const { fee, kg } = parcelOf(item, qty, ship_zone);
  const ship_to = addressIn(body);
  if (ship_zone === KENYA && !/^(ken[iy]a|ke)$/i.test(ship_to.country))
    refuse(400, 'This price is for Kenya: choose where it goes');
  return { ship_zone, ship_to, ship_fee: fee, kg };
}

/** A piece made to the buyer's wishes is paid in part first. */
export function wishIn(
  item: Listing,
  body: Fields,
): Pick<KeptOrder, 'custom' | 'deposit'> & { part: number } {
  const custom = text(body, 'custom', 'ownVersion');
  if (!custom) return { part: 1 };
  const { deposit_pct = 50 } = item.more?.goods ?? {};
  if (!madeToOrder(item)) refuse(409, 'This is not made to order');
  return { custom, deposit: true, part: deposit_pct / 100 };
}
