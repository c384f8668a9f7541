/*
 * Lets businesses post shifts and jobs, and people with a live work profile apply for them. An
 * application begins as applied and becomes picked or declined; a job begins as open and becomes
 * closed, or done once a shift's time is over. The jobs lie in the town with their applications
 * inside, and they are read through jobsOf, so those of vanished businesses do not turn up.
 * Changes of status are told to the other side through happened and tellOwners, and the same
 * functions serve the shift kind when a business or a worker drops out.
 */
import { CHECKS } from '../../../src/hire/checks';
import type {
  JobApplication,
  MyApplication,
  OpenJob,
  OwnJob,
  WorkJob,
} from '../../../src/hire/work/shift-types';
import { moment, momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, oneOf, text, typedWhole } from '../../asking/fields';
import type { Concerned } from '../../concerned/people';
import { happened, isOverFor } from '../../concerned/tell';
import { tellOwners } from '../../me/notes/notes';
import { type Happening, waits } from '../../store/happenings';
import { type Business, nextId, type Town } from '../../store/town';
import { halfway, STAY, type Waiting } from '../../store/waiting';
import { workerAs } from '../hire-people';
import { type KeptWorker, starsOf, workerOfAccount, workersOf, workerWith } from '../records';
import { mustBeFree } from '../states';
import { workPageWith } from '../work-pages';
import { ROLES } from './catalog';
import { tellAtWork } from './files';

declare module '../../store/town' {
  // The list may be missing in a town where nothing was posted yet; jobsOf reads that as empty.
  interface Town {
    work_jobs?: KeptJob[];
  }
}

/** Shifts and jobs of businesses, for which people with a checked profile apply. */
export interface KeptJob extends WorkJob {
  /**
   * The id of the business, not its record. The application likewise holds the worker's id, so
   * name, photo and stars are looked up when they are shown.
   */
  business: number;
  apps: (Pick<JobApplication, 'id' | 'note' | 'status'> & { worker: number; made?: number })[];
}

/** Those of businesses that are still here. */
export const jobsOf = (town: Town): KeptJob[] =>
  (town.work_jobs ?? []).filter(({ business }) => town.businesses.some(({ id }) => id === business));

const UNITS = ['shift', 'hour', 'day', 'week', 'month'] as const;

export const shiftRoutes: Routes = {
  'GET provider/work-jobs': (ask): OwnJob[] => {
    const { id } = ownBusiness(ask);
    // New jobs are put at the end of the list, so turning it round shows the latest first.
    return jobsOf(ask.town)
      .filter(({ business }) => business === id)
      .map(job => ownJob(ask.town, job))
      .reverse();
  },
  'POST provider/work-jobs': (ask): { id: number } => {
    const business = ownBusiness(ask);
    const job = jobIn(ask, business);
    // Built from jobsOf, so posting also clears out the jobs of businesses that are gone.
    ask.town.work_jobs = [...jobsOf(ask.town), job];
    tellFree(ask.town, job, business);
    return { id: job.id };
  },
  'POST provider/work-jobs/:id': ask => {
    const { town, body, params } = ask;
    const business = ownBusiness(ask);
    const job = jobsOf(town).find(({ id }) => id === Number(params.id));
    // A job of another business gets the same answer as one that does not exist.
    if (job?.business !== business.id) return refuse(404, 'There is no such job');
    if (body.status === 'closed') {
      // Closing stops new applications but leaves those already made as they are; jobWithdrawn is
      // the one that also declines them. Closing a job that is done does nothing.
      if (job.status === 'open') job.status = 'closed';
      return;
    }
    const app = job.apps.find(({ id }) => id === Number(body.pick ?? body.decline));
    // Whoever was picked can be called off as long as they would still come.
    if (!app || !(app.status === 'applied' || (!body.pick && isPicked(job, app))))
      return refuse(409, 'This application has moved on already');
    // Checked before anything is changed, as is whether the worker is free. With people 2 and two
    // already picked, a third is refused until one of them is called off.
    if (body.pick && picked(job) >= job.people) refuse(409, 'You have picked everybody you need');
    // Without both a start and an end there is no time to compare with the worker's other
    // bookings, so the check is left out.
    if (body.pick && job.starts && job.ends)
      mustBeFree(town, {
        worker: app.worker,
        from: job.starts,
        until: job.ends,
        at: [{ from: momentOf(job.starts), until: momentOf(job.ends) }],
      });
    if (!body.pick) return declined(town, job, app);
    app.status = 'picked';
    const sellers = `You are picked · ${job.title}`;
    // The last argument narrows the news to the one who was picked; the other applicants are not
    // told.
    happened(town, ['shift', job], 'confirmed', { sellers }, isApplicant(town, app));
  },
  'GET work/jobs': ({ town }): OpenJob[] => jobsOf(town).filter(isOpen).map(openJob(town)).reverse(),
  'GET me/work/jobs': (ask): MyApplication[] => {
    const worker = workerOfAccount(ask.town, signedIn(ask));
    return jobsOf(ask.town).flatMap((job): MyApplication[] => {
      // Somebody without a worker record has no id to match, so they get an empty list and no
      // refusal.
      const own = job.apps.find(app => app.worker === worker?.id);
      if (!own) return [];
      const { phone, whatsapp } = ask.town.businesses.find(({ id }) => id === job.business)!;
      // The number of the business is given out only to somebody who is picked.
      const called = own.status === 'picked' ? { phone: phone || whatsapp } : {};
      return [{ job: openJob(ask.town)(job), status: own.status, ...called }];
    });
  },
  'POST work/jobs/:id/apply': ask => {
    const { town, params, body } = ask;
    const worker = workerOfAccount(town, signedIn(ask));
    if (worker?.status !== 'live')
      return refuse(409, 'Only people with a checked work profile can apply: make yours first');
    const job = jobsOf(town).find(({ id }) => id === Number(params.id));
    if (!job || !isOpen(job)) return refuse(409, 'This one is closed');
    // Applying twice does nothing and is no error. This also holds for somebody who was declined:
    // their application still stands there, so they cannot apply anew.
    if (job.apps.some(app => app.worker === worker.id)) return;
    const note = text(body, 'note');
    job.apps.push({ id: nextId(town), worker: worker.id, note, status: 'applied', made: Date.now() });
    const business = town.businesses.find(({ id }) => id === job.business)!;
    tellOwners(
      town,
      business,
      `Somebody applied · ${job.title}`,
      joined(worker.name, startOf(job)),
      '?go=postjobs',
    );
  },
  'POST work/jobs/:id/cannot': ask => {
    const { town, params } = ask;
    const worker = workerOfAccount(town, signedIn(ask));
    const job = jobsOf(town).find(({ id }) => id === Number(params.id));
    const app = job?.apps.find(one => one.worker === worker?.id);
    // Somebody who only applied cannot use this, nor can a picked person once the shift is done.
    if (!job || !app || !isPicked(job, app)) return refuse(409, 'This application has moved on already');
    cannotWork(town, job, app);
  },
};

