import { orderFacts } from '../../../src/places/orders/booking-note';
import { joined } from '../../../src/shell/text/text';
import { type Happening, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { guestOf, isAgreed } from './kept-order';
import { workOn } from './order-notes';

declare module '../../store/town' {
  interface Town {
    /** When the notes about bookings that are over were last looked through. */
    notes_cleared?: number;
  }
}

const DAY = 24 * 3_600_000;

/** A note stays in the bell of a business when its booking is over; the guest's number and house do not. */
export const guestTimes: Happening = waits(
  town => [town],
  ({ notes_cleared = 0 }) => notes_cleared + DAY,
  (town: Town) => {
    town.notes_cleared = Date.now();
    const over = new Map<string, (string | undefined)[]>(
      town.orders.flatMap(order => {
        const business = town.businesses.find(({ id }) => id === order.business);
        const told = [`+${guestOf(town, order).phone}`, orderFacts(order).place];
        return business && !isAgreed(order) ? [[`${workOn(order, business)}&of=${business.slug}`, told]] : [];
      }),
    );
    for (const note of town.notes ?? []) {
      const told = over.get(note.link ?? '');
      if (told) note.body = joined(...note.body.split(' · ').filter(part => !told.includes(part)));
    }
  },
);
