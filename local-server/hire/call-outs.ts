import type { CallOut, CallOutSent, CallOutTaken } from '../../src/hire/work/types';
import { phoneNumber } from '../../src/shell/text/phone';
import { joined } from '../../src/shell/text/text';
import { notTooMany } from '../accounts/at-once';
import { wakes } from '../accounts/how-often';
import { may, staffOnly } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { happened } from '../concerned/tell';
import { playing } from '../market/paying/playing';
import { endCall, noteTo } from '../me/notes/notes';
import { type Happening, waits } from '../store/happenings';
import { nextId, type Person, type Town } from '../store/town';
import { keyOf, nobodyCame, STAY, type Waiting } from '../store/waiting';
import { isOffered, type KeptWorker, workerOfAccount, workersOf, workerWith } from './records';
import { ROLES, WORK_AREAS } from './work/catalog';
import { filesOf } from './work/files';
import { workPageWith } from './work-pages';

declare module '../store/town' {
  interface Town {
    callouts?: KeptCallOut[];
  }
}

/** Help at once: a call goes to everybody who does the work and is free now; the first to accept gets the number. */

export interface KeptCallOut {
  id: number;
  /** Who asked, and the number under which they are called. */
  person: number;
  phone: string;
  role: string;
  area: string;
  place: string;
  note: string;
  made: number;
  /** The accounts of those who were told. */
  asked?: number[];
  /** Who accepted first, and then could not come. */
  cannot?: number[];
  /** The guest has called it off, or nobody has accepted in time. */
  over?: true;
  /** The person who accepted, and when. */
  taken?: number;
  taken_at?: number;
  /** When somebody of the practice town accepts by themselves; never once a person with the trade has looked at it. */
  due?: number;
}

const LASTS = 3_600_000;
/** Beats until one of the practice town's people accepts; whoever has a phone of their own gets time to be first. */
const ANSWERS_AFTER = { alone: 3, withPhones: 20 };

export const callOutRoutes: Routes = {
  'POST callouts': (ask): CallOutSent => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const role = oneOf(body, 'role', Object.keys(ROLES));
    const place = text(body, 'place') || refuse(400, 'Say which house, lane or landmark');
    const phone = phoneNumber(text(body, 'phone')) || refuse(400, 'Type the number that they can call');
    const area = oneOf(body, 'area', WORK_AREAS);
    const note = text(body, 'note', 'toWorker');
    const call: KeptCallOut = {
      id: nextId(town),
      person: person.id,
      phone,
      role,
      area,
      place,
      note,
      made: Date.now(),
    };
    const open = (town.callouts ?? []).filter(
      one => one.person === person.id && !isOver(one) && one.taken === undefined,
    );
    notTooMany('calls', open.length + 1);
    const free = freeFor(town, call);
    if (!free.length)
      refuse(409, 'Nobody with this trade is free right now — ask the Marhalo Zandrel office');
    wakes(town, 'calls', { by: person.id });
    town.callouts = [...(town.callouts ?? []), call];
    tellFree(town, call, free);
    const message =
      free.length === 1
        ? '1 person who is free now was told'
        : `${free.length} people who are free now were told`;
    return { id: call.id, message };
  },
  'GET callouts/:id': (ask): CallOut => callOutFor(ask, calledFor(ask)),
  'POST callouts/:id/take': (ask): CallOutTaken => {
    const { town } = ask;
    const call = calledFor(ask);
    const worker = workerOfAccount(town, signedIn(ask));
    if (!worker || call.person === worker.account) return refuse(403, 'You asked for this yourself');
    if (call.taken !== undefined && call.taken !== worker.id)
      refuse(409, 'Somebody was faster — this one is taken');
    if (call.taken === undefined && isOver(call)) refuse(409, 'This call-out is closed');
    if (call.taken === undefined && isOut(town, worker))
      refuse(409, 'You have just accepted another one: go there first, or say that you cannot come');
    if (call.taken === undefined) accept(town, call, worker);
    if (isPast(call)) refuse(409, 'This call-out is closed');
    return { place: call.place || call.area, note: call.note, client_phone: `+${call.phone}` };
  },
  'POST callouts/:id/cannot': ask => {
    const { town } = ask;
    const call = calledFor(ask);
    const worker = workerOfAccount(town, signedIn(ask));
    if (!worker || call.taken !== worker.id) return refuse(409, 'You have not accepted this one');
    othersAsked(town, call, worker);
  },
  'POST callouts/:id/cancel': ask => {
    const { town } = ask;
    const call = calledFor(ask);
    if (call.person !== signedIn(ask).id) refuse(403, 'Only whoever asked can call it off');
    if (isOver(call)) refuse(409, 'This call-out is closed');
    calledOff(town, call);
  },
};

