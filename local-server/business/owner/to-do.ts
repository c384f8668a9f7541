import type { ToDo } from '../../../src/business/owner/extras-types';
import { groupBy } from '../../../src/places/feed/group-by';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { toRenew } from '../../../src/server/papers/renewing';
import { townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { ownBusiness, reaches } from '../../accounts/rights';
import type { Ask, Routes } from '../../asking/ask';
import { fleetPapers } from '../../boats/fleet/checking';
import { isUnanswered } from '../../market/food/work';
import { type KeptPaper, paperOut } from '../../server/papers';
import type { Business } from '../../store/town';
import { askedFor, type Waiting, workFor } from '../../store/waiting';
import { productsIn, runsLow } from '../../wizard/stock/stock';
import { KINDS } from '../papers/kinds';
import { readsWork } from '../reads-work';
import { waitingOf } from './all-promises';

/** What still waits in a business. */
export const toDoRoutes: Routes = {
  'GET provider/todo': (ask): ToDo => {
    const business = ownBusiness(ask, 'bookings');
    readsWork(ask, business);
    const asked = askedOf(ask, business);
    const besides = BESIDES.map(find => find(ask, business, asked)).filter(({ n }) => n > 0);
    const items = [...asked, ...besides];
    return { business: business.name, all_clear: !items.length, items };
  },
};

type Item = ToDo['items'][number];
type Kind = Waiting['kind'];

/** Somebody waits for these from the first minute; whatever else stands here once its business is reminded of it. */
const AT_ONCE: Kind[] = ['booking', 'meal', 'pack', 'goods', 'lost', 'boat', 'price', 'shift', 'deal'];

const hourOf = ({ due, until, remind }: Waiting): number =>
  due ?? (Number.isFinite(until) ? until : remind[0]!);

/** Whatever somebody waits for, each with its hour, the overdue first. Who only sees to bookings reads of those. */
function askedOf(ask: Ask, business: Business): Item[] {
  const runs = reaches(ask, business, 'run');
  const asked = waitingOf(ask.town)
    .filter(({ by, of }) => by?.id === business.id && (of || runs))
    .filter(({ kind, remind }) => AT_ONCE.includes(kind) || remind.some(at => at <= Date.now()))
    .sort((one, other) => hourOf(one) - hourOf(other));
  // What is done in one place at one time, such as packing for a round, is one thing to do.
  const together = groupBy(asked, one => `${townTime(hourOf(one))} ${workFor(one)}`);
  return [...together.values()].map(all => {
    const one = all[0]!;
    return {
      title: askedFor(one),
      go: one.of ? 'bookings' : '',
      n: all.length,
      list: all.map(({ of, what, name }) => joined(what, of && name)),
      at: townTime(hourOf(one)),
      link: workFor(one),
      // What is paid for its day takes place, also when nobody has tapped.
      code: Number.isFinite(one.until) ? String(one.code) : undefined,
    };
  });
}

const isDue = (paper: KeptPaper): boolean => toRenew(paperOut(paper));

/** What nobody waits for, and guests who have asked something beside what they booked. */
const BESIDES: ((ask: Ask, business: Business, asked: readonly Item[]) => Item)[] = [
  // Saying yes to an order answers nothing that its guest has asked with it.
  ({ town }, { id }, asked) => {
    const open = town.orders.filter(
      order =>
        order.business === id && isUnanswered(town, order) && !asked.some(({ code }) => code === order.code),
    );
    const list = open.map(order => joined(order.item.title, orderFacts(order).note));
    return { title: 'Guests who wait for an answer', go: 'kitchen', n: open.length, list };
  },
  (ask, business) => {
    const products = reaches(ask, business, 'till') ? productsIn(ask.town, business) : [];
    const low = products
      .flatMap(item => runsLow(ask.town, item).map(low => ({ ...low, title: item.title })))
      .sort((one, other) => one.left - other.left);
    const list = low.map(({ title, name, left }) => joined(title, name, left || 'Sold out'));
    return { title: 'Running low', go: 'stock', n: low.length, list };
  },
  (ask, business) => {
    const papers = reaches(ask, business, 'run') ? (business.papers ?? []) : [];
    const due = papers.filter(isDue).map(({ kind }) => KINDS[kind]?.label ?? kind);
    return { title: 'Papers to renew', go: 'papers', n: due.length, list: due };
  },
  (ask, business) => {
    const due = reaches(ask, business, 'run') ? fleetPapers(ask.town, business, isDue) : [];
    return { title: 'Papers of your boats', go: 'fleet', n: due.length, list: due };
  },
  ({ town }, { id }) => {
    const unread = (town.chats ?? []).filter(
      ({ business, messages, read }) =>
        business === id && messages.slice(read.business).some(({ by }) => by === 'guest'),
    );
    const list = unread.map(({ messages }) => messages.at(-1)!.body);
    return { title: 'Messages to read', go: 'messages', n: unread.length, list };
  },
];
