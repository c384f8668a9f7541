/*
 * Keeps the work that businesses post and the people who apply for it, in one list on the town.
 * Owners post, close and read their own jobs through the routes, while `openJobs` gives everybody
 * those still open at live businesses. `applies` adds a person to a job, and `jobRecords` tells or
 * removes what is kept about that person. New jobs go to the end of the list, and both readings
 * turn it round to show the newest first.
 */
import { JOB_KINDS, type OwnJob } from '../../../src/business/owner/types';
import type { JobPost } from '../../../src/conditions/guides/types';
import { nice } from '../../../src/shell/calendar/dates';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { day, oneOf, text } from '../../asking/fields';
import { withId } from '../../store/lists';
import type { Personal } from '../../store/personal';
import { type Business, nextId, type Person, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Work that businesses have posted, the oldest first. */
    jobs?: KeptJob[];
  }
}

interface KeptJob extends Pick<JobPost, 'id' | 'title'> {
  business: number;
  kind: (typeof JOB_KINDS)[number];
  pay: string;
  starts: string;
  ends: string;
  note: string;
  /**
   * Absent while the job is open. Closing sets it, and the job stays in its owner's list with
   * those who applied.
   */
  closed?: true;
  applied: { person: number; note: string }[];
}

export const jobRoutes: Routes = {
  'GET provider/jobs': (ask): OwnJob[] => {
    const { id: business } = ownBusiness(ask);
    // `filter` makes a new array, so `reverse` leaves the town's own list in its order.
    return jobsIn(ask.town)
      .filter(job => job.business === business)
      .reverse()
      .map(({ id, title, closed, applied }) => ({
        id,
        title,
        status: closed ? 'closed' : 'open',
        apps: applied.flatMap(({ person, note }) => {
          // An applicant whose account is no longer found has no name here and is left out, rather
          // than shown as an empty line.
          const { name, phone } = ask.town.people.find(one => one.id === person) ?? {};
          return name === undefined ? [] : { name, phone: phone!, note };
        }),
      }));
  },
  'POST provider/jobs': (ask): { id: number } => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    if (business.status !== 'live') refuse(403, 'You can post jobs once your business is live');
    const job: KeptJob = {
      id: nextId(town),
      business: business.id,
      applied: [],
      title: text(body, 'title') || refuse(400, 'Say what the work is'),
      kind: oneOf(body, 'kind', JOB_KINDS),
      pay: text(body, 'pay'),
      starts: day(body, 'starts'),
      ends: day(body, 'ends'),
      note: text(body, 'note', 'job'),
    };
    // Without a last day the work has no set end, and one single day is fine too. From 2025-03-10
    // until 2025-03-09 is refused, before the job gets into the list.
    if (job.ends && job.ends < job.starts) refuse(400, 'The last day comes after the first');
    town.jobs = [...jobsIn(town), job];
    return { id: job.id };
  },
  'POST provider/jobs/:id/close': ask => {
    const { id: business } = ownBusiness(ask);
    // The job must also belong to the business that asks: a number of somebody else's job gets the
    // same 404 as one that does not exist.
    const job = jobsIn(ask.town).find(one => one.id === Number(ask.params.id) && one.business === business);
    if (!job) return refuse(404, 'This job is not here any more');
    job.closed = true;
  },
};

/**
 * The empty list for a town without jobs is not stored by reading it, which is why posting assigns
 * `town.jobs` anew.
 */
const jobsIn = ({ jobs = [] }: Town): KeptJob[] => jobs;

/** What businesses have posted, as everybody reads it, the newest first. */
export const openJobs = (town: Town): JobPost[] =>
  jobsIn(town)
    .filter(({ closed }) => !closed)
    .reverse()
    .flatMap(({ id, title, business, pay, starts, note }) => {
      // Name and status are looked up at each reading, so jobs disappear from here once their
      // business is not live, and return when it is again.
      const { name, status } = town.businesses.find(one => one.id === business) ?? {};
      return status === 'live' ? { id, title, biz: name, pay, starts: nice(starts), note } : [];
    });

/** The business that has posted it. */
export const employerOf = (town: Town, job: number): Business | undefined =>
  withId(town.businesses, jobsIn(town).find(({ id }) => id === job)?.business ?? 0);

/** Writes down who would like to have a job. */
export function applies(town: Town, job: number, { id: person }: Person, note: string): void {
  // For an unknown job `applied` is undefined and nothing happens. Whoever applies twice stays on
  // the list once, with their first note.
  const { applied } = jobsIn(town).find(({ id }) => id === job) ?? {};
  if (applied?.every(one => one.person !== person)) applied.push({ person, note });
}

export const jobRecords: Personal = {
  tells: (town, id) => ({
    applied_for: jobsIn(town)
      .filter(({ applied }) => applied.some(({ person }) => person === id))
      .map(({ title }) => title),
  }),
  // Just the applications go: the jobs themselves belong to businesses.
  forgets(town, id) {
    for (const job of jobsIn(town)) job.applied = job.applied.filter(({ person }) => person !== id);
  },
};
