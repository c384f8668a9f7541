/*
 * Shows offered shifts and jobs to people who may apply, and gives a business a board to post
 * them, pick applicants and close them. Both screens are drawn from a server list, and after an
 * action that went through the screen is loaded again instead of patched, so counts and states
 * come from the server. JB.as holds the business of the board: qzwJobs sets it, path reads it, and
 * the handlers copy it before they wait, so the reload stays with the business where the tap was
 * made.
 */
import './shifts.css';
import { starText } from '../../places/card/stars';
import { LETTERS } from '../../places/limits';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { toolOf } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openTool } from '../../server/requests/open-tool';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { moment } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { callButton, empty, tag } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Word } from '../../words';
import type { JobApplication, MyApplication, OpenJob, OwnJob, PayUnit, WorkJob } from './shift-types';
import type { WorkCatalog } from './types';
import { face } from './work-page';

/** Shifts and jobs: businesses post them, and people with a checked profile apply. */

const UNITS: Record<PayUnit, Word> = {
  shift: 'shift',
  hour: 'hour|pay',
  day: 'day|pay',
  week: 'week|pay',
  month: 'month|pay',
};

/**
 * Functions, so a badge is made when its job is drawn and not once at loading. The Record type
 * demands an entry for a newly added status.
 */
const STATES: Record<WorkJob['status'], () => Html> = {
  open: () => tag(label('Open|state'), 'good'),
  closed: () => tag(html`Closed`),
  done: () => tag(html`Done`),
};

const kindOf = ({ kind }: WorkJob): Html => (kind === 'shift' ? html`Shift` : html`Job`);

/**
 * The unit goes through UNITS to find its word: "day" is looked up as "day|pay", while "shift" is
 * its own key.
 */
const pay = ({ pay: kes, pay_unit }: WorkJob): Html => html`${money0(kes)} / ${label(UNITS[pay_unit])}`;

/**
 * A start wins over the last day to apply. Of the end only characters 11 to 15 are shown, so
 * "YYYY-MM-DD 23:30" adds "–23:30". With neither start nor last day the result is false.
 */
const when = ({ starts, ends, closes }: WorkJob): Html | false =>
  starts
    ? html`${moment(starts)}${ends && `–${ends.slice(11, 16)}`}`
    : closes !== '' && html`Apply by ${byWhen(closes)}`;

// ---- for people who work ----

/** Shifts and jobs that somebody can apply for. */
export async function v329Jobs(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v329Jobs'))) return;
  // Started before the offers are awaited, so both requests run side by side. The catch turns a
  // failure into an empty list: the offers still appear, only without marks.
  const applied = api<MyApplication[]>('GET', 'me/work/jobs').catch(() => []);
  const jobs = await openTool<OpenJob[]>('Shifts & jobs', 'work/jobs', offers);
  if (!jobs) return;
  const own = await applied;
  // The offers are already drawn as if nothing had been applied for; here the cards with an
  // application are replaced.
  for (const mine of own) {
    // The job is taken from the offers, because the one in the application may be a bare number
    // without the fields that a card needs.
    const job = jobs.find(({ id }) => id === mine.job.id);
    if (job) redraw($(`jo-${job.id}`), offer(job, mine));
  }
  // What is settled is no longer offered to anybody, and still ahead for who was picked.
  const ahead = own.flatMap(mine =>
    mine.status === 'picked' && 'title' in mine.job && mine.job.status !== 'done' && !$(`jo-${mine.job.id}`)
      ? offer(mine.job, mine)
      : [],
  );
  // Cards already on the page are left out of this list, since they carry the same "jo-" id. The
  // test for a title drops applications that hold only a job's number.
  if (ahead.length) draw($('joMine'), html`<h2>Your shifts and jobs</h2>${ahead}`);
}

/**
 * The empty joMine is the place that v329Jobs fills later. The arrow around offer matters: map
 * would otherwise pass its index as the application, and index 1 would count as having applied.
 */
const offers = (jobs: OpenJob[]): Html =>
  html`<div id="joMine"></div><h2>Shifts and jobs in Zandrel</h2><p class="mut">From hotels, restaurants and businesses on Marhalo Zandrel. You apply with your checked work profile.</p>${
    !SV.user?.worker && html`<button class="btn wide" ${tap('v328Work')}>My work profile</button>`
  }${jobs.length ? jobs.map(job => offer(job)) : empty(html`No open shifts or jobs right now.`, false)}`;

/**
 * One card in two states: with an application it shows where that stands, without one it has the
 * note and the button. v329Jobs finds the card by "jo-" and jbApply finds the note by "jb-", so
 * these ids must stay in step with them.
 */
