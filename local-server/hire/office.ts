/*
 * Lets the team match requests, keep the register of workers and decide about profiles, lets an
 * admin set prices, and takes the guest's review. A request moves along the table `STEPS`, which
 * says from which status each move may start and which function carries it out. The handlers check
 * first and write to the stored objects afterwards, because these are the town's own records and a
 * refusal halfway would leave them half changed. What the office types about a person goes through
 * `personIn`, for new and known people alike.
 */
import { isCheck } from '../../src/hire/checks';
import type { OfficeHire } from '../../src/hire/office/state';
import type { HireStatus, OfficeHireRequest, OfficeWorker } from '../../src/hire/types';
import { townDay } from '../../src/shell/calendar/dates';
import { phoneNumber } from '../../src/shell/text/phone';
import { nameIn } from '../accounts/names';
import { admin, allowed, team } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { flag, oneOf, records, text, texts, whole } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { stops } from '../business/owner/promised';
import { NEEDS_CONDUCT } from '../business/papers/conduct';
import { teamAsksFirst } from '../business/taken-away/team-asks';
import { tookOf } from '../concerned/took-place/proof';
import { isUnsettled } from '../concerned/took-place/words';
import { ownUpload } from '../media/uploads';
import { CHANGE_SAID, decideAnew } from '../server/checked-anew';
import { notOwnWord } from '../staff/own-word';
import { nextId, type Town } from '../store/town';
import {
  behindWorker,
  does,
  hiresOf,
  hireWith,
  isOffered,
  isOwnHire,
  type KeptHire,
  type KeptWorker,
  OWN_HIRE,
  officeWorker,
  servicesOf,
  serviceWith,
  workerStill,
  workersOf,
  workerWith,
} from './records';
import { done } from './requests';
import {
  confirm,
  guestOf,
  isLetDown,
  mustBeFree,
  serviceName,
  takenBack,
  taskOf,
  tellWorker,
} from './states';
import { tellAtWork } from './work/files';

/**
 * One flat list of rates, each with the id of its service. Reading the office page marks this list
 * and `PUT team/rates` compares it again, so both must build it here.
 */
const cardOf = (town: Town): Pick<OfficeHire, 'rates'> => ({
  rates: servicesOf(town).flatMap(({ id: service, rates }) => rates.map(rate => ({ service, ...rate }))),
});

