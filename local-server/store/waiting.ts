import { groupBy } from '../../src/places/feed/group-by';
import type { Desk, TeamWait } from '../../src/server/account/desks';
import { untilWhen } from '../../src/shell/calendar/deadline';
import { joined } from '../../src/shell/text/text';
import { staffOf } from '../accounts/rights';
import type { Booked, Concerned } from '../concerned/people';
import { happened, isGuest, tell, thingIn } from '../concerned/tell';
import { noteTo, TEAM_LIST, toDesk } from '../me/notes/notes';
import { knowWaiting } from '../me/notes/since';
import { byDay, lastLook } from './by-day';
import { withId } from './lists';
import type { Business, Town } from './town';

declare module '../concerned/kind' {
  interface Questions<B> {
    /** Who waits for whom, and until when; it ends by itself then. */
    waits(town: Town, booked: B): (Waiting | undefined)[];
  }
}

declare module './town' {
  interface Town {
    /** How often those were reminded who let somebody wait, by what it is. */
    reminded?: Record<string, number>;
  }
}

/** Whatever one person waits for while another has to act: that one is reminded, and it ends with a word to everybody. */

interface Said {
  /** Where the town's team sees to it; false when the two do that by themselves. */
  desk: Desk | false;
  /** The team can answer it from the beginning, and not only when others let it wait. */
  both?: true;
  /** Of what never ends: within so many days somebody should have seen to it; else within a week. */
  days?: number;
  /** To those who have to act, when it takes long. */
  first?: string;
  /** To whoever waits then, where they can do something about it. */
  waits?: string;
  /** To the team then; else that a guest is still waiting. */
  team?: string;
  /** To whoever has waited, when it is over. */
  over?: string;
  /** Then to those who have not acted. */
  off?: string;
  /** To the team, where it has not ended in vain. */
  ended?: string;
  /** Whoever has waited hears it at once, and it can still be answered. */
  urgent?: true;
  /** It should have come by then: there is no last moment to name. */
  late?: true;
}

const ANSWER = 'A guest waits for your answer';
const BRING = 'A guest still waits for this';
const UNSAID = 'Did the boat come? Nobody has said so';
const NOBODY = 'Nobody can come this time';
export const STAY = 'This request is off: you need not go';
const FREE = 'Not agreed in time: the place is free again';
export const ORDER_OFF = 'An order is off: its guest has the money back';
export const BACK = 'A booking is off: its guest has the money back';
const UNANSWERED = 'A request is over: it was not answered in time';
const NOT_SO = 'It did not take place: nobody has said otherwise';
const TOO_LATE = 'Nobody has answered in time';

