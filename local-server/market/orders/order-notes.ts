import { nightsNote, orderFacts, peopleNote, wayNote } from '../../../src/places/orders/booking-note';
import { countedText } from '../../../src/places/prices/counted';
import { nice } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { except, happened, isGuest, type Said, tell } from '../../concerned/tell';
import { toStudio } from '../../me/notes/notes';
import type { Business, Town } from '../../store/town';
import type { Leans } from './changes';
import { foundBy, isUnsure, type KeptOrder, startsIn } from './kept-order';

/** What becomes of an order while the guest or the business looks elsewhere. */

/** Which order it is, for whoever reads nothing else: what and how much of it, its day and its hour. */
export function whichOrder(order: KeptOrder): string {
  const { item, qty, counts, cat, date_for, time } = order;
  const { people, kids, helpers } = orderFacts(order);
  const counted = cat !== 'stay' && !people && !counts && qty > 1;
  return joined(
    counted ? `${qty} × ${item.title}` : item.title,
    date_for && nice(date_for),
    time,
    cat === 'stay' && nightsNote(qty),
    countedText(order),
    people && peopleNote(people),
    wayNote({ kids }),
    helpers && (helpers === 1 ? '1 helper' : `${helpers} helpers`),
  );
}

/** Opens an order for its guest. */
export const linkTo = ({ code, food }: KeptOrder): string => `?${food ? 'food' : 'order'}=${code}`;

/** Opens it for whoever comes, with or without an account. */
export const linkByKey = (order: KeptOrder): string => (order.key ? `?booked=${order.key}` : linkTo(order));

/** Everybody who comes or pays hears of it, each with what opens it for them; `link` is for who has booked. */
export function tellGuest(
  town: Town,
  order: KeptOrder,
  title: string,
  more: string | null = null,
  link = linkTo(order),
  lasts: Pick<Said, 'holds'> = {},
): void {
  tell(town, ['order', order], one =>
    isGuest(one) ? { ...lasts, title, more, link: one.link === linkTo(order) ? link : one.link } : undefined,
  );
}

/** The same where it says how the order stands, until the next such word. */
export const tellHow = (town: Town, order: KeptOrder, title: string, more?: string | null): void =>
  tellGuest(town, order, title, more, undefined, { holds: 'now' });

/** Everybody whom it concerns reads where and when it is now. */
export const peopleOfOrder: Leans = {
  'at another time'(town, { was, person }, order) {
    if (!order) return;
    const says =
      was?.date_for === order.date_for
        ? { guests: 'Your booking has another hour', sellers: 'Your guest comes at another hour' }
        : { guests: 'Your trip has a new day', sellers: 'Your guest comes on another day' };
    // The guest has chosen the time, also where its business could not keep the first one.
    happened(town, ['order', order], 'moved', says, except(person));
  },
  'at another place'(town, _, order) {
    // Whoever has still to choose another day reads the place then.
    if (!order || isUnsure(order)) return;
    // What has a day is told with its place.
    const more = joined(order.date_for ? '' : startsIn(town, order), foundBy(town, order));
    const said = { title: 'The place has changed', more };
    // Its business has said so itself.
    happened(town, ['order', order], 'moved', { guests: said, sellers: '', does: said, brings: said });
  },
};

/** Only whoever has booked it hears of it. */
export function tellBooker(
  town: Town,
  order: KeptOrder,
  title: string,
  more = '',
  lasts: Pick<Said, 'link' | 'holds'> = {},
): void {
  tell(town, ['order', order], one =>
    one.as === 'pays' && one.link === linkTo(order) ? { title, more, ...lasts } : undefined,
  );
}

/** Opens an order for its business. */
export const workOn = ({ code, food }: KeptOrder, business: Business): string =>
  food ? `?go=kitchen&o=${code}` : toStudio(business, 'bookings', code);

/** Whoever answers for it in its business hears of it; `link` may open something else for that business. */
export function tellBusiness(town: Town, order: KeptOrder, title: string, more = '', link?: string): void {
  tell(town, ['order', order], ({ as, of }) =>
    as === 'provides' ? { title, more, link: link && `${link}&of=${of}` } : undefined,
  );
}