/** What the office does with its register: it matches requests, registers people and sets the rates. */
export const hireOfficeRoutes: Routes = {
  'GET team/hire': (ask): OfficeHire => {
    allowed(ask, team);
    const { town } = ask;
    return {
      services: servicesOf(town).map(service => ({
        ...service,
        people: workersOf(town).filter(worker => worker.status === 'live' && does(worker, service.id)).length,
      })),
      hires: hiresOf(town)
        .toSorted((a, b) => Number(isOver(a)) - Number(isOver(b)) || b.made - a.made)
        .map(hire => officeHire(town, hire)),
      workers: workersOf(town)
        .filter(({ status }) => status !== 'draft')
        .map(worker => officeWorker(town, worker)),
      ...marked(cardOf(town)),
    };
  },
  'PATCH team/hire/:code': ask => {
    allowed(ask, team);
    const { town, body } = ask;
    const hire = hireWith(town, ask.params.code);
    // The statuses that can be asked for are the keys of `STEPS`; a request cannot be put back to
    // new.
    const status = oneOf(body, 'status', Object.keys(STEPS) as (keyof typeof STEPS)[]);
    const [from, work]: Step = STEPS[status];
    if (!from.includes(hire.status)) refuse(409, 'Somebody has changed this request already');
    // A missing id, 0 or something that is no number becomes null, meaning nobody was chosen.
    const chosen = Number(body.worker_id) || null;
    const worker = workerWith(town, chosen);
    // For a confirmed request this check is skipped: its person may have been paused since, and it
    // must still be possible to finish or cancel it.
    if (
      chosen &&
      hire.status !== 'confirmed' &&
      !(worker && isOffered(worker, false) && does(worker, hire.service))
    )
      refuse(409, 'This person is not offered for it any more');
    if (status === 'confirmed' && !chosen) refuse(400, 'Pick a person first');
    if (status === 'confirmed' && worker && isOwnHire(town, hire, worker)) refuse(409, OWN_HIRE);
    // Checked on a copy with the chosen person, so the stored request keeps its old worker if they
    // turn out to be busy.
    if (status === 'confirmed') mustBeFree(town, { ...hire, worker: chosen });
    // Who was confirmed stays who they are.
    if (hire.status !== 'confirmed') hire.worker = chosen ?? hire.worker;
    // The worker has to be set by now, since the step below is given nothing but the town and the
    // request.
    Object.assign(hire, { by_hand: true, due: undefined });
    work(town, hire);
  },
  'PUT team/rates': ask => {
    allowed(ask, admin);
    // Refuses a card that was opened before somebody else changed it.
    stillAs(ask.body, cardOf(ask.town));
    const rates = records(ask.body, 'rates', 1000);
    const card = servicesOf(ask.town).flatMap(service =>
      service.rates.map(rate => ({ service: service.id, rate })),
    );
    // Prices are matched by position, so the length and then each service and task must agree, or
    // a price would land on another job.
    if (rates.length !== card.length) refuse(409, 'The rate card has changed — open it again');
    // Reads the whole list before the first price is written: if the tenth is out of range, the
    // nine before it are not changed either.
    const prices = card.map(({ service, rate }, at) => {
      const sent = rates[at]!;
      if (sent.service !== service || sent.task !== rate.task)
        refuse(409, 'The rate card has changed — open it again');
      return whole(sent, 'price', 0, 10_000_000);
    });
    for (const [at, { rate }] of card.entries()) rate.price = prices[at]!;
  },
  'POST team/workers': (ask): OfficeWorker => {
    allowed(ask, team);
    // A person entered by the office is live at once, without waiting for approval, so `personIn`
    // has to check the certificate before they are stored.
    const worker: KeptWorker = {
      id: nextId(ask.town),
      person_id: null,
      jobs: 0,
      status: 'live',
      available_now: false,
      women_only: false,
      demo: false,
      reviews: [],
      gallery: [],
      videos: [],
      ...personIn(ask),
    };
    ask.town.hire_workers = [...workersOf(ask.town), worker];
    return officeWorker(ask.town, worker);
  },
  'PATCH team/workers/:id': (ask): OfficeWorker => {
    allowed(ask, team);
    const worker = registered(ask, Number(ask.params.id));
    workerStill(ask, worker);
    const status = oneOf(ask.body, 'status', ['waiting', 'live', 'paused', 'removed']);
    // Approval means going from waiting to live. Coming back from a pause is not new and sends no
    // note.
    const isNew = worker.status === 'waiting' && status === 'live';
    // When details are sent along, `personIn` makes this check on the new ones; here it is made on
    // what is stored.
    if (isNew && !('name' in ask.body)) mayWork(worker);
    if (isNew) notOwnWord(ask, behindWorker(worker));
    // Going back to waiting counts as stopping, just like removal; a pause does not. If no details
    // are sent, the assignment below gets `false` as a source, which `Object.assign` skips, and
    // changes just the status.
    const stopped = status === 'removed' || status === 'waiting';
    if (stopped) teamAsksFirst(ask, `worker ${worker.id}`);
    // Whoever only decides about a profile sends nothing else.
    Object.assign(worker, 'name' in ask.body && personIn(ask, worker), { status });
    // Runs after the new status is stored, while the question to the team comes before it.
    if (stopped) stops(ask.town, `worker ${worker.id}`);
    if (isNew && worker.account)
      tellAtWork(ask.town, worker.account, 'Your work profile is live', 'People can find you in Hire help');
    return officeWorker(ask.town, worker);
  },
  'POST team/workers/:id/changes': (ask): OfficeWorker => {
    allowed(ask, team);
    const worker = registered(ask, Number(ask.params.id));
    workerStill(ask, worker);
    const yes = flag(ask.body, 'yes');
    if (yes) notOwnWord(ask, behindWorker(worker));
    // Called for a yes and for a no, as both settle the change that is waiting.
    decideAnew(worker, yes);
    const said = CHANGE_SAID[yes ? 'live' : 'suspended'];
    if (worker.account) tellAtWork(ask.town, worker.account, said, worker.name);
    return officeWorker(ask.town, worker);
  },
  'POST hire/:code/review': ask => {
    const { id, name } = signedIn(ask);
    const { town, body } = ask;
    const hire = hireWith(town, ask.params.code);
    const worker = workerWith(town, hire.worker);
    // Another guest's request gets the same answer as one without a worker.
    if (hire.person !== id || !worker) return refuse(404, 'There is no such request');
    // A guest who was let down may give stars too, although the work was never done.
    if (!(hire.status === 'done' || isLetDown(hire))) refuse(409, 'You can rate when the work is done');
    if (isUnsettled(town, 'hire', hire.code))
      refuse(409, 'You can rate when it is settled whether it took place');
    // One review per request; the flag is set further down, once the stars are stored.
    if (hire.reviewed) refuse(409, 'No more stars can be given for this');
    if (isOwnHire(town, hire, worker) || isRival(town, id, worker))
      refuse(403, 'Stars come from guests, and not from those who do the same work');
    const stars = whole(body, 'stars', 1, 5);
    // Just the first word of the name is shown: 'Amina Said' becomes 'Amina', and an empty name
    // becomes 'A guest'.
    const by = name.split(' ')[0] || 'A guest';
    worker.reviews.unshift({ stars, by, at: townDay(), text: text(body, 'text'), hire: hire.code });
    hire.reviewed = true;
    tellWorker(town, hire, 'Your guest has given you stars', `${stars} ★`);
  },
};

