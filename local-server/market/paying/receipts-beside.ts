import type { OrderStatus, PaidOnce } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { businessWith } from '../../boats/fleet/belongs';
import { rideWith, wayOf } from '../../boats/taxi/rides';
import { slugOf, tripWithId } from '../../plan/group-trips/places';
import { withId } from '../../store/lists';
import type { Person, Town } from '../../store/town';
import { sellerOf } from '../orders/kept-order';
import { shareWith } from '../split/splits';
import type { Buys, KeptPrompt } from './kept-prompts';
import { kindOf } from './purposes';

/** The receipts of what has no order of its own. */

interface About {
  /** By which its payer asks for the receipt. */
  code: string;
  title: string;
  business?: string;
  date?: string | null;
}

/** What a receipt says of each kind; the others have none. */
const ABOUT: { [K in keyof Buys]?: (town: Town, pays: Buys[K]) => About } = {
  ride(town, { ride: code }) {
    const ride = rideWith(town, code);
    const boat = withId(town.boats, ride.boat ?? 0);
    const business = boat && (businessWith(town, boat)?.name ?? boat.name);
    return { code, title: wayOf(ride), business, date: townDay(0, ride.for_at ?? ride.made) };
  },
  share(town, { share: code }) {
    const { order } = shareWith(town, code);
    return { code, title: order.item.title, business: sellerOf(town, order)?.name, date: order.date_for };
  },
  places(town, { places }) {
    const { title, starts: date } = tripWithId(town, places.trip);
    return { code: slugOf(places), title, date };
  },
};

const aboutOf = (town: Town, { pays }: KeptPrompt): About | undefined =>
  (ABOUT[kindOf(pays)] as ((town: Town, pays: KeptPrompt['pays']) => About) | undefined)?.(town, pays);

/** What somebody has paid under this code, and what of it went back; undefined where it is no such thing. */
export function receiptBeside(town: Town, { id, name }: Person, code: string) {
  const own = (town.prompts ?? []).filter(({ person, status }) => person === id && status === 'paid');
  const prompts = own.filter(prompt => aboutOf(town, prompt)?.code === code);
  if (!prompts[0]) return undefined;
  const { title, business = '', date } = aboutOf(town, prompts[0])!;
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
    guest: name,
    date,
    code,
    status,
    amount: paid.reduce((all, one) => all + one.sum, 0),
    paid,
    refunded: sum(back),
    due_back: sum(back.filter(({ sent }) => !sent)),
  };
}
