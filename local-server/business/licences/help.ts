/*
 * Takes a person's request for a licence through fixed steps, from asking to the confirmed
 * licence. A request is stored on the town with its trade and licence name, and the matching
 * checklist line is looked up whenever it is shown. Staff move it one step at a time, and each
 * move leaves a note for the person. Until it is confirmed, helpWaits turns it into something the
 * team has to see to.
 */
import {
  CONFIRMED,
  type HelpedPerson,
  type LicenceDesk,
  type LicenceLine,
  type LicenceSteps,
  type OwnLicences,
} from '../../../src/business/licences/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { allowed, staffOnly } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import { colleagueAt } from '../../store/at-it';
import { nextId, type Town } from '../../store/town';
import { keyOf, tellTeam, untilSeen, type Waiting } from '../../store/waiting';
import { lineOf } from './checklist';

declare module '../../store/town' {
  interface Town {
    licence_help?: KeptHelp[];
  }
}

/** Somebody who wants a licence: an agent takes them from step to step. */
interface KeptHelp {
  id: number;
  /**
   * The id of the person who asked; names and phone numbers are read from the town's people when
   * needed.
   */
  person: number;
  trade: string;
  licence: string;
  /**
   * Has to be a key of STEPS, because helpOut and the admin route look it up there without a
   * check.
   */
  status: string;
  made?: number;
  /** Who moved it last. */
  agent?: number;
  /** The end of the licence's number, and when it was seen. */
  last4?: string;
  seen_on?: string;
}

/** Each step, what it is called, and what it asks of the person. */
const STEPS: Record<string, [name: string, note: (line?: LicenceLine) => string | undefined]> = {
  asked: ['Asked', () => 'An agent will call you'],
  papers: ['Getting the papers ready', line => line?.needs],
  office: ['With the office', line => line && `${line.office} · Pay the fee there`],
  [CONFIRMED]: ['Licence confirmed', () => ''],
};
/**
 * The order in which STEPS is written is the order of the work: the first key is where a request
 * starts, and moves are measured by position. Putting a new step in between changes which moves
 * are allowed.
 */
const ORDER = Object.keys(STEPS);

const steps: LicenceSteps = Object.fromEntries(Object.entries(STEPS).map(([key, [name]]) => [key, name]));

export const helpOf = (town: Town): KeptHelp[] => town.licence_help ?? [];

/**
 * Gives an empty name when no agent has taken the request yet, or when the person is no longer in
 * the town.
 */
const nameOf = (town: Town, person?: number): string =>
  town.people.find(({ id }) => id === person)?.name ?? '';

/**
 * The note comes from the checklist as it is now, so an edited office or paper list shows at once
 * on running requests. If the line has been removed, the papers and office steps have an empty
 * note.
 */
function helpOut(town: Town, { id, trade, licence, status }: KeptHelp) {
  const [step, note] = STEPS[status]!;
  return { id, trade, licence, status, step, note: note(lineOf(town, trade, licence)) ?? '' };
}

/** How many asked in each trade, and how many have their licence. */
export function byTrade(help: readonly KeptHelp[]): { trade: string; licensed: number; asked: number }[] {
  // Trades come in the order in which they were first asked for. Three requests in one trade with
  // one of them confirmed give licensed 1 and asked 3.
  return [...new Set(help.map(({ trade }) => trade))].map(trade => {
    const all = help.filter(one => one.trade === trade);
    return {
      trade,
      licensed: all.filter(({ status }) => status === CONFIRMED).length,
      asked: all.length,
    };
  });
}

