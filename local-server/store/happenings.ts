import { money0 } from '../../src/shell/text/money';
import { joined } from '../../src/shell/text/text';
import { staffOf } from '../accounts/rights';
import { noteTo } from '../me/notes/notes';
import { changed } from './lately';
import type { Town } from './town';

interface Due {
  at: number;
  happen(): void;
}

/** Something that happens in a town without being asked for. */
export interface Happening {
  /** What waits for its time. It stands in the town's records, so it happens once, however often the server was away. */
  due?(town: Town): Due[];
  /** What is looked after whenever somebody asks the town anything. */
  tend?(town: Town): void;
  /** For tests: so many milliseconds go by at once. */
  pass?(town: Town, ms: number): void;
}

/** Records to which something happens at their time. */
export const waits = <T>(
  of: (town: Town) => readonly T[] | undefined,
  when: (record: T, town: Town) => number | undefined,
  happen: (town: Town, record: T) => void,
): Happening => ({
  due(town) {
    const waiting: Due[] = [];
    for (const record of of(town) ?? []) {
      const at = when(record, town);
      if (at) waiting.push({ at, happen: () => happen(town, record) });
    }
    return waiting;
  },
});

/** What a guest has asked for, when its time is over and nobody has taken it. */
interface Untaken {
  /** The guest. */
  person: number;
  what: string;
  /** Opens it for the guest. */
  link: string;
  /** The number under which the office calls them, in international digits; else that of their account. */
  phone?: string;
  /** What was paid and goes back. */
  back?: number;
  /** The accounts of those who were asked. */
  asked?: readonly number[];
  /** Opens it for them. */
  work?: string;
}

/** Tells the guest, the office and whoever was asked that it ends here. Every room that lets a wish run out says so here. */
export function nobodyCame(
  town: Town,
  { person, what, link, phone, back, asked = [], work = link }: Untaken,
): void {
  const guest = town.people.find(({ id }) => id === person);
  const money = back && `${money0(back)} was refunded`;
  noteTo(town, guest, {
    grp: 'bookings',
    title: 'Nobody can come this time',
    body: joined(what, money),
    link,
  });
  for (const id of asked)
    noteTo(
      town,
      { id },
      { grp: 'business', title: 'This request is off: you need not go', body: what, link: work },
    );
  const digits = phone || guest?.phone;
  const number = digits && `+${digits}`;
  for (const one of staffOf(town))
    noteTo(town, one, {
      grp: 'business',
      title: 'A guest has waited, and nobody has come',
      body: joined(what, guest?.name, number),
      link: number ? `tel:${number}` : '',
    });
}

/** Records with moments in milliseconds, which grow older. */
export const ages = <T extends { [moment in K]?: number }, K extends string>(
  of: (town: Town) => Iterable<T> | undefined,
  ...moments: K[]
): Happening => ({
  pass(town, ms) {
    for (const record of of(town) ?? [])
      for (const moment of moments) if (record[moment]) (record as Record<K, number>)[moment] -= ms;
  },
});

const NEVER: Due = { at: Number.POSITIVE_INFINITY, happen() {} };

/** What is due next in the whole town. */
function nextOf(town: Town, happenings: readonly Happening[]): Due {
  let next = NEVER;
  for (const { due } of happenings) for (const one of due?.(town) ?? []) if (one.at < next.at) next = one;
  return next;
}

/**
 * Lets everything happen that was due by now, in its order; gives the time of what is due next. Whatever happens can
 * bring, move or end something else, so all are asked again each time: what `due` does has to be quick.
 */
export function catchUp(town: Town, happenings: readonly Happening[]): number {
  let next = nextOf(town, happenings);
  for (; next.at <= Date.now(); next = nextOf(town, happenings)) next.happen();
  for (const { tend } of happenings) tend?.(town);
  changed(town);
  return next.at;
}

/** For tests: so much time goes by at once, for everything that waits for its time. */
export function timePasses(town: Town, ms: number, happenings: readonly Happening[]): void {
  for (const { pass } of happenings) pass?.(town, ms);
  catchUp(town, happenings);
}