const offer = (job: OpenJob, mine?: MyApplication): Html =>
  html`<article id="jo-${job.id}" class="x-box"><p class="mut">${dotted(kindOf(job), job.business.name, job.area)}</p><h3>${job.title}</h3><p>${dotted(
    pay(job),
    when(job),
    html`${job.people} needed`,
  )}</p>${job.description && html`<p>${job.description}</p>`}${
    mine
      ? html`<p><b class="good">${dotted(html`You applied`, mine.status !== 'applied' && serverText(mine.status))}</b></p>${
          mine.status === 'picked' &&
          html`<div class="x-stack">${
            mine.phone && callButton(`+${mine.phone}`, html`Call ${job.business.name}`, 'gold wide')
          }<button class="btn wide" ${tap('jbCannot', job.id, self)}>I can’t come</button></div>`
        }`
      : html`<label class="field"><input id="jb-${job.id}" maxlength="400" aria-label="A short note (optional)" placeholder="A short note (optional)"></label><button class="btn gold wide" ${tap(
          'jbApply',
          job.id,
          self,
        )}>Apply</button>`
  }</article>`;

export async function jbApply(id: number, button: HTMLButtonElement): Promise<void> {
  // The field is drawn together with the Apply button, so it exists whenever this runs from a tap.
  const note = $<HTMLInputElement>(`jb-${id}`)!.value.trim();
  const done = await sendOnce(button, () => oneTap(`work/jobs/${id}/apply`, { note }));
  if (!done) return;
  toast(html`Applied — the business sees your profile`);
  // Whoever has left the list in the meantime is not pulled back to it: the button is then no
  // longer in the page.
  if (button.isConnected) await v329Jobs();
}

/** Who was picked does not come after all. */
export async function jbCannot(id: number, button: HTMLButtonElement): Promise<void> {
  // No message follows; the reloaded list is the answer.
  const done = await sendOnce(button, () => api('POST', `work/jobs/${id}/cannot`, {}));
  if (done && button.isConnected) await v329Jobs();
}

// ---- for businesses ----

/** The business for which the board is open. */
const JB = { as: '' };

/**
 * Reads JB.as at every call: path() asks for "provider/work-jobs" and path("/12") for
 * "provider/work-jobs/12", each for the business of the moment.
 */
const path = (more = ''): string => ofBusiness(JB.as, `provider/work-jobs${more}`);

export async function qzwJobs(as = workedOn()): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwJobs', as))) return;
  // Must come before path() below, which would otherwise ask for the business of the board opened
  // earlier.
  JB.as = as;
  const catalog = api<WorkCatalog>('GET', 'work/catalog').catch(() => undefined);
  await openTool<OwnJob[]>(toolOf('Shifts & jobs — post', as), path(), board);
  // Without an answer the list of trades has "—" only.
  draw($('jbRole'), trades((await catalog)?.roles ?? []));
}

/**
 * The key is what gets sent, the translated name is only shown. The first option stands for any
 * role.
 */
const trades = (roles: WorkCatalog['roles']): Html =>
  html`<option value="">—</option>${roles.map(
    ({ key, label: name }) => html`<option value="${key}">${serverText(name)}</option>`,
  )}`;

/** The tools of a shop that stand under one name. */
export const v329Shop = (tool: 'jobs' | 'guides' | 'feed'): Promise<void> | void => {
  // The other two are called by name through the operations table, as nothing here imports them.
  if (tool === 'jobs') return qzwJobs();
  void run(tool === 'guides' ? call('qzwGuides') : call('qzwFeed'));
};

/** What is open stands first: whoever comes back wants to see who has applied. */
const board = (jobs: OwnJob[]): Html =>
  html`${jobs.filter(isOpenJob).map(own)}<h2>Post a shift or a job</h2><p class="mut">Workers with a checked Marhalo Zandrel profile apply; you see their profile and pick. People free now with that role hear about a shift at once.</p>${form()}${jobs.filter(job => !isOpenJob(job)).map(own)}`;

/**
 * The board filters by this and by its opposite, so each job stands exactly once: "done, open,
 * closed" becomes open, the form, done, closed.
 */
const isOpenJob = ({ status }: OwnJob): boolean => status === 'open';

const time = (name: string, title: Html): Html =>
  html`<label class="field">${title}<input type="datetime-local" name="${name}"></label>`;

/**
 * The names of the inputs must match FIELDS. The browser's own checks are off, so jbPost tests the
 * title and the pay itself. Roles start with "—" alone until qzwJobs fills them in.
 */