const KINDS = {
  booking: {
    desk: 'cases',
    first: ANSWER,
    over: TOO_LATE,
    off: UNANSWERED,
  },
  unpaid: { desk: false, first: 'Pay to keep your booking', over: 'It was not paid in time' },
  shares: {
    desk: false,
    first: 'Not everybody has paid their share yet',
    over: 'Not everybody paid in time',
  },
  windy: {
    desk: false,
    first: 'Too windy: choose another day or your money',
    over: 'Your trip does not sail',
    off: BACK,
  },
  'other day': {
    desk: false,
    first: 'Choose another day or your money',
    over: 'Your booking is off',
    off: BACK,
  },
  boat: {
    desk: 'cases',
    first: 'Your boat rests, and a guest has paid for it',
    over: 'Your booking is off',
    off: BACK,
  },
  lost: {
    desk: 'cases',
    both: true,
    first: 'This booking is not sure any more',
    over: 'Your booking is off',
    off: BACK,
  },
  meal: {
    desk: 'food',
    first: ANSWER,
    over: 'The kitchen has not answered in time',
    off: 'Too late to cook: do not cook this',
  },
  fish: {
    desk: 'cases',
    late: true,
    first: 'A guest waits for your fish: say when it has landed',
    over: 'Your fish did not come',
  },
  food: {
    desk: 'food',
    late: true,
    first: BRING,
    over: 'Your food did not come',
    off: ORDER_OFF,
  },
  delivery: { desk: 'rounds', late: true, first: BRING, over: 'Your delivery did not come' },
  /** Its carrier collects it in the shop. */
  pack: { desk: false, first: 'Pack this: a carrier collects it' },
  errand: { desk: 'errands', late: true, first: BRING, over: NOBODY, off: STAY },
  /** It is paid, and lies in its shop. */
  fetch: {
    desk: 'cases',
    first: 'Paid and not fetched yet: mark it as done when it is',
    waits: 'Your shopping waits for you in the shop',
    ended: 'Shopping counts as fetched: nobody has said otherwise',
  },
  /** It is paid, and has to be made or sent. */
  goods: {
    desk: 'cases',
    first: 'A guest has paid for this and waits: hand it over or send it',
    over: 'What you have ordered did not come',
    off: BACK,
  },
  /** Its maker has said that it is there. */
  ready: {
    desk: 'cases',
    first: 'What was made for you is ready and waits for you',
    team: 'A guest does not come for what was made for them',
  },
  parcel: {
    desk: 'cases',
    first: 'Has your parcel come? If not, write to its shop or to us',
    team: 'A parcel should have come by now: ask its guest',
    over: 'Your parcel counts as arrived',
    ended: 'A parcel counts as arrived: nobody has said otherwise',
  },
  ride: { desk: 'calls', late: true, first: 'Somebody waits for your boat', over: NOBODY, off: STAY },
  /** It is paid, and its rider is asked whether it came. */
  'paid ride': { desk: 'calls', late: true, first: 'Somebody waits for your boat', ended: UNSAID },
  'wanted boat': {
    desk: 'calls',
    late: true,
    waits: 'No captain has taken your ride yet: we go on asking',
    over: NOBODY,
    off: STAY,
  },
  'timed boat': {
    desk: 'calls',
    first: 'Has your boat sailed? Say so, or its guests get their money back',
    ended: UNSAID,
  },
  /** Its guests pay in the boat. */
  'timed boat in cash': { desk: false, first: 'Has your boat sailed? Say so, or its cash is in no book' },
  /** Its money goes back soon because nobody has tapped anything: its guest may have it all the same. */
  'got it': { desk: false, first: 'Have you got it? Say so: if not, your money goes back' },
  fetched: { desk: false, first: 'Have you fetched it? If not, say so: else it counts as fetched' },
  /** One side has said so, and nobody otherwise: concerned/took-place. */
  absent: { desk: false },
  had: { desk: false },
  'not had': { desk: false, over: 'Your money goes back: nobody has said otherwise', off: BACK },
  /** The same where no money waits for it. */
  'free word': { desk: false },
  'free not had': { desk: false, over: NOT_SO, off: NOT_SO },
  /** Guest and seller say different things. */
  'two words': { desk: 'cases', days: 1 },
  past: { desk: false, late: true, first: 'Did it take place? Say how it went' },
  /** The same for its business, which gets its money then. */
  unsaid: { desk: false, late: true, first: 'Was your guest there? Confirm it, and the money comes to you' },
  'wanted captain': {
    desk: 'calls',
    waits: 'No captain has taken your sail yet: we go on asking',
    team: 'A sail has no captain yet: call one',
  },
  sail: { desk: false, first: 'Choose another sail or your money', over: 'Your sail is cancelled' },
  rest: { desk: 'cases', first: 'Pay the rest of your trip', team: 'A guest has not paid the rest' },
  left: { desk: false, late: true, first: 'A part of it is still to be paid' },
  places: { desk: false, first: 'Say whether you still come', over: 'You have not said that you still come' },
  hire: { desk: 'hires', both: true, first: ANSWER, over: NOBODY, off: STAY },
  reply: { desk: false, first: 'Answered: book it or say no', over: 'The answer was not booked in time' },
  call: { desk: 'calls', first: ANSWER, over: NOBODY, off: STAY },
  shift: {
    desk: false,
    first: 'Somebody has applied: choose who comes',
    over: 'Not this time',
    off: UNANSWERED,
  },
  deal: { desk: false, first: 'A creator waits for your answer', over: 'Not this time' },
  creator: { desk: false, first: 'You were chosen — agree the rights', over: FREE, off: FREE },
  request: {
    desk: false,
    waits: 'Nobody has made you an offer yet: ask elsewhere, too',
    over: 'Nobody has made you an offer in time',
  },
  offers: {
    desk: false,
    first: 'Choose an offer before your request ends',
    over: 'Your request has ended: you have chosen nobody',
  },
  wanted: { desk: false, over: 'No place is free: choose another day' },
  pass: {
    desk: false,
    first: 'Your Boat Pass ends soon: renew it to go on',
    over: 'Your Boat Pass has ended',
  },
  /** What a business has: nobody waits, and all its owners hear of it. */
  plan: { desk: false, first: 'Your plan ends soon: pay on to keep it', off: 'Your plan has ended' },
  /** Nobody sees any more what another site sells of it. */
  calendar: {
    desk: false,
    late: true,
    first: 'Your other site’s calendar cannot be read: guests ask you first. Mend its link',
  },
  /** Dates that a business has typed for what it sells. */
  'use by': { desk: false, late: true, first: 'Its date comes: after that nobody can buy it any more' },
  'date over': { desk: false, late: true, first: 'Its date is over: nobody can buy or book it any more' },
  festival: { desk: false, late: true, first: 'Your price for a festival needs the dates of the next one' },
  'advert runs': {
    desk: false,
    first: 'Your advert ends soon: book more weeks to go on',
    off: 'Your advert has ended',
  },
  package: { desk: 'packages', first: ANSWER, over: 'This package is not possible' },
  price: { desk: 'prices', both: true, first: ANSWER, over: 'No package price this time' },
  licence: { desk: 'licences' },
  help: {
    desk: 'calls',
    days: 0,
    first: ANSWER,
    over: 'Nobody has answered: call 999 or sea rescue',
    urgent: true,
  },
  /** Somebody has answered a cry for help. */
  answered: { desk: 'calls', days: 0 },
  day: { desk: 'days', over: 'This heritage day is not possible' },
  money: { desk: 'refunds', days: 1 },
  payout: { desk: 'payouts', days: 1 },
  advert: { desk: 'adverts', days: 1 },
  safety: { desk: 'safety', days: 0 },
  report: { desk: 'reports' },
  note: { desk: 'notes', days: 1 },
  approval: { desk: 'approvals' },
  place: { desk: 'places' },
  fix: { desk: 'places', days: 30 },
  find: { desk: 'finds', days: 30 },
  antique: { desk: 'goods', days: 30 },
  post: { desk: 'posts' },
  story: { desk: 'stories' },
  profile: { desk: 'people', days: 1 },
} satisfies Record<string, Said>;

