import type { OrderStatus, PaidOnce } from '../../../src/market/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { businessWith } from '../../boats/fleet/belongs';
import { rideWith, wayOf } from '../../boats/taxi/rides';
import { slugOf, tripWithId } from '../../plan/group-trips/places';
import { withId } from '../../store/lists';
import type { Person, Town } from '../../store/town';
import { sellerOf } from '../orders/kept-order';
import { shareWith } from '../split/splits';
import type { Buys, Pays } from './kept-prompts';
import { paidOn } from './paid';
import { kindOf } from './purposes';

/** The receipts of what has no order of its own. */

interface About {
  title: string;
  business?: string;
  date?: string | null;
  time?: string;
  /** The title names a way over the water, and no thing that somebody has called so. */
  way?: true;
}

interface Paper<P> {
  /** By which its payer asks for the receipt. */
  code(pays: P): string;
  tells(town: Town, pays: P): About;
}

/** The kinds that have a receipt, and what it says. */
const PAPERS: { [K in keyof Buys]?: Paper<Buys[K]> } = {
  ride: {
    code: ({ ride }) => ride,
    tells(town, pays) {
      const ride = rideWith(town, pays.ride);
      const boat = withId(town.boats, ride.boat ?? 0);
      const business = boat && (businessWith(town, boat)?.name ?? boat.name);
      const [date, time] = townTime(ride.for_at ?? ride.made).split(' ');
      return { title: wayOf(ride), way: true, business, date, time };
    },
  },
  share: {
    code: ({ share }) => share,
    tells(town, { share }) {
      const { order } = shareWith(town, share);
      return { title: order.item.title, business: sellerOf(town, order)?.name, date: order.date_for };
    },
  },
  places: {
    code: ({ places }) => slugOf(places),
    tells(town, { places }) {
      const { title, starts: date } = tripWithId(town, places.trip);
      return { title, date };
    },
  },
};

const paperOf = (pays: Pays): Paper<Pays> | undefined => PAPERS[kindOf(pays)] as Paper<Pays> | undefined;

/** What somebody has paid under this code, and what of it went back; undefined where it is no such thing. */
export function receiptBeside(town: Town, { id, name }: Person, code: string) {
  const prompts = paidOn(town, (pays, by) => by === id && paperOf(pays)?.code(pays) === code);
  const [first] = prompts;
  if (!first) return undefined;
  const { title, way, business = '', date, time } = paperOf(first.pays)!.tells(town, first.pays);
  const back = (town.sent_back ?? []).filter(one => prompts.some(({ receipt }) => receipt === one.receipt));
  const sum = (sums: readonly { amount: number }[]): number | undefined =>
    sums.reduce((all, { amount }) => all + amount, 0) || undefined;
  const paid = prompts.map(
    ({ at = 0, total, receipt }): PaidOnce => ({ day: townDay(0, at), sum: total, receipt }),
  );
  const status: OrderStatus = back.length ? 'refunded' : 'paid';
  return {
    title,
    business,
    way,
    guest: name,
    date,
    time,
    code,
    status,
    amount: paid.reduce((all, one) => all + one.sum, 0),
    paid,
    refunded: sum(back),
    due_back: sum(back.filter(({ sent }) => !sent)),
  };
}
