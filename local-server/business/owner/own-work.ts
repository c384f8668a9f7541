/*
 * Gathers what one person has to do on one day into a flat list of Kept entries. Hires, shifts and
 * calls hang on a worker record and are skipped when the account has none, while goods to carry
 * are matched by person or by staff entry. Each source picks its records by its own test of the
 * day and maps them to the common shape, in which `takes` is the span of time that the work fills.
 * Entries stand source by source, not in order of time.
 */
import { isUnderWay } from '../../../src/places/orders/states';
import { add, momentOf, townClock, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { callsTakenBy, callText } from '../../hire/call-outs';
import { hiresOf, type KeptWorker, workerOfAccount } from '../../hire/records';
import { hoursOf, serviceName, taskOf } from '../../hire/states';
import { jobsOf } from '../../hire/work/shifts';
import { carries } from '../../market/delivery/carriers';
import { deliveriesOf, isOpen, thereBy } from '../../market/delivery/kept-deliveries';
import { broughtBy, leaves, receiverOf } from '../../market/delivery/under-way';
import { errandsOf, orderOfErrand } from '../../market/errands/kept-errands';
import { staffWith } from '../../market/food/staff';
import { isWork } from '../../market/food/work';
import { mealAt } from '../../market/orders/begins';
import { whoIsThere } from '../../market/orders/kept-order';
import type { Person, Town } from '../../store/town';
import { apart, type Kept } from './apart';

/** What somebody has promised to do themselves on a day, for whomever: hires, shifts, calls for help, and what they carry. */
export function ownWork(town: Town, person: Person, day: string): Kept[] {
  const worker = workerOfAccount(town, person);
  return [
    ...(worker
      ? [...hired(town, worker, day), ...shifts(town, worker, day), ...calls(town, worker, day)]
      : []),
    ...carried(town, person, day),
  ];
}

/** Nobody has named an hour: it may be any of the day. */
const allOf = (day: string): Kept['takes'] => ({
  from: momentOf(`${day} 00:00`),
  until: momentOf(`${add(day, 1)} 00:00`),
});

/**
 * The days of a hire are half open: with `days` 3 it covers its first day and the two after it,
 * and `add(date_from, days)` is already free. An hour that the worker has replied with goes before
 * the hours asked for. Where `hoursOf` finds no span, the hire blocks the whole day.
 */
const hired = (town: Town, { id }: KeptWorker, day: string): Kept[] =>
  hiresOf(town)
    .filter(({ status, worker }) => status === 'confirmed' && worker === id)
    .filter(({ date_from, days }) => date_from <= day && day < add(date_from, days))
    .map(hire => ({
      ...apart(town, {
        of: ['work', hire.code],
        title: joined(serviceName(town, hire), taskOf(town, hire)?.task, hire.place),
        time: hire.reply?.time || hire.hours,
        qty: 1,
        person: hire.person,
        phone: hire.phone,
        paid: false,
        takes: hoursOf(hire, [day])[0] ?? allOf(day),
      }),
      note: hire.note,
    }));

/**
 * Days are compared as text, which works because the first ten characters are the date, year
 * first. Both ends count: a shift from 20:00 until 02:00 stands on two days, and on the second its
 * `time` is empty because it did not start then. A shift without an end belongs to its first day
 * and has no `takes`.
 */
const shifts = (town: Town, { id }: KeptWorker, day: string): Kept[] =>
  jobsOf(town)
    .filter(({ apps }) => apps.some(({ worker, status }) => worker === id && status === 'picked'))
    .filter(
      ({ starts, ends }) => starts && starts.slice(0, 10) <= day && day <= (ends || starts).slice(0, 10),
    )
    .map(job => {
      // The business of a job has to exist still: if the lookup finds nothing, taking it apart
      // throws and the whole list fails.
      const { name, phone, whatsapp } = town.businesses.find(one => one.id === job.business)!;
      return {
        item: { title: job.title },
        qty: 1,
        time: job.starts.startsWith(day) ? job.starts.slice(11) : '',
        status: 'confirmed',
        note: '',
        client: { name, phone: phone || whatsapp || '' },
        apart: ['shift', String(job.id)],
        takes: job.ends ? { from: momentOf(job.starts), until: momentOf(job.ends) } : undefined,
      };
    });

/**
 * A call counts on the day in which it starts, so one that runs past midnight is not repeated on
 * the next day.
 */
const calls = (town: Town, worker: KeptWorker, day: string): Kept[] =>
  callsTakenBy(town, worker)
    .filter(({ from }) => townDay(0, from) === day)
    .map(({ call, ...takes }) =>
      apart(town, {
        of: ['call', String(call.id)],
        title: callText(call),
        time: townClock(takes.from),
        qty: 1,
        person: call.person,
        phone: call.phone,
        paid: false,
        takes,
      }),
    );

const HOUR = 3_600_000;

/** What they carry to guests, with their boat or on foot. */
function carried(town: Town, person: Person, day: string): Kept[] {
  // This is undefined for somebody who is not on the staff. The filters below test for that first,
  // or an order without a runner would match, undefined being equal to undefined.
  const staff = staffWith(town, person)?.id;
  const brings = (
    at: number,
    title: string,
    client: Kept['client'],
    opens: 'carry' | 'runs',
    takes?: Kept['takes'],
  ): Kept[] => {
    // The moment becomes a date and a clock time of the town, and the entry is dropped unless that
    // date is the day asked for.
    const [date, time] = townTime(at).split(' ');
    const about = { item: { title }, qty: 1, time, client, takes, note: '' };
    return date === day ? [{ ...about, status: 'on_the_way', apart: [opens, ''] }] : [];
  };
  return [
    ...deliveriesOf(town)
      .filter(one => isOpen(one) && one.status !== 'awaiting_payment' && carries(town, one, person.id))
      .flatMap(one => {
        const what = broughtBy(town, one).map(({ item }) => item.title);
        // What goes along with a ride takes no time of its own.
        const takes = one.ride ? undefined : { from: leaves(one), until: thereBy(one) };
        return brings(thereBy(one), what.join(', '), receiverOf(town, one), 'carry', takes);
      }),
    ...town.orders
      .filter(isWork)
      .filter(order => isUnderWay(order) && staff !== undefined && order.food.runner === staff)
      .flatMap(order => {
        // For food the known moment is the meal, so the hour before it is taken: a meal at 13:00
        // fills 12:00 to 13:00. An errand below runs the other way, from its pickup to an hour
        // later.
        const until = mealAt(order, order.paid_at ?? order.made);
        const takes = { from: until - HOUR, until };
        return brings(until, order.item.title, whoIsThere(town, order), 'runs', takes);
      }),
    ...errandsOf(town)
      .filter(one => one.status !== 'delivered' && staff !== undefined && one.staff === staff)
      .flatMap(one => {
        const takes = { from: one.pickup, until: one.pickup + HOUR };
        return brings(one.pickup, one.place, whoIsThere(town, orderOfErrand(town, one)), 'runs', takes);
      }),
  ];
}
