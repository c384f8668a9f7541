import type { ToDo } from '../../../src/business/owner/extras-types';
import type { WaitsToday } from '../../../src/business/owner/types';
import { groupBy } from '../../../src/places/feed/group-by';
import { orderFacts } from '../../../src/places/orders/booking-note';
import { toRenew } from '../../../src/server/papers/renewing';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { ownBusiness, reaches, worksFor } from '../../accounts/rights';
import { type Ask, type Routes, signedIn } from '../../asking/ask';
import { fleetPapers } from '../../boats/fleet/checking';
import { boatsRunBy } from '../../boats/kept-boats';
import { ridesNear, rideText, waitsUntil } from '../../boats/taxi/rides';
import { isUnanswered } from '../../market/food/work';
import { type KeptPaper, paperOut } from '../../server/papers';
import type { Business } from '../../store/town';
import { askedFor, type Waiting, workFor } from '../../store/waiting';
import { productsIn, runsLow } from '../../wizard/stock/stock';
import { ledgerOf } from '../ledger/ledger';
import { KINDS } from '../papers/kinds';
import { readsWork } from '../reads-work';
import { waitingNow } from './all-promises';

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
  const asked = waitingNow(ask.town)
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

/** Work that somebody is asked for themselves, whether or not they have a business. */
const OWN: Kind[] = ['hire', 'call'];

/** What somebody should see to before the day ends, in each business whose bookings they answer, on their boats and for themselves. */
export function waitsToday(ask: Ask): WaitsToday[] {
  const { town } = ask;
  const person = signedIn(ask);
  const inBusiness = town.businesses
    .filter(business => worksFor(business, person.id, 'bookings'))
    .flatMap(business => {
      const asked = askedOf(ask, business);
      if (asked.length) readsWork(ask, business);
      return asked;
    })
    .map(({ title, list, at = '', link = '' }): WaitsToday => ({ title, what: list.join(', '), at, link }));
  const own = waitingNow(town)
    .filter(({ kind, asked }) => OWN.includes(kind) && asked?.includes(person.id))
    .map(one => ({
      title: askedFor(one),
      what: one.told ?? one.what,
      at: townTime(hourOf(one)),
      link: workFor(one),
    }));
  const rides = new Set(boatsRunBy(town, person).flatMap(boat => ridesNear(town, boat)));
  const boats = [...rides].map(ride => ({
    title: 'A boat is wanted',
    what: rideText(ride),
    at: townTime(waitsUntil(ride)),
    link: '?go=captain',
  }));
  return [...inBusiness, ...own, ...boats]
    .filter(({ at }) => at < townDay(1))
    .sort((one, other) => one.at.localeCompare(other.at));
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
  // Guests have paid, and nobody knows where that goes.
  (ask, business) => {
    const waits = reaches(ask, business, 'own') && !business.payout?.method;
    const balance = waits ? ledgerOf(ask.town, business).balance : 0;
    const list = balance > 0 ? [money0(balance)] : [];
    return { title: 'Say where your money goes', go: 'pay', n: list.length, list };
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
