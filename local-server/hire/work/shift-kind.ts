import { momentOf } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import type { Kept } from '../../business/owner/apart';
import { alone, business, type Called, type KindOf, type Owed, worker } from '../../concerned/kind';
import { peopleOf } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { workerAs } from '../hire-people';
import { workerWith } from '../records';
import { applicationsWait, cannotWork, jobsOf, jobWithdrawn, type KeptJob, startOf } from './shifts';

declare module '../../concerned/people' {
  interface Bookings {
    /** A shift or a job: a business looks for people. */
    shift: KeptJob;
  }
}

export const shiftKind: KindOf<KeptJob> = {
  proof: 'It is paid from hand to hand',
  all: jobsOf,
  people: (town, { business: id, apps }) => [
    ...peopleOf(withId(town.businesses, id), '?go=postjobs'),
    ...apps
      .filter(({ status }) => status !== 'declined')
      .flatMap(app => workerAs(town, app.worker, '?go=jobs')),
  ],
  needs: (town, job, { as }, more) =>
    joined(startOf(job), as === 'does' && withId(town.businesses, job.business)?.name, more),
  owed,
  waits: applicationsWait,
  day: onDay,
  earns: 'Its business pays: no guest does',
  steps: 'It is work, and no part of a trip',
};

function owed(town: Town, job: KeptJob): Owed[] {
  if (job.status === 'done') return [];
  const by = business(job.business);
  const open: Owed = { ...alone, needs: [by], off: () => jobWithdrawn(town, job) };
  return [
    ...(job.status === 'open' ? [open] : []),
    ...job.apps
      .filter(({ status }) => status === 'picked')
      .map((app): Owed => {
        const needs = [worker(app.worker)];
        const what = job.kind === 'shift' ? 'shift' : 'asked';
        const takes: Called['takes'] = job.starts
          ? [job.starts.slice(0, 10), (job.ends || job.starts).slice(0, 10)]
          : undefined;
        const called: Called = { code: `job ${job.id}`, says: job.title, day: '', takes, ends: true };
        return { what, by: [by, ...needs], called, needs, off: () => cannotWork(town, job, app) };
      }),
  ];
}

function onDay(town: Town, { id, title, starts, ends, business: by, apps }: KeptJob, day: string): Kept[] {
  const hands = apps.flatMap(app => (app.status === 'picked' ? workerWith(town, app.worker)?.account : []));
  if (!hands.length || !starts || starts.slice(0, 10) > day || day > (ends || starts).slice(0, 10)) return [];
  const { name, phone, whatsapp } = withId(town.businesses, by)!;
  return [
    {
      item: { title },
      qty: 1,
      time: starts.startsWith(day) ? starts.slice(11) : '',
      status: 'confirmed',
      note: '',
      client: { name, phone: phone || whatsapp || '' },
      apart: ['shift', String(id)],
      takes: ends ? { from: momentOf(starts), until: momentOf(ends) } : undefined,
      whose: { hands },
    },
  ];
}