/** Who had accepted cannot come: the others have an hour again. */
export function othersAsked(town: Town, call: KeptCallOut, worker: KeptWorker): void {
  const cannot = [...(call.cannot ?? []), worker.id];
  Object.assign(call, { taken: undefined, made: Date.now(), cannot });
  const title = `${worker.name} cannot come`;
  const free = freeFor(town, call);
  if (!free.length) {
    const waiting = callWaits(town, call);
    waiting.ends();
    call.asked = [];
    return nobodyCame(town, { ...waiting, what: joined(title, waiting.what) }, title);
  }
  const guests = { title, more: 'Everybody who is free now is asked again' };
  happened(town, ['call', call], 'off by seller', { guests });
  tellFree(town, call, free);
}

/** Its guest needs nobody any more. */
export function calledOff(town: Town, call: KeptCallOut): void {
  happened(town, ['call', call], 'off by guest', { sellers: STAY });
  Object.assign(call, { over: true, taken: undefined, due: undefined });
  endCall(town, linkTo(call));
}

export const callText = ({ role, place }: KeptCallOut): string => `${ROLES[role]} · ${place}`;

/** The same for those whose notes stay when it is over: not the house. */
export const roughly = ({ role, area }: KeptCallOut): string => `${ROLES[role]} · ${area}`;

/** Everybody who is free has an hour to accept it. */
export const callWaits = (town: Town, call: KeptCallOut): Waiting => {
  const { id, person, phone, asked, made } = call;
  return {
    kind: 'call',
    of: ['call', call],
    code: id,
    person,
    phone,
    asked,
    what: callText(call),
    told: roughly(call),
    since: made,
    link: linkTo(call),
    remind: [],
    until: made + LASTS,
    ends() {
      Object.assign(call, { over: true, due: undefined });
      endCall(town, linkTo(call));
      return '';
    },
  };
};

function tellFree(town: Town, call: KeptCallOut, free: readonly KeptWorker[]): void {
  const { host, beat } = playing(town);
  call.asked = free.flatMap(({ account }) => account ?? []);
  if (host === 'accepts')
    call.due = call.made + beat * (call.asked.length ? ANSWERS_AFTER.withPhones : ANSWERS_AFTER.alone);
  for (const { account } of free)
    noteTo(town, account ? { id: account } : undefined, {
      grp: 'business',
      title: `Help now: ${ROLES[call.role]}`,
      body: `${call.area} — the first to accept gets the number`,
      link: linkTo(call),
      urgent: 'work',
      about: String(call.id),
      asks: keyOf({ kind: 'call', code: call.id }),
    });
}

export const linkTo = ({ id }: KeptCallOut): string => `?go=callout&c=${id}`;

export const isOver = ({ over, taken, made }: KeptCallOut): boolean =>
  over === true || (taken === undefined && made + LASTS < Date.now());

/** Whether somebody's checked profile names this work. */
const does = (town: Town, { person_id }: KeptWorker, role: string): boolean =>
  workPageWith(town, person_id)?.roles.includes(role) ?? false;

