import type { Apart, Promised } from '../../../src/places/orders/promised';
import type { Stretch } from '../../market/booking/same-thing';
import { guestOf } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

/** What stands in the list of a day without being a booking of a business. */

/** As it is kept: with the time that it takes of whoever has to be there. */
export interface Kept extends Promised {
  takes?: Pick<Stretch, 'from' | 'until'>;
}

export type Other = Pick<Kept, 'qty' | 'time' | 'code' | 'takes'> & {
  of?: [kind: Apart, id: string];
  title: string;
  person?: number;
  phone?: string;
  paid: boolean;
};

/** Without a person it is for people who have no account. */
export const apart = (town: Town, { of, title, person = 0, phone = '', paid, ...more }: Other): Kept => ({
  item: { title },
  ...more,
  note: '',
  apart: of,
  status: paid ? 'paid' : 'confirmed',
  client: guestOf(town, { person, phone, guest: 'By telephone' }),
});