export const licenceHelpRoutes: Routes = {
  'GET me/licences': (ask): OwnLicences => {
    const { id } = signedIn(ask);
    const { town } = ask;
    const own = helpOf(town).filter(({ person }) => person === id);
    return { steps, help: own.map(one => ({ ...helpOut(town, one), agent: nameOf(town, one.agent) })) };
  },
  'POST licences/help': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const trade = text(body, 'trade') || refuse(400, 'Say your trade first');
    const licence = text(body, 'licence') || refuse(400, 'Say which licence you need');
    // A confirmed request does not count as the same, so a person can ask for that licence again
    // later.
    const same = (one: KeptHelp): boolean =>
      one.person === person && one.trade === trade && one.licence === licence && one.status !== CONFIRMED;
    if (helpOf(town).some(same)) refuse(409, 'You have asked for this already');
    const help: KeptHelp = { id: nextId(town), person, trade, licence, status: ORDER[0]!, made: Date.now() };
    town.licence_help = [...helpOf(town), help];
    // A new request stands at the first step, never at CONFIRMED, so helpWaits surely returns
    // something here.
    const waiting = helpWaits(help)!;
    tellTeam(town, 'Somebody needs help with a licence', waiting, keyOf(waiting));
    return { id: help.id };
  },
  'GET admin/licences': (ask): LicenceDesk => {
    const reader = allowed(ask, staffOnly);
    const { town } = ask;
    // This can be the stored array itself, so it is copied before sorting. The sort is stable and
    // compares only confirmed or not, which keeps the order of asking within both groups.
    const all = helpOf(town);
    // Who waits longest stands first, who has their licence last.
    const sorted = [...all].sort(
      (one, other) => Number(one.status === CONFIRMED) - Number(other.status === CONFIRMED),
    );
    return {
      steps,
      by_trade: byTrade(all),
      help: sorted.map((one): HelpedPerson => {
        // A request can outlive its person in the list; the desk then shows it with an empty name
        // and phone.
        const { name: who = '', phone = '' } = town.people.find(({ id }) => id === one.person) ?? {};
        const { last4 = '', seen_on = '' } = one;
        const at_it = colleagueAt(town, reader, 'licences', String(one.id));
        return { ...helpOut(town, one), who, phone, last4, seen_on, at_it };
      }),
    };
  },
  'POST admin/licences/:id': ask => {
    const agent = allowed(ask, staffOnly).id;
    const help = helpOf(ask.town).find(({ id }) => id === Number(ask.params.id));
    if (!help) return refuse(404, 'This request is not here any more');
    // Sending the status it already has ends the call before anything is written, so the agent and
    // last4 stay as they were and no second note goes out.
    const status = oneOf(ask.body, 'status', ORDER);
    // An answer that was lost is asked for again.
    if (status === help.status) return;
    // From asked to papers is 1 - 0 = 1 and goes through. From papers to CONFIRMED is 3 - 1 = 2
    // and is refused, and so is office back to papers, 1 - 2 = -1, because only CONFIRMED may step
    // back.
    const by = ORDER.indexOf(status) - ORDER.indexOf(help.status);
    // A licence that was confirmed by mistake is with the office again.
    if (by !== 1 && !(by === -1 && help.status === CONFIRMED))
      refuse(409, 'Somebody has moved this request already');
    const seen = status === CONFIRMED;
    // Only the last four characters of what was typed are kept. Going back from CONFIRMED writes
    // undefined over them, and seen_on is cleared in the same way.
    Object.assign(help, { status, agent, last4: seen ? text(ask.body, 'last4').slice(-4) : undefined });
    help.seen_on = seen ? townDay() : undefined;
    const [title] = STEPS[status]!;
    noteTo(ask.town, { id: help.person }, { grp: 'business', title, body: help.licence, link: LINK });
  },
};

const LINK = '?go=licence';

/** Until the licence is there an agent has to do with it; nobody but the team can end that. */
export function helpWaits({ id, person, trade, licence, status, made }: KeptHelp): Waiting | undefined {
  // Whoever collects what is waited for has to drop this undefined, as waitingOf does.
  if (status === CONFIRMED) return undefined;
  return untilSeen({
    kind: 'licence',
    code: id,
    person,
    what: joined(trade, licence),
    since: made,
    link: LINK,
  });
}
