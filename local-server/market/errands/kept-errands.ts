import type { Errand } from '../../../src/market/errands/types';
import { isOff } from '../../../src/places/orders/states';
import type { Town } from '../../store/town';
import type { KeptStaff } from '../food/staff';
import type { KeptOrder } from '../orders/kept-order';

declare module '../../store/town' {
  interface Town {
    errands?: KeptErrand[];
  }
}

export interface KeptErrand {
  id: number;
  /** Its order's code. */
  code: string;
  person: number;
  place: string;
  name_on: string;
  drop: string;
  /** When it is collected. */
  pickup: number;
  status: Exclude<Errand['status'], 'awaiting_payment'>;
  /** The member of the team who goes. */
  staff?: number;
  /** Who has it in their hands, until whoever goes now takes it from them. */
  from?: number;
  /** Nobody was there to take it. */
  missed?: true;
  /** When something happens to it by itself; never once somebody has moved it by hand. */
  due?: number;
}

export const orderOfErrand = (town: Town, { code }: Pick<KeptErrand, 'code'>): KeptOrder =>
  town.orders.find(order => order.code === code)!;

/** Those that nobody has cancelled. */
export const errandsOf = (town: Town): KeptErrand[] =>
  (town.errands ?? []).filter(one => !isOff(orderOfErrand(town, one)));

/** What a runner has collected and not yet handed over. */
export const errandsWith = (town: Town, { id }: Pick<KeptStaff, 'id'>): KeptErrand[] =>
  errandsOf(town).filter(({ staff, status }) => staff === id && status === 'picked');
