import type { HireCheck } from '../../../src/hire/types';
import type { VideoCheck, WorkReference } from '../../../src/hire/work/profile-types';
import type { EarningsEntry } from '../../../src/hire/work/shift-types';
import { playing } from '../../market/paying/playing';
import { noteTo } from '../../me/notes/notes';
import { isChecked, type KeptPaper, type PaperOwner, paperTimes, ranOut } from '../../server/papers';
import { type Happening, waits } from '../../store/happenings';
import type { Personal } from '../../store/personal';
import type { Person, Town } from '../../store/town';
import { type KeptWorker, workersOf, workerWith } from '../records';
import { type KeptWorkPage, workPageWith } from '../work-pages';
import { ROLES, servicesFor, WORK_PAPERS, WORK_ROLES } from './catalog';

declare module '../../store/town' {
  interface Town {
    work_files?: WorkFile[];
  }
}

/** What only somebody themselves and the team know of their work; the rest stands on their public page. */
export interface WorkFile {
  person: number;
  /** The office's record of the same person. */
  worker: number;
  docs: KeptPaper[];
  refs: WorkReference[];
  /** When the office calls the references. */
  due?: number;
  /** Free now until then. */
  free_until?: number;
  callout: boolean;
  evening_pct: number;
  blocked: string[];
  calls: KeptCall[];
  /** Work that they have added themselves. */
  earned: (EarningsEntry & { id: number })[];
  /** Trades whose papers are not checked yet: guests do not read of them. */
  unchecked?: string[];
  /** She wants to be found as a woman; until the team has looked at it, and when the practice office does. */
  woman?: { due?: number };
}

interface KeptCall extends VideoCheck {
  due?: number;
}

/** A town that was kept by an older version has sample files without their people. */
export const filesOf = (town: Town): WorkFile[] =>
  (town.work_files ?? []).filter(({ worker }) =>
    workPageWith(town, workerWith(town, worker)?.person_id ?? null),
  );

export const fileOf = (town: Town, { id }: Pick<Person, 'id'>): WorkFile | undefined =>
  filesOf(town).find(({ person }) => person === id);

/** The same person as the office, the guests and they themselves see them. */
export function recordsOf(town: Town, file: WorkFile): { worker: KeptWorker; page: KeptWorkPage } {
  const worker = workerWith(town, file.worker)!;
  return { worker, page: workPageWith(town, worker.person_id)! };
}

const LINK = '?go=work';

export const tellAtWork = (town: Town, id: number, title: string, body: string, link = LINK): void =>
  noteTo(town, { id }, { grp: 'business', title, body, link });

// ---- what the team has checked ----

/** What a checked paper says about somebody. */
export const CHECK_OF: Record<string, HireCheck> = {
  id_front: 'id',
  good_conduct: 'good_conduct',
  first_aid: 'first_aid',
  licence: 'licence',
  food: 'certificate',
  certificate: 'certificate',
};

const needsOf = (role: string): readonly string[] => WORK_ROLES.find(({ key }) => key === role)?.needs ?? [];

/** What somebody does. Of a trade that needs papers guests read once they are checked; before the first check nobody reads any of it. */
export function takeTrades(town: Town, file: WorkFile, chosen: readonly string[]): void {
  const { worker, page } = recordsOf(town, file);
  const isChecked = (role: string): boolean =>
    worker.status === 'draft' ||
    page.roles.includes(role) ||
    needsOf(role).every(kind => worker.checks.includes(CHECK_OF[kind]!));
  page.roles = chosen.filter(isChecked);
  file.unchecked = chosen.filter(role => !page.roles.includes(role));
  const [service = '', ...also] = servicesFor(page.roles);
  Object.assign(worker, { service, also });
}

/** Trades whose papers have run out: guests find nobody for them without those. */
function tradesEnded(town: Town): void {
  for (const file of filesOf(town)) {
    const { worker, page } = recordsOf(town, file);
    // Nobody finds them yet.
    if (worker.status === 'draft') continue;
    const ended = page.roles.filter(role =>
      needsOf(role).some(kind => !worker.checks.includes(CHECK_OF[kind]!) && ranOut(file.docs, kind)),
    );
    if (!ended.length) continue;
    const chosen = [...page.roles, ...(file.unchecked ?? [])];
    page.roles = page.roles.filter(role => !ended.includes(role));
    takeTrades(town, file, chosen);
    for (const role of ended)
      tellAtWork(
        town,
        file.person,
        'People find you for this again once you have renewed your paper',
        ROLES[role]!,
      );
  }
}