const JOBS = '?go=jobs';

/** They are counted on. */
const isPicked = ({ status }: KeptJob, app: Application): boolean =>
  app.status === 'picked' && status !== 'done';

type Application = KeptJob['apps'][number];

export const startOf = ({ starts }: KeptJob): string => (starts ? moment(starts) : '');

/** Who was picked does not come after all: the business looks for somebody else. */
export function cannotWork(town: Town, job: KeptJob, app: Application): void {
  // The status changes first here, so the worker no longer counts among the people of the job when
  // the news goes out; what concerns them is then ended by isOverFor. The place is free again,
  // because picked counts by status.
  app.status = 'declined';
  const sellers = `${workerWith(town, app.worker)?.name ?? ''} cannot come · ${job.title}`;
  happened(town, ['shift', job], 'off by seller', { sellers });
  for (const one of workerAs(town, app.worker, JOBS)) isOverFor(town, job, one, STAY);
}

const isApplicant = (town: Town, { worker }: Application) => {
  const { account } = workerWith(town, worker) ?? {};
  return ({ person }: Concerned): boolean => person === account;
};

/** Its business needs somebody else, or nobody. */
export function declined(town: Town, job: KeptJob, app: Application): void {
  const sellers = `Not this time · ${job.title}`;
  // Told before the status changes, the other way round from cannotWork: the kind leaves declined
  // applicants out of its people, and here the applicant is the one to be told.
  happened(town, ['shift', job], 'off by guest', { sellers }, isApplicant(town, app));
  app.status = 'declined';
}

/** Whoever applied waits until the work begins; where no hour is set, until a week after the last day for applying, else a month. */
function applicationWaits(town: Town, job: KeptJob, app: Application): Waiting {
  const business = town.businesses.find(({ id }) => id === job.business);
  // An application without a stored time counts as made now, so its month starts again at each
  // reading.
  const { made = Date.now() } = app;
  // The start of the work goes before the closing day. With no start and closes 2030-05-10, it
  // waits until 2030-05-17 at 23:59.
  const until = job.starts
    ? momentOf(job.starts)
    : job.closes
      ? momentOf(`${job.closes} 23:59`) + WEEK
      : made + MONTH;
  return {
    kind: 'shift',
    code: app.id,
    person: workerWith(town, app.worker)?.account ?? 0,
    what: joined(job.title, startOf(job), business?.name),
    since: made,
    link: JOBS,
    asked: business?.owners,
    by: business,
    work: '?go=postjobs',
    remind: halfway(made, until),
    until,
    // When the time runs out the application is declined by its status alone, without going
    // through declined, so this step sends no message.
    ends() {
      app.status = 'declined';
      return '';
    },
  };
}

