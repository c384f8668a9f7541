import { joined } from '../../src/shell/text/text';
import { staffOf } from '../accounts/rights';
import { noteTo } from '../me/notes/notes';
import type { Town } from './town';

declare module './town' {
  interface Town {
    /** How often those were reminded who let somebody wait, by what it is. */
    reminded?: Record<string, number>;
  }
}

/** Whatever one person waits for while another has to act: that one is reminded, and it ends with a word to everybody. */

interface Said {
  /** To those who have to act, when it takes long. */
  first: string;
  /** To whoever has waited, when it is over. */
  over: string;
  /** Then to those who have not acted. */
  off?: string;
  /** The two see to it by themselves: it is nothing for the town's team. */
  alone?: true;
}

const ANSWER = 'A guest waits for your answer';
const BRING = 'A guest still waits for this';
const NOBODY = 'Nobody can come this time';
export const STAY = 'This request is off: you need not go';
const FREE = 'Not agreed in time: the place is free again';
const TOO_LATE = 'Nobody has answered in time';

const KINDS = {
  booking: { first: ANSWER, over: TOO_LATE, off: 'A request is over: it was not answered in time' },
  unpaid: { first: 'Pay to keep your booking', over: 'It was not paid in time', alone: true },
  windy: {
    first: 'Too windy: choose another day or your money',
    over: 'Your trip does not sail',
    alone: true,
  },
  meal: {
    first: ANSWER,
    over: 'The kitchen has not answered in time',
    off: 'Too late to cook: do not cook this',
  },
  fish: { first: 'A guest waits for your fish: say when it has landed', over: 'Your fish did not come' },
  food: { first: BRING, over: 'Your food did not come', off: STAY },
  delivery: { first: BRING, over: 'Your delivery did not come', off: STAY },
  errand: { first: BRING, over: NOBODY, off: STAY },
  ride: { first: 'Somebody waits for your boat', over: NOBODY, off: STAY },
  sail: { first: 'Choose another sail or your money', over: 'Your sail is cancelled', alone: true },
  places: { first: 'Say whether you still come', over: 'You have not said that you still come', alone: true },
  hire: { first: ANSWER, over: NOBODY, off: STAY },
  reply: { first: 'Answered: book it or say no', over: 'The answer was not booked in time', alone: true },
  call: { first: ANSWER, over: NOBODY, off: STAY },
  shift: { first: 'Somebody has applied: choose who comes', over: 'Not this time', alone: true },
  deal: { first: 'A creator waits for your answer', over: 'Not this time', alone: true },
  creator: { first: 'You were chosen — agree the rights', over: FREE, off: FREE, alone: true },
  package: { first: ANSWER, over: 'This package is not possible' },
  price: { first: ANSWER, over: 'No package price this time' },
  licence: { first: ANSWER, over: TOO_LATE },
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
  since: number;
  /** Opens it for them. */
  link: string;
  /** The accounts of those who have to act, and what opens it for them. Nobody: it is for the town's team. */
  asked?: readonly number[];
  work?: string;
  /** When they are reminded, and the team reads who waits. */
  remind: readonly number[];
  /** When it is over; endless only for what the team works off. */
  until: number;
  /** Calls it off, and says what goes back of what was paid. */
  ends(): string;
}

const HOUR = 3_600_000;

/** Whoever has to answer is reminded after three hours, or halfway when there is less time. */
export const halfway = (since: number, until: number): number[] => [
  since + Math.min(3 * HOUR, (until - since) / 2),
];

/** The team reads who it is, and calls them with one tap. */
export function tellTeam(town: Town, title: string, { person, name, phone, what }: Waiting): void {
  const guest = town.people.find(({ id }) => id === person);
  const digits = phone || guest?.phone;
  const number = digits && `+${digits}`;
  for (const one of staffOf(town))
    noteTo(town, one, {
      grp: 'business',
      title,
      body: joined(what, guest?.name ?? name, number),
      link: number ? `tel:${number}` : '',
    });
}

function tellAsked(town: Town, title: string, { asked = [], what, link, work = link }: Waiting): void {
  for (const id of asked) noteTo(town, { id }, { grp: 'business', title, body: what, link: work });
}

const keyOf = ({ kind, code }: Waiting): string => `${kind} ${code}`;

/** Whoever lets somebody wait for long hears of it, each time once. Gives how often it was by now. */
export function remindAll(town: Town, all: readonly Waiting[]): Town['reminded'] {
  const reminded: Record<string, number> = {};
  for (const one of all) {
    const key = keyOf(one);
    const times = one.remind.filter(at => at <= Date.now()).length;
    if (!times || one.until <= Date.now()) continue;
    reminded[key] = times;
    if (times === town.reminded?.[key]) continue;
    const { first, alone }: Said = KINDS[one.kind];
    tellAsked(town, first, one);
    if (!alone) tellTeam(town, 'A guest is still waiting', one);
  }
  return reminded;
}

/** Ends what is over, and gives what still waits. Whatever ends can end something else, so all are asked again. */
export function endOver(town: Town, waiting: (town: Town) => Waiting[]): Waiting[] {
  const ended = new Set<string>();
  for (;;) {
    const all = waiting(town);
    const over = all.find(one => one.until <= Date.now() && !ended.has(keyOf(one)));
    if (!over) return all;
    ended.add(keyOf(over));
    nobodyCame(town, over, over.ends());
  }
}

/** Tells the guest, whoever was asked and the team that it ends here. Every wish that runs out is told of by this. */
export function nobodyCame(town: Town, waiting: Waiting, back: string): void {
  const { over, off, alone }: Said = KINDS[waiting.kind];
  const { person, what, link } = waiting;
  noteTo(town, { id: person }, { grp: 'bookings', title: over, body: joined(what, back), link });
  if (off) tellAsked(town, off, waiting);
  if (!alone) tellTeam(town, 'A guest has waited, and nobody has come', waiting);
}
