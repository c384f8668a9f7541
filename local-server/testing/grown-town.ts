import { isToPay } from '../../src/places/orders/states';
import { add, townDay } from '../../src/shell/calendar/dates';
import type { Town } from '../store/town';

/** How much there is in a town that has grown. */
const LISTINGS = 5000;
const EACH = 8;
const ORDERS = 10_000;
const BOOKINGS = 3000;
const PEOPLE = 2000;

/** The numbers of the records that are new begin with these. */
const [FIRM, LISTING, PERSON, LAST] = [1_000_000, 2_000_000, 3_000_000, 4_000_000];

/** So many records: those that there are, and then the same again and again, each a little changed. */
const grown = <T>(
  records: readonly T[],
  length: number,
  changed: (at: number, one: T) => Partial<T>,
): T[] => [
  ...records,
  ...Array.from({ length: length - records.length }, (_, at) => {
    const one = structuredClone(records[at % records.length]!);
    return Object.assign(one as object, changed(at, one)) as T;
  }),
];

/** Lets a town grow: more of what there is, and one business with thousands of bookings, over and ahead. */
export function grow(town: Town): void {
  const captain = town.people.find(({ email }) => email === 'captain@zandrel.example')!;
  const busy = town.businesses.find(({ owners }) => owners.includes(captain.id))!;
  const offered = town.items.filter(({ status }) => status === 'live');
  const bookable = town.orders.filter(({ food, together }) => !food && !together);

  const businesses = grown(town.businesses, LISTINGS / EACH, at => ({
    id: FIRM + at,
    slug: `grown-${at}`,
    owners: [],
  }));
  town.items.push(
    ...grown(offered, LISTINGS, (at, { title }) => ({
      id: LISTING + at,
      ref: null,
      title: `${title} ${at}`,
      business: businesses[at % businesses.length]!.id,
      boat_id: null,
    })).slice(offered.length),
  );
  const own = town.items.filter(({ business }) => business === busy.id);
  town.orders = grown(bookable, ORDERS, (at, { status }) => {
    const from = at < BOOKINGS ? own : town.items;
    const { id, title, cat, business } = from[at % from.length]!;
    const date_for = add(townDay(), (at % 400) - 300);
    const isMissed = date_for <= townDay() && isToPay({ status });
    return {
      code: `GROWN${at}`,
      business,
      cat,
      item: { id, title },
      date_for,
      answers: undefined,
      status: isMissed ? 'cancelled' : status,
    };
  });
  town.businesses = businesses;
  town.people = grown(town.people, PEOPLE, at => ({
    id: PERSON + at,
    role: 'client',
    email: `grown-${at}@zandrel.example`,
    phone: '',
  }));
  town.lastId = LAST;
}