const WEEK = 7 * 86_400_000;
const MONTH = 30 * 86_400_000;

export const applicationsWait = (town: Town, job: KeptJob): Waiting[] =>
  job.apps.filter(({ status }) => status === 'applied').map(app => applicationWaits(town, job, app));

/** Nobody is looked for any more. */
export function jobWithdrawn(town: Town, job: KeptJob): void {
  // Those already picked are not touched here: in the shift kind each of them is an entry of its
  // own, with its own way of calling off.
  job.status = 'closed';
  for (const app of job.apps) if (app.status === 'applied') declined(town, job, app);
}

function jobIn({ town, body }: Ask, business: Business): KeptJob {
  const time = (name: 'starts' | 'ends'): string => {
    // An empty time passes, since a job may have none; something typed that gives no moment is
    // refused.
    const typed = text(body, name);
    return !typed || !Number.isNaN(momentOf(typed)) ? typed : refuse(400, 'Choose a day and a time');
  };
  const [kind, starts, ends] = [oneOf(body, 'kind', ['shift', 'job']), time('starts'), time('ends')];
  const title = text(body, 'title') || refuse(400, 'Say what the work is');
  // Shifts need both times because shiftTimes ends them by their end. The texts are then compared
  // as they stand, and an end equal to the start is refused too.
  if (kind === 'shift' && !(starts && ends)) refuse(400, 'Say when the shift starts and ends');
  if (starts && ends && ends <= starts) refuse(400, 'It ends before it starts');
  if (ends && momentOf(ends) < Date.now()) refuse(400, 'This time is over. Choose another one');
  // The remaining fields are read while the record is built, so a refusal in one of them comes
  // before the job is stored or told to anybody.
  return {
    id: nextId(town),
    business: business.id,
    kind,
    title,
    starts,
    ends,
    status: 'open',
    apps: [],
    role: oneOf(body, 'role', ['', ...Object.keys(ROLES)]),
    people: typedWhole(body, 'people', 1, 50),
    pay: typedWhole(body, 'pay', 1, 1_000_000),
    pay_unit: oneOf(body, 'pay_unit', UNITS),
    description: text(body, 'description', 'shift'),
    closes: day(body, 'closes'),
  };
}

/** People who are free now and do such work hear of it at once. */
function tellFree(town: Town, { role, title }: KeptJob, { name }: Business): void {
  // Needs an account to tell, being free now, and a page with exactly this role. A worker without
  // a page is passed over.
  for (const { account, available_now, person_id } of workersOf(town))
    if (account && available_now && workPageWith(town, person_id)?.roles.includes(role))
      tellAtWork(town, account, `New work · ${title}`, name, JOBS);
}

const picked = ({ apps }: KeptJob): number => apps.filter(({ status }) => status === 'picked').length;

/**
 * The status alone is not enough: a job with every place picked stays open in its status but takes
 * nobody, and takes people again when one drops out. The closing day itself still counts, while
 * the start must lie ahead.
 */
const isOpen = (job: KeptJob): boolean =>
  job.status === 'open' &&
  picked(job) < job.people &&
  (!job.closes || job.closes >= townDay()) &&
  (!job.starts || job.starts > townTime(Date.now()));

/**
 * Takes out the business id and the applications, so that what others wrote when applying does not
 * go out with the public list.
 */
const bare = ({ business: _, apps: __, ...job }: KeptJob): WorkJob => job;

const openJob =
  (town: Town) =>
  (job: KeptJob): OpenJob => {
    const { name, area } = town.businesses.find(({ id }) => id === job.business)!;
    return { ...bare(job), business: { name }, area: area ?? '' };
  };

const personOut = (town: Town, worker: KeptWorker): JobApplication['person'] => ({
  name: worker.name,
  photo: worker.photo,
  stars: starsOf(town, worker),
  badges: worker.checks.map(check => ({ l: CHECKS[check] })),
});

const ownJob = (town: Town, job: KeptJob): OwnJob => ({
  ...bare(job),
  picked: picked(job),
  applied: job.apps.length,
  apps: job.apps.flatMap(({ worker, ...app }) => {
    const person = workerWith(town, worker);
    return person ? { ...app, person: personOut(town, person) } : [];
  }),
});

/** A shift is done when its time is over: then it stands in the earnings of those who were picked. */
export const shiftTimes: Happening = waits(
  jobsOf,
  ({ kind, ends, status }) => (kind === 'shift' && status !== 'done' ? momentOf(ends) : undefined),
  (_, job) => {
    // From here on isPicked says no, so nobody can be called off any more, and the shift kind
    // reports nothing owed. Work of the kind job has no such moment and is not ended by this.
    job.status = 'done';
  },
);
