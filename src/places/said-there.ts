import { SV } from '../server/state';
import { townDay } from '../shell/calendar/dates';
import { myOrders } from './orders/my-orders';
import { stayOn } from './the-stay';
import { visitDays } from './visit';

/** Where somebody slept when they said where things go, and until when they were to be in town. */
export interface SaidThere {
  house?: string;
  until?: string;
}

/** Two stays in the same house are two: the second may be in another room. */
function houseOn(day: string): string {
  const { from, name = '' } = stayOn(day) ?? {};
  return from ?? name;
}

export const saidThere = (day = townDay()): SaidThere => ({ house: houseOn(day), until: visitDays()?.to });

/** It says nothing of another house, nor of the next visit. Until their bookings are read nobody knows better. */
export const stillHolds = ({ house = '', until = '' }: SaidThere = {}, day = townDay()): boolean =>
  (SV.user !== null && myOrders() === null) ||
  (house === houseOn(day) && (until === '' || until >= townDay()));