/** Trades whose papers are there by now. */
function tradesChecked(town: Town): void {
  for (const file of filesOf(town)) {
    const { unchecked = [] } = file;
    if (!unchecked.length) continue;
    takeTrades(town, file, [...recordsOf(town, file).page.roles, ...unchecked]);
    for (const role of unchecked.filter(one => !file.unchecked!.includes(one)))
      tellAtWork(town, file.person, 'People can find you for this now', ROLES[role]!);
  }
}

/** The team has looked whether she is a woman. */
function womanSeen(town: Town, file: WorkFile): void {
  delete file.woman;
  const good = playing(town).office !== 'refuses';
  recordsOf(town, file).worker.women_only = good;
  tellAtWork(
    town,
    file.person,
    good ? 'You show when someone asks for women only' : 'We could not see from your ID that you are a woman',
    '',
  );
}

// ---- what happens by itself ----

function mark({ checks }: KeptWorker, check: HireCheck, on = true): void {
  if (on && !checks.includes(check)) checks.push(check);
  if (!on && checks.includes(check)) checks.splice(checks.indexOf(check), 1);
}

/** A badge lasts as long as one of the papers that give it; a video call counts like the ID. */
function badges(town: Town): void {
  for (const file of filesOf(town)) {
    const { worker } = recordsOf(town, file);
    const seen = file.calls.some(({ status }) => status === 'passed');
    for (const check of new Set(file.docs.map(({ kind }) => CHECK_OF[kind]!))) {
      const papers = file.docs.filter(({ kind }) => CHECK_OF[kind] === check);
      mark(worker, check, papers.some(isChecked) || (check === 'id' && seen));
    }
  }
}

const owners = (town: Town): PaperOwner[] =>
  filesOf(town).map(({ person, docs }) => ({
    papers: docs,
    nameOf: ({ kind }) => WORK_PAPERS[kind] ?? kind,
    tell: (title, body) => tellAtWork(town, person, title, body),
  }));

function called(town: Town, file: WorkFile): void {
  delete file.due;
  const good = playing(town).office !== 'refuses';
  if (good) mark(recordsOf(town, file).worker, 'references');
  tellAtWork(
    town,
    file.person,
    good ? 'We have called your references' : 'We could not reach your references',
    good ? '' : 'Look whether the numbers are right',
  );
}

function met(town: Town, call: KeptCall): void {
  delete call.due;
  const good = playing(town).office !== 'refuses';
  Object.assign(call, { status: good ? 'passed' : 'missed', note: good ? '' : 'Nobody joined the call' });
  const file = filesOf(town).find(({ calls }) => calls.includes(call))!;
  if (good) mark(recordsOf(town, file).worker, 'id');
}

const callsOf = (town: Town): KeptCall[] => filesOf(town).flatMap(({ calls }) => calls);

export function freeUntil(town: Town, file: WorkFile, until?: number): void {
  file.free_until = until;
  recordsOf(town, file).worker.available_now = until !== undefined;
}

export const workTimes: Happening[] = [
  paperTimes(owners),
  waits(filesOf, ({ due }) => due, called),
  waits(
    filesOf,
    ({ free_until }) => free_until,
    (town, file) => freeUntil(town, file),
  ),
  waits(filesOf, ({ woman }) => woman?.due, womanSeen),
  waits(callsOf, ({ due }) => due, met),
  { tend: badges },
  { tend: tradesEnded },
  { tend: tradesChecked },
];

/** With the account go the file, the page and the office's record. */
export const ownWork: Personal = {
  tells(town, person) {
    const file = fileOf(town, { id: person });
    if (!file) return {};
    const docs = file.docs.map(({ file: _, renews: __, ...paper }) => paper);
    return { work: { ...file, docs, ...recordsOf(town, file) } };
  },
  forgets(town, person) {
    const file = fileOf(town, { id: person });
    if (!file) return;
    const { worker, page } = recordsOf(town, file);
    town.hire_workers = workersOf(town).filter(one => one !== worker);
    town.work_pages = town.work_pages?.filter(one => one !== page);
    town.work_files = filesOf(town).filter(one => one !== file);
  },
};