export interface Waiting {
  kind: keyof typeof KINDS;
  /** Names it among those of its kind. */
  code: string | number;
  /** Who waits; without an account, their name. */
  person: number;
  name?: string;
  /** The number under which they are called, in international digits; else that of their account. */
  phone?: string;
  /** What they wait for, in words. */
  what: string;
  /** The same for those who have to act, where not all of it is theirs to know. */
  told?: string;
  /** Absent where nobody has noted it. */
  since?: number;
  /** Opens it for them. */
  link: string;
  /** The accounts of those who have to act, 0 for who has none, and what opens it for them. Nobody: it is for the town's team. */
  asked?: readonly number[];
  work?: string;
  /** The business that has to act. */
  by?: Business;
  /** Those of its people who have to act, where each has a page of their own. */
  acts?(one: Concerned): boolean;
  /** What they read of it beside which booking it is. */
  more?: string;
  /** The booking that it is about: everybody concerned by it hears how it ends. */
  of?: Booked;
  /** When they are reminded, and the team reads who waits. */
  remind: readonly number[];
  /** When it is over; endless only for what the team works off. */
  until: number;
  /** When somebody should have seen to it, where that is not when it is over. */
  due?: number;
  /** When its guest is asked whether they have it, though nobody has tapped anything: before that decides about the money. */
  asks?: number;
  /** Calls it off, and says what goes back of what was paid. */
  ends(): string;
}

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Whoever has to answer is reminded after three hours, or halfway when there is less time; of what waits for days, also on its last one. */
export const halfway = (since: number, until: number): number[] =>
  [
    since + Math.min(3 * HOUR, (until - since) / 2),
    ...(until - since > 2 * DAY && Number.isFinite(until) ? [until - DAY] : []),
  ].map(at => byDay(at, since, until));

/**
 * What somebody comes for, or waits for at home, is settled an hour before: they can still find something else. Whoever asks
 * late hears within half an hour.
 */
export const knownBy = (begins: number, since: number): number => Math.max(begins - HOUR, since + HOUR / 2);

const ANSWERED = 3 * DAY;

/** Until when a request waits for its answer that could come until some moment: there is time to find something else. */
export const withinDays = (until: number, since: number): number => Math.min(until, since + ANSWERED);

