/*
 * Adds up what somebody has earned from three sources: shifts that are done, payments in the
 * town's books and work they typed in themselves. The first two are worked out anew at each
 * reading, and only the third is stored, in the work file, where entries are added and deleted.
 * All three take the same shape of day, amount and text, so one pass can sort them and sum the
 * months.
 */
import type { Earnings, EarningsEntry, Training } from '../../../src/hire/work/shift-types';
import { daysBetween, momentOf, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, text, typedWhole } from '../../asking/fields';
import { type Entry, entriesRead, isEarned, nameOfEntry } from '../../business/ledger/entries';
import { countedOf } from '../../business/ledger/months';
import { withId } from '../../store/lists';
import { nextId, type Town } from '../../store/town';
import { workerOfAccount } from '../records';
import { fileOf } from './files';
import { ownFile } from './profile';
import { jobsOf, type KeptJob } from './shifts';

declare module '../../store/town' {
  interface Town {
    trainings?: Training[];
  }
}

/** What somebody has earned, through the app and beside it, and the courses that give badges. */
export const earningsRoutes: Routes = {
  'GET me/work/earnings': (ask): Earnings => {
    // Somebody without a work file still gets the other two sources.
    const entries = [...shifts(ask), ...inBooks(ask), ...(fileOf(ask.town, signedIn(ask))?.earned ?? [])];
    // Days are written year first, so comparing them as text puts the newest first, and the months
    // below are then entered in that order too.
    entries.sort((a, b) => b.day.localeCompare(a.day));
    const months: Earnings['months'] = {};
    for (const { day: on, amount } of entries) {
      const month = on.slice(0, 7);
      months[month] = (months[month] ?? 0) + amount;
    }
    return { months, entries, chama: `${ask.base}/chama/` };
  },
  'POST me/work/earnings': (ask): { id: number } => {
    const { body, town } = ask;
    // A missing day means today, while a missing description ends the request with a 400 before
    // anything is stored.
    const entry = {
      id: nextId(town),
      day: day(body, 'day') || townDay(),
      what: text(body, 'what') || refuse(400, 'Say what the work was'),
      amount: typedWhole(body, 'amount', 1, 10_000_000),
    };
    ownFile(ask).earned.push(entry);
    return { id: entry.id };
  },
  'DELETE me/work/earnings/:id': ask => {
    const file = ownFile(ask);
    // An id that is not in the list changes nothing and gives no error.
    file.earned = file.earned.filter(({ id }) => id !== Number(ask.params.id));
  },
  'GET trainings': ({ town }): Training[] => town.trainings ?? [],
};

/** Shifts that were done: businesses pay them, and they stand in no book of the town. */
function shifts(ask: Ask): EarningsEntry[] {
  const { town } = ask;
  const worker = workerOfAccount(town, signedIn(ask));
  if (!worker) return [];
  return jobsOf(town)
    .filter(
      ({ status, apps }) =>
        status === 'done' && apps.some(app => app.worker === worker.id && app.status === 'picked'),
    )
    .map(job => ({
      day: job.starts.slice(0, 10),
      amount: payOf(job),
      what: `${job.title} · ${nameOf(town, job)}`,
    }));
}

/** What the boats of an owner have brought, and what somebody was paid for themselves, each with its days. */
function inBooks(ask: Ask): EarningsEntry[] {
  const { town } = ask;
  const person = signedIn(ask);
  const { id } = person;
  // The books name a receiver as text, such as person 12 or worker 7, and the same human can be
  // paid under either.
  const own: Entry['to'][] = [`person ${id}`, `worker ${workerOfAccount(town, person)?.id ?? 0}`];
  const fleets = town.businesses.flatMap((one): Entry['to'][] =>
    one.owners.includes(id) ? [`business ${one.id}`] : [],
  );
  // Keyed by text and day, so several payments for one boat on one day become a single line.
  const days = new Map<string, EarningsEntry>();
  for (const entry of entriesRead(town)) {
    const boat = withId(town.boats, entry.boat ?? 0);
    // Money to a business counts only when the entry belongs to a boat; money to the person or
    // worker counts with or without one.
    if (!isEarned(entry) || !(own.includes(entry.to) || (boat && fleets.includes(entry.to)))) continue;
    const what = boat ? joined('Boat trips', boat.name) : nameOfEntry(entry);
    for (const { at, kes, fee } of countedOf(entry)) {
      const day = townDay(0, at);
      const known = days.get(what + day) ?? { day, what, amount: 0 };
      // Net of the fee: 5000 with a fee of 500 and 3000 with a fee of 300 on one day give 4500 +
      // 2700 = 7200.
      days.set(what + day, { ...known, amount: known.amount + kes - fee });
    }
  }
  // Days that come to exactly zero are left out, while a negative sum stays.
  return [...days.values()].filter(({ amount }) => amount !== 0);
}

const nameOf = ({ businesses }: Town, { business }: KeptJob): string =>
  businesses.find(({ id }) => id === business)?.name ?? '';

/** The pay of a whole shift; a week or a month is paid as agreed. */
function payOf({ pay, pay_unit, starts, ends }: KeptJob): number {
  // Milliseconds to hours: 250 an hour from 08:00 to 12:30 is 4.5 hours, so 1125.
  if (pay_unit === 'hour') return Math.round((pay * (momentOf(ends) - momentOf(starts))) / 3_600_000);
  // Both the first and the last day count: 1 to 3 March is two days apart and paid as three, and a
  // shift within one day as one.
  return pay_unit === 'day' ? pay * (daysBetween(starts.slice(0, 10), ends.slice(0, 10)) + 1) : pay;
}