const form = (): Html =>
  html`<form class="x-box" novalidate ${on('submit', 'jbPost', self)}>${choice('kind', 'Kind', [
    ['shift', html`A shift`],
    ['job', html`A job (ongoing)`],
  ])}${field('text', 'title', 'What', { placeholder: 'e.g. 3 waiters for a wedding dinner', enter: 'next', more: html`maxlength="120"` })}<label class="field">${label('Role|work')}<select id="jbRole" name="role">${trades([])}</select></label><div class="x-two">${time('starts', html`Starts`)}${time('ends', html`Ends`)}</div><div class="x-two">${field(
    'whole',
    'people',
    'People',
    { value: '1', more: html`min="1" max="50"` },
  )}${field('price', 'pay', 'Pay (KES)')}</div>${choice(
    'pay_unit',
    'Per',
    Object.entries(UNITS),
  )}<label class="field">Details<textarea name="description" rows="3" maxlength="${LETTERS.shift}" dir="auto" placeholder="Duties, dress, food, how to get there…"></textarea></label><label class="field">Apply by (for jobs)<input type="date" name="closes"></label><button class="btn gold wide">Post it</button></form>`;

/**
 * What is posted, by the names of the inputs: a new input is not sent until it is listed here.
 */
const FIELDS = [
  'kind',
  'title',
  'role',
  'starts',
  'ends',
  'people',
  'pay',
  'pay_unit',
  'description',
  'closes',
];

export function jbPost(form: HTMLFormElement): Promise<void> | void {
  if (!typed(form, 'title')) return fieldError(form, 'title', 'Say what the work is');
  if (!typed(form, 'pay')) return fieldError(form, 'pay', 'Type the pay in whole shillings');
  // Kept now, because another board may have been opened by the time the answer comes.
  const { as } = JB;
  return sendForm(form, 'starts', async () => {
    const job = Object.fromEntries(FIELDS.map(name => [name, typed(form, name)]));
    // The inputs give "YYYY-MM-DDT18:00", while a WorkJob holds a space in place of the T. An
    // empty time stays empty.
    const times = { starts: job.starts!.replace('T', ' '), ends: job.ends!.replace('T', ' ') };
    if (!(await oneTap(path(), { ...job, ...times }))) return;
    toast(html`Posted`);
    if (form.isConnected) await qzwJobs(as);
  });
}

/**
 * The 0 for closing fills the place of an application, which jbAct does not read in that case.
 */
const own = (job: OwnJob): Html =>
  html`<article class="x-box jb-o"><h3>${job.title} ${STATES[job.status]()}</h3><p>${dotted(kindOf(job), pay(job), when(job))}</p><p class="mut">${job.picked}/${job.people} picked · ${job.applied} applied</p>${job.apps.map(
    app => applicant(job, app),
  )}${job.status === 'open' && html`<button class="btn wide" ${tap('jbAct', job.id, 'close', 0, self)}>Close it</button>`}</article>`;

/**
 * Two states meet here: status is that of the application, stands that of the job. Cancelling
 * somebody picked sends the same "decline" as No, and is offered until the job is done.
 */
const applicant = ({ id: job, status: stands }: OwnJob, { id, person, note, status }: JobApplication): Html =>
  html`<div class="jb-a">${face(person)}<div><b>${person.name}</b><p class="mut">${dotted(
    ...person.badges.map(({ l }) => html`✓ ${serverText(l)}`),
    person.stars && starText(person.stars.avg),
  )}</p>${note && html`<p>${note}</p>`}</div>${
    status === 'applied'
      ? html`<p class="x-buttons"><button class="btn" ${tap('jbAct', job, 'pick', id, self)}>Pick</button><button class="btn" ${tap(
          'jbAct',
          job,
          'decline',
          id,
          self,
        )}>No</button></p>`
      : html`<span class="mut">${serverText(status)}</span>${
          status === 'picked' &&
          stands !== 'done' &&
          html`<button class="btn" ${tap('jbAct', job, 'decline', id, self)}>Cancel</button>`
        }`
  }</div>`;

export async function jbAct(
  job: number,
  act: 'pick' | 'decline' | 'close',
  application: number,
  button: HTMLButtonElement,
): Promise<void> {
  // Nothing is sent until the tap is confirmed, since picking and declining reach the applicant.
  if (!sure(button, act === 'close' ? 'Tap again to close it' : 'Tap again: they will be told')) return;
  const { as } = JB;
  // Picking application 7 sends { pick: 7 }, declining it { decline: 7 }; closing changes the job
  // itself.
  const body = act === 'close' ? { status: 'closed' } : { [act]: application };
  const done = await sendOnce(button, () => api('POST', path(`/${job}`), body));
  if (done && button.isConnected) await qzwJobs(as);
}
