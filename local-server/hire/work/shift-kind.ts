/*
 * Describes shifts and jobs to the parts of the program that treat different kinds of bookings
 * alike. It names the people concerned, what each side still owes the other, and what stands in
 * somebody's calendar on a given day. The records and the changes to them come from the shifts
 * module: owed hands out declined, cannotWork and jobWithdrawn as what to do when one side drops
 * out.
 */
import { momentOf } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { apart, type Kept } from '../../business/owner/apart';
import { business, type Called, type KindOf, type Owed, worker } from '../../concerned/kind';
import { peopleOf } from '../../concerned/people';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { workerAs } from '../hire-people';
import {
  applicationsWait,
  cannotWork,
  declined,
  jobsOf,
  jobWithdrawn,
  type KeptJob,
  startOf,
} from './shifts';

export const shiftKind: KindOf<KeptJob> = {
  proof: 'It is paid from hand to hand, and brings no stars',
  boats: 'It needs no boat',
  all: jobsOf,
  // Declined applicants no longer belong to the job. The functions that decline somebody depend on
  // this when they choose whether to tell before or after the status changes.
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
  told: 'It is work, and no part of a trip',
};

function owed(town: Town, job: KeptJob): Owed[] {
  const { id, status, kind, title, starts, ends, apps } = job;
  if (status === 'done') return [];
  const by = business(job.business);
  // The first and last day it takes: 2030-05-01 18:00 to 2030-05-02 02:00 gives 05-01 and 05-02.
  // Without an end it is one day, and without a start no days are known.
  const takes: Called['takes'] = starts ? [starts.slice(0, 10), (ends || starts).slice(0, 10)] : undefined;
  const called: Called = { code: `job ${id}`, says: title, day: '', takes, ends: true };
  const what = kind === 'shift' ? 'shift' : undefined;
  const picked = apps.filter(app => app.status === 'picked');
  // An open job hangs on its business, and each picked person adds an entry of their own that
  // hangs on them.
  return [
    ...(status === 'open' ? [{ needs: [by], off: () => jobWithdrawn(town, job) }] : []),
    ...picked.map((app): Owed => {
      const needs = [worker(app.worker)];
      // If the business is gone, the worker is told that it is off; otherwise it is the worker who
      // cannot come, and the business is told.
      const off: Owed['off'] = gone => (gone === by ? declined : cannotWork)(town, job, app);
      return { what, by: [by, ...needs], called, needs, off };
    }),
  ];
}

function onDay(town: Town, { id, title, starts, ends, business: by, apps }: KeptJob, day: string): Kept[] {
  const hands = apps.flatMap(app => (app.status === 'picked' ? worker(app.worker) : []));
  // Days are compared as texts, which works because year, month and day stand in that order.
  // Nothing is shown until somebody is picked.
  if (!hands.length || !starts || starts.slice(0, 10) > day || day > (ends || starts).slice(0, 10)) return [];
  const takes = ends ? { from: momentOf(starts), until: momentOf(ends) } : undefined;
  // The hour stands on the first day only; on the second day of a night shift it is empty.
  const time = starts.startsWith(day) ? starts.slice(11) : '';
  // The business is there because jobsOf leaves out jobs whose business is gone.
  const { name, phone, whatsapp } = withId(town.businesses, by)!;
  const about = apart(town, {
    of: ['shift', String(id)],
    title,
    time,
    qty: 1,
    paid: false,
    takes,
    whose: { hands },
  });
  return [{ ...about, client: { name, phone: phone || whatsapp || '' } }];
}