/** Somebody who is registered for the same work. */
const isRival = (town: Town, person: number, { service }: KeptWorker): boolean =>
  workersOf(town).some(one => one.account === person && does(one, service));

/**
 * Used as a number in the sorting above: open requests count 0 and finished ones 1, so the open
 * ones come first, and within each group the newest.
 */
const isOver = ({ status }: KeptHire): boolean => status === 'done' || status === 'cancelled';

type Step = [from: HireStatus[], work: (town: Town, hire: KeptHire) => void];

/**
 * Done and cancelled do not appear as a starting point, so they are final here. Confirmed cannot
 * follow confirmed, so this route never swaps the person of a confirmed request.
 */
const STEPS = {
  confirmed: [['new', 'matched'], confirm],
  done: [['confirmed'], done],
  cancelled: [['new', 'matched', 'confirmed'], takenBack],
} satisfies Partial<Record<HireStatus, Step>>;

function officeHire(town: Town, hire: KeptHire): OfficeHireRequest {
  // The phone is stored without its plus sign, which is put back in front for the office.
  const { code, service, status, date_from, days, hours, place, people, note, phone, est_kes } = hire;
  const known = serviceWith(town, service);
  const worker = workerWith(town, hire.worker);
  return {
    code,
    service,
    status,
    date_from,
    days,
    hours,
    place,
    people,
    note,
    est_kes,
    service_name: serviceName(town, hire),
    emoji: known?.emoji ?? '🧑',
    client: { name: guestOf(town, hire)?.name ?? '', phone: `+${phone}` },
    rate: taskOf(town, hire) ?? null,
    // The office answers for those who have no account.
    took: worker && !worker.account ? tookOf(town, ['hire', hire], 'seller') : undefined,
    worker: worker
      ? { id: worker.id, name: worker.name, phone: worker.phone, whatsapp: worker.whatsapp }
      : null,
  };
}

/**
 * Finds people of whatever status, as the office also has to reach those who are waiting or
 * paused.
 */
const registered = ({ town }: Ask, id: number): KeptWorker =>
  workerWith(town, id) ?? refuse(404, 'This person is not registered');

/** Nobody looks after children without the certificate, however they came into the register. */
function mayWork({ service, also, checks }: Pick<KeptWorker, 'service' | 'also' | 'checks'>): void {
  // Looking after children as a second job counts as much as doing it as the main one.
  if ([service, ...also].includes('babysitter') && !checks.includes('good_conduct'))
    refuse(409, NEEDS_CONDUCT);
}

/**
 * The fields the office may type. Id, status, stars and media are left out, so saving the form
 * cannot overwrite them.
 */
type Told = Pick<
  KeptWorker,
  'name' | 'service' | 'also' | 'hq_no' | 'phone' | 'whatsapp' | 'years' | 'checks'
> &
  Pick<KeptWorker, 'area' | 'languages' | 'bio' | 'photo'>;

/** What the office has typed about a person. */
function personIn(ask: Ask, known?: KeptWorker): Told {
  const { town, body } = ask;
  const isService = (id: string): boolean => serviceWith(town, id) !== undefined;
  const service = text(body, 'service');
  if (!isService(service)) refuse(400, 'Choose what they do');
  // Unknown checks are dropped without a refusal, and so are unknown further jobs and a repeat of
  // the main one.
  const checks = texts(body, 'checks').filter(isCheck);
  const also = texts(body, 'also').filter(id => isService(id) && id !== service);
  mayWork({ service, also, checks });
  const phone = phoneNumber(text(body, 'phone')) || refuse(400, 'Type their phone number');
  const whatsapp = text(body, 'whatsapp');
  const picture = text(body, 'photo');
  // An empty WhatsApp field takes over the phone number, while one that cannot be read is refused.
  // Years left out are stored as null, which differs from 0. An empty or unchanged photo keeps the
  // stored one, and a new path must be an uploaded photo.
  return {
    name: nameIn(body) || refuse(400, 'Type the name'),
    service,
    checks,
    phone,
    hq_no: text(body, 'hq_no'),
    area: text(body, 'area'),
    languages: text(body, 'languages'),
    also,
    whatsapp: whatsapp ? phoneNumber(whatsapp) || refuse(400, 'This WhatsApp number is not right') : phone,
    years: body.years == null ? null : whole(body, 'years', 0, 80),
    bio: text(body, 'bio', 'worker'),
    photo: !picture || picture === known?.photo ? (known?.photo ?? null) : ownUpload(ask, picture, 'photo'),
  };
}

/** Why a sample person cannot be shown to guests yet. */
export const missing = ({ name, phone, checks }: KeptWorker): string[] => [
  ...(/sample/i.test(name) ? ['Give the person their real name first'] : []),
  ...(phone ? [] : ['Add their phone number first']),
  ...(checks.includes('id') ? [] : ['Check their ID card first']),
];
