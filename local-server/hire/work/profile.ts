/*
 * Answers the requests by which a signed-in person reads and changes their own work profile. What
 * is known of them lies in three records: the worker, the page that guests open, and the work file
 * with papers, references and blocked days; recordsOf finds the first two from the file. Most
 * routes begin with ownFile, which refuses whoever has no file, while reading and saving the
 * profile can make one through begun. Where the whole profile is the answer, profileOf puts it
 * together from the three records and lets missingIn work out afresh what is still wanting.
 */
import { CHECKS } from '../../../src/hire/checks';
import type { WorkPaper, WorkProfile, WorkReference, WorkSent } from '../../../src/hire/work/profile-types';
import { townTime } from '../../../src/shell/calendar/dates';
import { staffOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { day, flag, oneOf, texts, typedWhole, whole } from '../../asking/fields';
import { daysAskedFirst } from '../../business/taken-away/taken-away';
import { worker } from '../../concerned/kind';
import { asWritten, changesOf } from '../../server/checked-anew';
import { officeAnswers, paperOut, takePaper, withPaper } from '../../server/papers';
import { bookedCall } from '../../server/video-calls';
import { nextId, type Person, type Town } from '../../store/town';
import { does, type KeptWorker, starsOf, workersOf } from '../records';
import type { KeptWorkPage } from '../work-pages';
import { ROLES, WORK_AREAS, WORK_PAPERS, WORK_ROLES } from './catalog';
import { CHECK_OF, fileOf, freeUntil, recordsOf, tellAtWork, type WorkFile } from './files';
import { save } from './save';

/** Somebody who works for others writes their own profile, sends it for checking, and says when they are free. */

const HOUR = 3_600_000;

export const profileRoutes: Routes = {
  'GET me/work': (ask): WorkProfile | undefined => {
    const person = signedIn(ask);
    // Whom the office has registered finds what guests read of them.
    const file = fileOf(ask.town, person) ?? (registered(ask.town, person) && begun(ask.town, person));
    // Somebody with neither a file nor a record of the office gets no profile, and none is made
    // for them. For a registered person the first reading already stores a file.
    return file && profileOf(ask.town, file);
  },
  'POST me/work': ask => {
    const file = fileOf(ask.town, signedIn(ask)) ?? begun(ask.town, signedIn(ask));
    save(ask, file);
    return profileOf(ask.town, file);
  },
  'POST me/work/docs': async ask => {
    const file = ownFile(ask);
    const paper = await takePaper(ask, oneOf(ask.body, 'kind', Object.keys(WORK_PAPERS)));
    file.docs = withPaper(file.docs, paper);
    return profileOf(ask.town, file);
  },
  'DELETE me/work/docs/:id': ask => {
    const file = ownFile(ask);
    const id = Number(ask.params.id);
    if (file.docs.some(one => one.id === id && one.status === 'ok'))
      refuse(409, 'This paper is checked already');
    // Taking back a paper that renews an earlier one puts the earlier one in its place; a paper
    // that renews nothing drops out. An id that matches none leaves the list as it was.
    file.docs = file.docs.flatMap(one => (one.id === id ? (one.renews ?? []) : one));
    return profileOf(ask.town, file);
  },
  'POST me/work/submit': (ask): WorkSent => {
    const { town } = ask;
    const file = ownFile(ask);
    const { worker } = recordsOf(town, file);
    const missing = missingIn(town, file);
    if (missing.length) return { ok: false, missing };
    // Only a draft moves on to waiting. Sending again in another status changes nothing and tells
    // the staff nothing, but is still answered with ok.
    if (worker.status === 'draft') {
      Object.assign(worker, { status: 'waiting', sent: Date.now() });
      file.due = officeAnswers(town);
      for (const { id } of staffOf(town))
        tellAtWork(town, id, 'A work profile to check', worker.name, '?go=office');
    }
    return { ok: true, profile: profileOf(town, file) };
  },
  'POST me/work/now': (ask): { until: string | null } => {
    const file = ownFile(ask);
    // The value is made text first, so 3 and '3' both pass, and a field left out becomes
    // 'undefined', which is not in the list. Three hours end 10,800,000 ms from now.
    const hours = Number(oneOf({ hours: String(ask.body.hours) }, 'hours', ['0', '3', '6', '12']));
    // Zero ends the free time and is allowed in whatever status; starting it needs a live profile.
    if (hours && recordsOf(ask.town, file).worker.status !== 'live')
      refuse(409, 'People find you once the team has checked your profile');
    freeUntil(ask.town, file, hours ? Date.now() + hours * HOUR : undefined);
    return { until: file.free_until ? townTime(file.free_until) : null };
  },
  'POST me/work/prefs': ask => {
    const { body, town } = ask;
    const file = ownFile(ask);
    // Only the number 1 switches these two on: true or '1' counts as no. What was not sent stays
    // as it is.
    if ('callout' in body) file.callout = body.callout === 1;
    if ('women_only' in body) wantsToShow(town, file, body.women_only === 1);
    // An emptied field counts as 0, which means no extra for the evening, and is not refused as a
    // wrong number.
    if ('evening_pct' in body)
      file.evening_pct = typedWhole({ evening_pct: body.evening_pct || 0 }, 'evening_pct', 0, 200);
    return { callout: file.callout, ...asWoman(town, file), evening_pct: file.evening_pct };
  },
  'POST me/work/days': (ask): Pick<WorkProfile, 'blocked'> => {
    const file = ownFile(ask);
    const days =
      'day' in ask.body
        ? changed(file.blocked, day(ask.body, 'day'), flag(ask.body, 'off'))
        : texts(ask.body, 'blocked', 400).map(blocked => day({ blocked }, 'blocked'));
    // Doubles and empty entries go, and the rest is sorted. With 2030-05-01 stored and 05-02,
    // 05-01, 05-02 sent, both days are kept in order, and daysAskedFirst gets just 05-02. It is
    // called before the new list is stored, while file.blocked still tells which days are new.
    const blocked = [...new Set(days)].filter(Boolean).sort();
    daysAskedFirst(
      ask,
      worker(file.worker),
      blocked.filter(one => !file.blocked.includes(one)),
    );
    file.blocked = blocked;
    return { blocked: file.blocked };
  },
  'POST me/work/crew': (ask): Pick<WorkProfile, 'crew'> => {
    const { town, body } = ask;
    const { page } = recordsOf(town, ownFile(ask));
    const ids =
      'id' in body
        ? changed(page.crew, whole(body, 'id', 1, Number.MAX_SAFE_INTEGER), flag(body, 'joins'))
        : Array.isArray(body.crew)
          ? body.crew.map(Number)
          : refuse(400, 'Send the whole crew');
    // The ids are filtered through found, so unknown people, doubles and the person's own page
    // drop out without a refusal. Somebody whose profile is not live at this moment drops out of
    // the stored crew too. The order is that of the workers, not the one sent.
    page.crew = found(town, page.id)
      .map(({ id }) => id)
      .filter(id => ids.includes(id));
    return { crew: crewOf(town, page) };
  },
  'GET work/find': (ask): WorkProfile['crew'] => {
    const { town, query } = ask;
    const own = fileOf(town, signedIn(ask));
    const wanted = (query.q ?? '').trim().toLowerCase();
    const except = own && recordsOf(town, own).page.id;
    // One letter would match too many, so the search begins at two and gives eight names at most.
    // Without an own file, except is undefined and nobody is left out.
    return wanted.length < 2
      ? []
      : found(town, except)
          .filter(({ name }) => name.toLowerCase().includes(wanted))
          .slice(0, 8);
  },
  'POST me/work/video-check': (ask): { slot: string } => {
    const file = ownFile(ask);
    const call = { ...bookedCall(ask.body), status: 'booked', note: '', due: officeAnswers(ask.town) };
    // A new booking takes the place of one that is still booked, so there is one open call at a
    // time. Calls with another status stay behind it in the list.
    file.calls = [call, ...file.calls.filter(({ status }) => status !== 'booked')];
    return { slot: call.slot };
  },
};

/** A list with one more or one less; what another phone has changed meanwhile stays. */
const changed = <T>(list: readonly T[], one: T, there: boolean): T[] => [
  ...list.filter(other => other !== one),
  ...(there ? [one] : []),
];

/**
 * The refusal ends the request, so callers can go on with a file that surely exists.
 */
export const ownFile = (ask: Ask): WorkFile =>
  fileOf(ask.town, signedIn(ask)) ?? refuse(409, 'Make your work profile first');

/** People with a profile that guests can open. */
const found = (town: Town, except?: number): WorkProfile['crew'] =>
  workersOf(town)
    .filter(({ status, person_id }) => status === 'live' && person_id !== null && person_id !== except)
    .map(({ name, person_id }) => ({ id: person_id!, name }));

/**
 * Names are looked up at each reading, and whoever is not live now is not shown, though their id
 * stays in the page's crew until it is next changed.
 */
const crewOf = (town: Town, { crew }: KeptWorkPage): WorkProfile['crew'] =>
  found(town).filter(({ id }) => crew.includes(id));

// ---- beginning ----

const registered = (town: Town, { id }: Person): KeptWorker | undefined =>
  workersOf(town).find(({ account, status }) => account === id && status !== 'removed');

/** Whom the office has registered already goes on with what it knows. */
export function begun(town: Town, person: Person): WorkFile {
  // Does not look whether a file is there already: callers must have asked fileOf first, or the
  // person gets a second one. A removed worker record does not count as known, so such a person
  // starts with a new one.
  const known = registered(town, person);
  const worker = known ?? newWorker(town, person);
  if (!known) town.hire_workers = [...workersOf(town), worker];
  // The worker's person_id and the id of the page are the same number, and that is the link
  // between the two. A worker who has the number already keeps their page as it is. A new page
  // takes over the trades and the area of the office's record, the area only if it is in
  // WORK_AREAS.
  if (worker.person_id === null) {
    worker.person_id = nextId(town);
    const page: KeptWorkPage = {
      id: worker.person_id,
      roles: known ? Object.keys(ROLES).filter(role => does(known, role)) : [],
      headline: '',
      areas: WORK_AREAS.filter(area => area === known?.area),
      rates: {},
      avail: {},
      skills: {},
      trainings: [],
      crew: [],
    };
    town.work_pages = [...(town.work_pages ?? []), page];
  }
  const file: WorkFile = {
    person: person.id,
    worker: worker.id,
    docs: [],
    refs: [],
    callout: false,
    evening_pct: 0,
    blocked: [],
    calls: [],
    earned: [],
  };
  town.work_files = [...(town.work_files ?? []), file];
  return file;
}

/**
 * The account ties the record to the person, so registered finds it later. With person_id null,
 * begun goes on to make the page, and the status draft is what submit waits for.
 */
const newWorker = (town: Town, { id, name, phone }: Person): KeptWorker => ({
  id: nextId(town),
  account: id,
  name,
  phone,
  whatsapp: phone,
  photo: null,
  person_id: null,
  service: '',
  also: [],
  hq_no: '',
  bio: '',
  years: null,
  languages: '',
  area: '',
  jobs: 0,
  checks: [],
  available_now: false,
  women_only: false,
  demo: false,
  status: 'draft',
  reviews: [],
  gallery: [],
  videos: [],
});

// ---- how it stands ----

/** Whoever says that she is a woman is found so once the team has seen it, like an ID. */
function wantsToShow(town: Town, file: WorkFile, wanted: boolean): void {
  const { worker } = recordsOf(town, file);
  // A no takes the mark away at once, but a yes cannot set it: it leaves a request with a due time
  // in the file. Whoever has the mark already and says yes again keeps it without a new request.
  worker.women_only &&= wanted;
  file.woman = wanted && !worker.women_only ? { due: officeAnswers(town) } : undefined;
}

function asWoman(town: Town, file: WorkFile): Pick<WorkProfile, 'women_only' | 'woman_waits'> {
  // She sees her own answer as yes while it still waits; woman_waits tells this from a yes that is
  // confirmed.
  const woman_waits = file.woman !== undefined;
  return { women_only: woman_waits || recordsOf(town, file).worker.women_only, woman_waits };
}

/**
 * Needs both name and phone; a missing relation does not matter. Rows left half empty may be
 * saved, but do not count towards the two references.
 */
const given = ({ name, phone }: WorkReference): boolean => name !== '' && phone !== '';

function missingIn(town: Town, file: WorkFile): WorkProfile['missing'] {
  const { worker, page } = recordsOf(town, file);
  // Trades that still wait for a check count as chosen, so their questions and papers are asked
  // for before the profile is sent.
  const chosen = [...page.roles, ...(file.unchecked ?? [])];
  const roles = WORK_ROLES.filter(({ key }) => chosen.includes(key));
  // An empty text or an empty list counts as no answer, the same as a field that was never filled
  // in.
  const unanswered = roles.flatMap(({ key, label, fields }) =>
    fields
      .filter(({ k, req }) => req && !(page.skills[key]?.[k] as string | undefined)?.length)
      .map(({ k }): [number, string, boolean] => [3, `${label} · ${k}`, false]),
  );
  // The front of the ID is needed whatever the trade. Two trades may need the same paper, and the
  // Set below asks for it once.
  const needed = ['id_front', ...roles.flatMap(({ needs }) => needs)];
  // A paper is there if the worker has the check that belongs to it, or if one of that kind is ok
  // or waiting. A rejected one is asked for again. The status comes from paperOut, not straight
  // from the stored paper.
  const papers = [...new Set(needed)].map((kind): [number, string, boolean] => [
    6,
    WORK_PAPERS[kind]!,
    worker.checks.includes(CHECK_OF[kind]!) ||
      file.docs.some(doc => doc.kind === kind && ['ok', 'waiting'].includes(paperOut(doc).status)),
  ]);
  // The number is the step in which the thing is filled in, and the last value says whether it is
  // there. Of the rates one is enough: with no hourly rate but 2000 a day, the ?? goes on to the
  // day and finds it.
  const all: [step: number, what: string, there: boolean][] = [
    [1, 'What you do', chosen.length > 0],
    [2, 'Your name', worker.name !== ''],
    [2, 'Your phone number', worker.phone !== ''],
    [2, 'A photo of your face', worker.photo !== null],
    [2, 'A few words about you', worker.bio !== ''],
    ...unanswered,
    [
      4,
      'At least one rate',
      Boolean(page.rates.hour ?? page.rates.day ?? page.rates.month ?? page.rates.job),
    ],
    ...papers,
    [6, 'Two references', file.refs.filter(given).length >= 2],
  ];
  return all.filter(([, , there]) => !there).map(([step, l]) => ({ l, step }));
}

function profileOf(town: Town, file: WorkFile): WorkProfile {
  const { worker, page } = recordsOf(town, file);
  // These fields are read through asWritten and not straight off the worker, the counterpart of
  // write, by which save stores them.
  const { name, phone, photo, bio, years, languages, gallery, videos, status, checks } = asWritten(worker);
  const { roles, headline, areas, rates, avail, skills } = page;
  const { unchecked = [] } = file;
  const papers = file.docs.map((doc): WorkPaper => {
    return { ...paperOut(doc), id: doc.id, kind: doc.kind, label: WORK_PAPERS[doc.kind] ?? doc.kind };
  });
  // Some values change shape on the way out: languages are one text joined by commas, and
  // filter(Boolean) keeps an empty text from becoming one empty language. A removed worker is
  // shown as paused, and papers_note is the note of the first rejected paper.
  return {
    id: page.id,
    name,
    phone,
    photo,
    bio,
    years,
    roles: [...roles, ...unchecked],
    unchecked,
    changes: changesOf(worker),
    headline,
    areas,
    rates,
    avail,
    skills,
    langs: languages.split(', ').filter(Boolean),
    photos: gallery,
    video: videos[0] ?? null,
    badges: checks.map(check => ({ l: CHECKS[check] })),
    docs: papers,
    refs: file.refs,
    missing: missingIn(town, file),
    status: status === 'removed' ? 'paused' : status,
    papers_note: papers.find(({ status }) => status === 'rejected')?.note ?? '',
    available_now: worker.available_now,
    ...asWoman(town, file),
    available_until: file.free_until ? townTime(file.free_until) : '',
    callout: file.callout,
    evening_pct: file.evening_pct,
    blocked: file.blocked,
    stars: starsOf(town, worker),
    crew: crewOf(town, page),
    video_checks: file.calls.map(({ slot, status, room, note }) => ({ slot, status, room, note })),
  };
}