/** What has no time by which it ends: it waits until somebody of the team has seen to it. */
export const untilSeen = (
  waiting: Pick<Waiting, 'kind' | 'code' | 'person' | 'what'> & Partial<Waiting>,
): Waiting => ({ link: '', remind: [], until: Number.POSITIVE_INFINITY, ends: () => '', ...waiting });

/** With it the question to its guest, where there is one. */
export const withQuestion = (one: Waiting): Waiting[] => {
  const { asks, code, person, what, link, until } = one;
  const kind = one.kind === 'fetch' ? 'fetched' : 'got it';
  if (!asks) return [one];
  const more = joined(what, untilWhen(until));
  return [one, untilSeen({ kind, code, person, what: more, link, asked: [person], remind: [asks] })];
};

/** A business that waits: its number is the one under which its owner is called. */
export const ofBusiness = (business?: Business): Pick<Waiting, 'person' | 'name' | 'phone'> => ({
  person: business?.owners[0] ?? 0,
  name: business?.name,
  phone: business?.phone || business?.whatsapp,
});

/** Who waits, and how they are reached: under the number of their account, else the one that they left when they last booked. */
function callerOf(
  { people, orders }: Town,
  { person, name = '', phone }: Waiting,
): Pick<TeamWait, 'who' | 'phone' | 'email'> {
  const account = withId(people, person);
  const digits =
    phone || account?.phone || orders.findLast(order => account && order.person === person)?.phone;
  return {
    who: account?.name || name,
    phone: digits ? `+${digits}` : '',
    email: digits ? undefined : account?.email,
  };
}

/** What names it among all that is waited for. */
export const keyOf = ({ kind, code }: Pick<Waiting, 'kind' | 'code'>): string => `${kind} ${code}`;

const aboutOf = (one: Waiting): string | undefined => (one.of ? thingIn(one.of[1]) : keyOf(one));

/**
 * Nobody calls before they have read what it is about: it opens on its desk, and what lies on none any more with all that its
 * person has booked. Whom a word has only to be passed on to is called at once, and so is who cries for help.
 */
function opensForTeam({ kind, code }: Waiting, phone: string, isOver: boolean): string {
  const { desk, urgent }: Said = KINDS[kind];
  const on = isOver ? 'calls' : desk;
  if (desk && on && !urgent && (phone || on !== 'calls')) return toDesk(on, code, phone);
  return phone ? `tel:${phone}` : TEAM_LIST;
}

/**
 * The team reads who it is. Whoever begins with it first is named to the others. What it `asks` for is over once nobody waits
 * for it.
 */
export function tellTeam(town: Town, title: string, waiting: Waiting, asks?: string, isOver = false): void {
  const { who, phone } = callerOf(town, waiting);
  const { desk }: Said = KINDS[waiting.kind];
  for (const one of staffOf(town))
    noteTo(town, one, {
      grp: 'business',
      title,
      body: joined(waiting.what, who, phone),
      link: opensForTeam(waiting, phone, isOver),
      waits: desk ? { desk, code: String(waiting.code) } : undefined,
      about: aboutOf(waiting),
      asks,
    });
}

/** What the team has to see to now: its own work, and what others let wait for long. Cries for help first, then what is due first. */
export function teamWaits(town: Town, all: readonly Waiting[]): TeamWait[] {
  const now = Date.now();
  return all
    .flatMap(one => {
      const { desk, both, urgent, days = 7 }: Said = KINDS[one.kind];
      const isOurs = both || !one.asked?.length || one.remind.some(at => at <= now);
      if (!desk || !isOurs) return [];
      const until = !urgent && Number.isFinite(one.until) ? one.until : undefined;
      // Without an hour of its own it counts from today: the same question has the same answer.
      const since = one.since || now - (now % DAY);
      const due = until ? Math.max(lastLook(until), since) : (one.due ?? since + days * DAY);
      return [{ one, desk, urgent, until, due }];
    })
    .sort((a, b) => Number(b.urgent === true) - Number(a.urgent === true) || a.due - b.due)
    .map(({ one, desk, urgent, until, due }) => ({
      desk,
      code: String(one.code),
      ...callerOf(town, one),
      what: one.what,
      since: one.since || undefined,
      until,
      due,
      link: urgent && one.work,
    }));
}

/** What those who have to act are asked for. */
export const askedFor = ({ kind }: Waiting): string => {
  const { first = ANSWER }: Said = KINDS[kind];
  return first;
};

/** What opens it for the business that has to act. */
export const workFor = ({ by, link, work = link }: Waiting): string => (by ? `${work}&of=${by.slug}` : work);

