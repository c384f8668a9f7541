import type { Errand } from '../../../src/market/errands/types';
import type { Order } from '../../../src/market/types';
import { isOff } from '../../../src/places/orders/states';
import { townTime } from '../../../src/shell/calendar/dates';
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
  /** What the guest says to the runner at the door; none where it was booked before runners asked for it. */
  drop_code?: string;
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

export const errandWith = ({ errands = [] }: Town, order: KeptOrder): KeptErrand | undefined =>
  errands.find(({ code }) => code === order.code);

/** Those that nobody has cancelled. */
export const errandsOf = (town: Town): KeptErrand[] =>
  (town.errands ?? []).filter(one => !isOff(orderOfErrand(town, one)));

/** What its guest says at the door, and by when. */
export function handoverIn(town: Town, order: KeptOrder): Order['handover'] {
  const errand = errandsOf(town).find(({ code }) => code === order.code);
  return errand?.drop_code && errand.status !== 'delivered'
    ? { code: errand.drop_code, at: townTime(errand.pickup + HOUR), to: errand.drop, fetched: true }
    : undefined;
}

const HOUR = 3_600_000;

/** What a runner has collected and not yet handed over. */
export const errandsWith = (town: Town, { id }: Pick<KeptStaff, 'id'>): KeptErrand[] =>
  errandsOf(town).filter(({ staff, status }) => staff === id && status === 'picked');
