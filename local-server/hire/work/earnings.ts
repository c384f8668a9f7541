import type { Earnings, EarningsEntry, Training } from '../../../src/hire/work/shift-types';
import { daysBetween, momentOf, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, text, typedWhole } from '../../asking/fields';
import { type Entry, entriesOf } from '../../business/ledger/entries';
import { countedOf, isEarned } from '../../business/ledger/months';
import { withId } from '../../store/lists';
import { nextId, type Town } from '../../store/town';
import { hiresOf, workerOfAccount } from '../records';
import { serviceName } from '../states';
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
    const entries = [...done(ask), ...inBooks(ask), ...(fileOf(ask.town, signedIn(ask))?.earned ?? [])];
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
    file.earned = file.earned.filter(({ id }) => id !== Number(ask.params.id));
  },
  'GET trainings': ({ town }): Training[] => town.trainings ?? [],
};

/** Shifts and requests that were done through the app. */
function done(ask: Ask): EarningsEntry[] {
  const { town } = ask;
  const worker = workerOfAccount(town, signedIn(ask));
  if (!worker) return [];
  const shifts = jobsOf(town).filter(
    ({ status, apps }) =>
      status === 'done' && apps.some(app => app.worker === worker.id && app.status === 'picked'),
  );
  const hires = hiresOf(town).filter(hire => hire.worker === worker.id && hire.status === 'done');
  return [
    ...shifts.map(job => ({
      day: job.starts.slice(0, 10),
      amount: payOf(job),
      what: `${job.title} · ${nameOf(town, job)}`,
    })),
    ...hires.map(hire => ({
      day: hire.date_from,
      amount: hire.reply?.kes ?? hire.est_kes ?? 0,
      what: serviceName(town, hire),
    })),
  ];
}

/** What people earn themselves, beside boats. */
const OWN: Partial<Record<Entry['what'], string>> = { delivery: 'Deliveries', tip: 'Tips from guests' };

/** What the boats of an owner have brought, and what somebody was paid for themselves, each with its days. */
function inBooks(ask: Ask): EarningsEntry[] {
  const { town } = ask;
  const { id } = signedIn(ask);
  const own = new Set<Entry['to']>([
    `person ${id}`,
    ...town.businesses.filter(({ owners }) => owners.includes(id)).map(one => `business ${one.id}` as const),
  ]);
  const days = new Map<string, EarningsEntry>();
  for (const entry of entriesOf(town)) {
    const boat = withId(town.boats, entry.boat ?? 0);
    const what = boat ? joined('Boat trips', boat.name) : entry.to === `person ${id}` && OWN[entry.what];
    if (!what || !own.has(entry.to) || !isEarned(entry)) continue;
    for (const { at, kes, fee } of countedOf(entry)) {
      const day = townDay(0, at);
      const known = days.get(what + day) ?? { day, what, amount: 0 };
      days.set(what + day, { ...known, amount: known.amount + kes - fee });
    }
  }
  return [...days.values()].filter(({ amount }) => amount !== 0);
}

const nameOf = ({ businesses }: Town, { business }: KeptJob): string =>
  businesses.find(({ id }) => id === business)?.name ?? '';

/** The pay of a whole shift; a week or a month is paid as agreed. */
function payOf({ pay, pay_unit, starts, ends }: KeptJob): number {
  if (pay_unit === 'hour') return Math.round((pay * (momentOf(ends) - momentOf(starts))) / 3_600_000);
  return pay_unit === 'day' ? pay * (daysBetween(starts.slice(0, 10), ends.slice(0, 10)) + 1) : pay;
}