/** The accounts of the boat mechanics in the register; nobody is called twice, or to their own boat. */
export function mechanicsFor(town: Town, caller?: number): number[] {
  const mechanics = workersOf(town).filter(one => isOffered(one, false) && does(town, one, 'mechanic'));
  return [...new Set(mechanics.flatMap(({ account }) => account ?? []))].filter(one => one !== caller);
}

/** Whoever has accepted is on the way or at work until then. */
export const comesUntil = ({ taken_at = 0 }: KeptCallOut): number => taken_at + LASTS;

const isOut = (town: Town, { id }: KeptWorker): boolean =>
  (town.callouts ?? []).some(call => !call.over && call.taken === id && comesUntil(call) > Date.now());

/** Who does it and has said that they are free now; nobody is called to their own house. */
const freeFor = (town: Town, { role, person, cannot }: KeptCallOut): KeptWorker[] =>
  workersOf(town).filter(
    worker =>
      worker.available_now &&
      isOffered(worker, false) &&
      !isOut(town, worker) &&
      worker.account !== person &&
      !cannot?.includes(worker.id) &&
      does(town, worker, role) &&
      // Who keeps a profile says whether they want to be called.
      filesOf(town).find(file => file.worker === worker.id)?.callout !== false,
  );

/** Its guest, the team and those who may accept it see a call-out; nobody else learns where help is needed. */
function calledFor(ask: Ask): KeptCallOut {
  const person = signedIn(ask);
  const call = ask.town.callouts?.find(({ id }) => id === Number(ask.params.id));
  const worker = workerOfAccount(ask.town, person);
  if (!call) return refuse(404, 'There is no such call-out');
  if (call.person === person.id || may(ask, staffOnly)) return call;
  if (!worker || !does(ask.town, worker, call.role)) return refuse(404, 'There is no such call-out');
  delete call.due;
  return call;
}

/** Whoever has accepted comes within a day. */
const COMES = 24 * LASTS;
const isPast = ({ taken, taken_at = 0 }: KeptCallOut): boolean =>
  taken !== undefined && taken_at + COMES < Date.now();

function callOutFor(ask: Ask, call: KeptCallOut): CallOut {
  const { town, person } = ask;
  const { id, role, area, place, note, phone } = call;
  const mine = call.person === person!.id;
  const isOurs = mine || may(ask, staffOnly);
  const old = !isOurs && isPast(call);
  const worker = old ? undefined : workerWith(town, call.taken ?? null);
  const me = worker !== undefined && worker.id === workerOfAccount(town, person as Person)?.id;
  const status = worker ? 'taken' : old || isOver(call) ? 'closed' : 'open';
  // Where somebody is alone, the trade reads only while it is asked.
  const house = isOurs || me || status === 'open';
  return {
    id,
    role,
    area,
    mine,
    note: house ? note : '',
    place: house ? place : '',
    status,
    ...((isOurs || me) && { client_phone: `+${phone}` }),
    taken: worker
      ? {
          name: worker.name,
          photo: worker.photo,
          ...(me && { me }),
          ...(mine && { phone: `+${worker.phone}` }),
        }
      : null,
  };
}

function accept(town: Town, call: KeptCallOut, worker: KeptWorker): void {
  Object.assign(call, { taken: worker.id, taken_at: Date.now(), due: undefined });
  endCall(town, linkTo(call));
  const guests = { title: `${worker.name} is coming`, more: 'They will call you' };
  happened(town, ['call', call], 'confirmed', { guests });
}

/** Somebody of the practice town accepts. */
function callOutHappens(town: Town, call: KeptCallOut): void {
  delete call.due;
  const [worker] = freeFor(town, call);
  if (worker) accept(town, call, worker);
}

export const callOutTimes: Happening = waits(
  town => town.callouts,
  ({ due }) => due,
  callOutHappens,
);