/** A guest who has to choose or to pay reads it with their bookings. */
function tellAsked(town: Town, title: string, waiting: Waiting, asks?: string): void {
  const { person, asked = [], what, told = what } = waiting;
  const note = { title, body: told, link: workFor(waiting), about: aboutOf(waiting), asks };
  for (const id of asked) noteTo(town, { id }, { grp: id === person ? 'bookings' : 'business', ...note });
}

function tellWaiting(town: Town, title: string, { of, person, what, link }: Waiting, asks: string): void {
  if (of) tell(town, of, who => (isGuest(who) ? { title, asks } : undefined));
  else noteTo(town, { id: person }, { grp: 'bookings', title, body: what, link, about: asks, asks });
}

/** After a bad day many wait at once. Above so many the team reads one note, and finds them in its list. */
const MANY = 10;

function remindTeam(town: Town, due: readonly Parameters<typeof tellTeam>[]): void {
  for (const [title, all] of groupBy(due, ([, title]) => title)) {
    if (all.length <= MANY) for (const one of all) tellTeam(...one);
    else
      for (const person of staffOf(town))
        noteTo(town, person, {
          grp: 'business',
          title: 'Many wait at once: your list says who is first',
          body: joined(String(all.length), title),
          link: TEAM_LIST,
        });
  }
}

/** Whoever lets somebody wait for long hears of it, each time once. Gives how often it was by now. */
export function remindAll(town: Town, all: readonly Waiting[]): Town['reminded'] {
  const reminded: Record<string, number> = {};
  const forTeam: Parameters<typeof tellTeam>[] = [];
  for (const one of all) {
    const key = keyOf(one);
    const times = one.remind.filter(at => at <= Date.now()).length;
    if (!times || one.until <= Date.now()) continue;
    reminded[key] = times;
    if (times === town.reminded?.[key]) continue;
    const { first = '', waits, desk, late, team = 'A guest is still waiting' }: Said = KINDS[one.kind];
    const last = !late && Number.isFinite(one.until) && untilWhen(one.until);
    const { of, acts, by, more } = one;
    const work = by && workFor(one);
    if (of && acts)
      tell(town, of, who =>
        acts(who) ? { title: first, more, link: who.of && work, asks: key } : undefined,
      );
    else tellAsked(town, first, { ...one, what: joined(one.what, last) }, key);
    if (waits) tellWaiting(town, waits, one, key);
    if (desk) forTeam.push([town, team, one, key]);
    // Nobody of that business has an account.
    else if (one.asked?.length === 0 && one.name)
      tellTeam(town, first, { ...one, name: `Pass it on to ${one.name}` }, key);
  }
  remindTeam(town, forTeam);
  knowWaiting(town, all.map(keyOf));
  return reminded;
}

/** Ends what is over, and gives what still waits. Whatever ends can end more of the same person's, so that is asked again. */
export function endOver(town: Town, waiting: (town: Town) => Waiting[]): Waiting[] {
  const ended = new Set<string>();
  for (;;) {
    const all = waiting(town);
    const over = all.filter(one => one.until <= Date.now() && !ended.has(keyOf(one)));
    if (!over.length) return all;
    const first = new Map(over.toReversed().map(one => [one.person, one]));
    for (const one of over.filter(one => first.get(one.person) === one)) {
      ended.add(keyOf(one));
      nobodyCame(town, one, one.ends());
    }
  }
}

/** Tells the guest, whoever was asked and the team that it ends here. Every wish that runs out is told of by this. */
export function nobodyCame(town: Town, waiting: Waiting, back: string): void {
  const {
    over = '',
    off,
    desk,
    urgent,
    ended = 'A guest has waited, and nobody has come',
  }: Said = KINDS[waiting.kind];
  const { person, what, link, of } = waiting;
  if (of) {
    const says = { guests: { title: over, money: back }, sellers: off ?? STAY, brings: STAY };
    happened(town, of, 'failed', says, one => (isGuest(one) ? over !== '' : off !== undefined) || 'knows');
  } else {
    const note = { title: over, body: joined(what, back), link, urgent: urgent && ('answer' as const) };
    noteTo(town, { id: person }, { grp: 'bookings', about: keyOf(waiting), ...note });
    if (off) tellAsked(town, off, waiting);
  }
  if (desk) tellTeam(town, ended, waiting, undefined, true);
}
