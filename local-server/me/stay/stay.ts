import type { CurrentStay, EmergencyNumbers, RoomMenuItem } from '../../../src/me/stay/types';
import { isUnderWay, lastDay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import { type Routes, signedIn } from '../../asking/ask';
import { EMERGENCY_NUMBERS } from '../../conditions/help/numbers';
import { oneOn } from '../../market/booking/day-price';
import { type KeptOrder, listingOf, sellerOf } from '../../market/orders/kept-order';
import { onSale } from '../../places/on-sale';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Details {
    /** Guests of its house can have it brought to their room. */
    to_room?: true;
  }
  interface Town {
    /** The codes of stays whose guests have checked in online. */
    checked_in?: string[];
  }
}

export const stayRoutes: Routes = {
  'GET me/stay': (ask): CurrentStay => {
    const { town } = ask;
    const order = stayOf(town, signedIn(ask).id, ask.query.code);
    if (!order) return { stay: null, checked_in: false };
    return {
      stay: { ...whereOf(town, order), to: lastDay(order), code: order.code },
      menu: menuOf(town, order),
      checked_in: isCheckedIn(town, order),
    };
  },
  'GET emergency': (): EmergencyNumbers => ({ numbers: EMERGENCY_NUMBERS }),
};

export const isCheckedIn = ({ checked_in = [] }: Town, { code }: KeptOrder): boolean =>
  checked_in.includes(code);

/** Where somebody stays today; whoever moves house is in the new one, unless the other one is asked for by its code. */
export function stayOf(town: Town, person: number, code = ''): KeptOrder | undefined {
  const today = townDay();
  return town.orders
    .filter(order => order.person === person && order.cat === 'stay' && order.date_for && isUnderWay(order))
    .filter(order => order.date_for! <= today && today <= lastDay(order))
    .filter(order => !code || order.code === code)
    .sort((a, b) => b.date_for!.localeCompare(a.date_for!))[0];
}

/** A room is called after its house: "Zandrel House: Roof Room". */
export function whereOf(town: Town, order: KeptOrder): { place: string; room: string } {
  const parent = listingOf(town, order)?.parent_id;
  const { title } = order.item;
  const place = town.items.find(({ id }) => id === parent)?.title ?? sellerOf(town, order)?.name ?? title;
  return { place, room: title.replace(`${place}: `, '') };
}

const menuOf = (town: Town, { business }: KeptOrder): RoomMenuItem[] =>
  town.items
    .filter(item => item.business === business && item.more?.to_room && onSale(town, item))
    .map(item => ({
      id: item.id,
      title: item.title,
      price: oneOn(town, item, townDay()),
      unit: item.unit ?? '',
    }));
