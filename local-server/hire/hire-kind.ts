/*
 * Describes a hire for hours or days in the terms that all kinds of orders share: what its guest
 * sees of it, where it stands in the day of whoever does it, who owes what and what is earned. Its
 * status steers most of this: trips and days show it only while it is confirmed, and the ledger
 * takes it when confirmed or done. The price is the one in the reply, else the estimate, else 0.
 */
import type { HireStatus } from '../../src/hire/types';
import type { OrderStatus } from '../../src/market/types';
import type { Apart } from '../../src/places/orders/promised';
import { add, momentOf, townClock } from '../../src/shell/calendar/dates';
import { joined } from '../../src/shell/text/text';
import { type Entry, gave } from '../business/ledger/entries';
import { allOf, apart } from '../business/owner/apart';
import { type Called, guest, type KindOf, type Owed, worker } from '../concerned/kind';
import { stepOn } from '../me/trips/steps';
import type { Town } from '../store/town';
import { hireNeeds, hirePeople } from './hire-people';
import { hireProof } from './hire-proof';
import { hiresOf, type KeptHire } from './records';
import { hireWaits } from './requests';
import { hoursOf, myHire, serviceName, takenBack, taskOf, whichHire } from './states';

/** How it stands, in the words of orders. */
const AS_ORDER: Record<HireStatus, OrderStatus> = {
  new: 'requested',
  matched: 'requested',
  confirmed: 'confirmed',
  done: 'completed',
  cancelled: 'cancelled',
};

/** Somebody who is hired for hours or days. */
export const hireKind: KindOf<KeptHire> = {
  proof: hireProof,
  boats: 'It needs no boat',
  all: hiresOf,
  people: hirePeople,
  needs: hireNeeds,
  owed,
  waits: (town, hire) => [hireWaits(town, hire)],
  earns,
  told: (town, hire, caller) => {
    const { person, status, reply, est_kes, date_from: day } = hire;
    const amount = reply?.kes ?? est_kes ?? 0;
    return person === caller
      ? [{ title: serviceName(town, hire), status: AS_ORDER[status], amount, day }]
      : [];
  },
  steps(town, hire, person) {
    if (hire.person !== person || hire.status !== 'confirmed') return [];
    const { code, date: day, days, service_name: title, who, state: status, phone } = myHire(town, hire);
    const [at] = hoursOf(hire, [day]);
    const time = at && townClock(at.from);
    const about = { kind: 'booking', title, who: who ?? undefined, status, phone } as const;
    const opens = { code, ref: code, opens: '?go=requests', says: '?go=asks' };
    // The last day counts: from the 10th for 3 days it runs until the 12th.
    return [stepOn(day, time, { ...about, ...opens, until: add(day, days - 1), qty: hire.people ?? 1 })];
  },
  day(town, hire, day) {
    const { date_from, days, status, code, place, person, phone } = hire;
    // Here the end is the first day that is free again: from the 10th for 3 days, the 12th still
    // shows it and the 13th does not.
    if (status !== 'confirmed' || date_from > day || add(date_from, days) <= day) return [];
    const title = joined(serviceName(town, hire), taskOf(town, hire)?.task, place);
    const [at] = hoursOf(hire, [day]);
    // As an hour it has its place among the others of the day, however they wrote it.
    const time = at ? townClock(at.from) : hire.reply?.time || hire.hours;
    // When no hours are found for the day, the work takes up all of it.
    const when = { time, takes: at ?? allOf(day) };
    // Only confirmed hires get this far, and those must have a worker.
    const whose = { hands: [worker(hire.worker!)] };
    const about = { of: ['work', code] as [Apart, string], title, whose, person, phone, qty: 1, paid: false };
    return [{ ...apart(town, { ...about, ...when }), note: hire.note }];
  },
};

function owed(town: Town, hire: KeptHire): Owed[] {
  const { worker: id, status, person, code, date_from: day, days } = hire;
  const by = id === null ? [] : [worker(id)];
  // Once it is done or cancelled nothing is owed, and only whoever did it is left to name.
  if (status === 'done' || status === 'cancelled') return [{ by }];
  const takes: Called['takes'] = [day, add(day, days - 1)];
  const called = { code, says: whichHire(town, hire), day, takes, ends: true } as const;
  // A request is not yet work that somebody counts on.
  const what = status === 'confirmed' ? 'work' : undefined;
  return [
    { what, by, to: [person], called, needs: [...by, guest(person)], off: () => takenBack(town, hire) },
  ];
}

/** Guests pay those whom they hire themselves. */
function earns(town: Town, hire: KeptHire): Entry[] {
  const { code, worker: id, person: by, made: at, reply, est_kes, status } = hire;
  if (status !== 'done' && status !== 'confirmed') return [];
  const paid = reply?.kes ?? est_kes ?? 0;
  // The work counts as had at noon of its first day, however many days it takes.
  const had = momentOf(`${hire.date_from} 12:00`);
  // Agreed work is held until it is done.
  const about = { title: serviceName(town, hire), held: status !== 'done' };
  return [gave('hire', code, `worker ${id ?? 0}`, { ...about, by, at, had, paid, cash: true })];
}
