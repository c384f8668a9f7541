import { joined } from '../../src/shell/text/text';
import { staffOf } from '../accounts/rights';
import { noteTo } from '../me/notes/notes';
import { type Lasting, overtaken } from '../me/notes/since';
import type { Town } from '../store/town';
import { doer } from './doer';
import { kindOf } from './kind';
import type { Bookings, Concerned, Kind, Part } from './people';
import { type Turn, WHO_HEARS } from './who-hears';

/** Every word about a booking goes out here: to all whom it concerns, each with what they need now. */

export interface Said extends Pick<Lasting, 'asks' | 'holds'> {
  title: string;
  /** What is new besides which booking it is. */
  more?: string | null;
  /** Where their money is: only those who pay read it. */
  money?: string;
  /** Opened in place of the booking. */
  link?: string;
}

const SIDES = {
  pays: 'guests',
  comes: 'guests',
  follows: 'guests',
  provides: 'sellers',
  does: 'sellers',
  brings: 'sellers',
} as const satisfies Record<Part, string>;

export const isGuest = ({ as }: Concerned): boolean => SIDES[as] === 'guests';

const groupOf = (one: Concerned): 'bookings' | 'business' => (isGuest(one) ? 'bookings' : 'business');

/** A sentence for each side that hears of it; some of them may have one of their own. */
type Sentences<K extends keyof typeof WHO_HEARS, T extends Turn> = Record<
  (typeof SIDES)[(typeof WHO_HEARS)[K][T][number]],
  string | Said
> &
  Partial<Record<'comes' | 'follows' | 'does' | 'brings', string | Said>>;

/** What a word is to somebody: news; known, for they have done it or read it already; or not about them. */
type Hears = boolean | 'knows';

/**
 * Something has happened to a booking: whoever `WHO_HEARS` names is told, but for whoever has done it. Gives the accounts that it
 * has reached.
 */
export function happened<K extends keyof typeof WHO_HEARS, T extends Turn>(
  town: Town,
  [kind, booked]: readonly [K, Bookings[K]],
  turn: T,
  says: Sentences<K, T>,
  hearsIt: (one: Concerned) => Hears = except(),
): number[] {
  const hears: readonly Part[] = WHO_HEARS[kind][turn];
  const sentences: Partial<Record<string, string | Said>> = says;
  return tell(town, [kind, booked], one => {
    const news = hearsIt(one);
    if (!news) return undefined;
    const isTold = hears.includes(one.as);
    // Guests who hear nothing of it have called it off themselves.
    if (!isTold && isGuest(one) && turn === 'off by guest') isOverFor(town, booked, one);
    const sentence = sentences[one.as] ?? sentences[SIDES[one.as]];
    if (!isTold || !sentence) return undefined;
    const holds = ENDS.includes(turn) ? 'over' : 'now';
    const said: Said = { ...(typeof sentence === 'string' ? { title: sentence } : sentence), holds };
    if (news === true) return said;
    isNow(town, booked, one, said);
    return undefined;
  });
}

/** They need no note, and have older ones. */
const isNow = (town: Town, booked: object, one: Concerned, said: Said): void =>
  overtaken(town, one.person, { ...said, about: thingIn(booked), grp: groupOf(one), link: one.link });

/** It may go on for others; whoever has given it up, or has answered, reads that in all that they were told and asked of it. */
export const isOverFor = (town: Town, booked: object, one: Concerned, title = 'Cancelled'): void =>
  isNow(town, booked, one, { title, holds: 'over' });

/** It is there: nobody has to be told, and what was told on the way is over. */
export function hasCome<K extends Kind>(town: Town, [kind, booked]: readonly [K, Bookings[K]]): void {
  for (const one of kindOf(kind).people(town, booked))
    isNow(town, booked, one, { title: 'Done', holds: 'now' });
}

/** After that it does not take place, or not for them. */
const ENDS: readonly Turn[] = ['off by guest', 'off by seller', 'failed'];

/** Everybody but the one who has done it. */
export const except =
  (person = doer()) =>
  (one: Concerned): Hears =>
    !person || one.person !== person || 'knows';

interface Letter extends Lasting {
  to: number;
  grp: ReturnType<typeof groupOf>;
  title: string;
  body: string;
  link: string;
  /** Those without an account to whom it has to be passed on. */
  others: string[];
}

const isHere = ({ people }: Town, person: number): boolean => people.some(({ id }) => id === person);

/** Tells whoever is concerned by a booking what `says` gives for them. */
export function tell<K extends Kind>(
  town: Town,
  [kind, booked]: readonly [K, Bookings[K]],
  says: (one: Concerned) => Said | undefined,
): number[] {
  const { people, needs } = kindOf(kind);
  const about = thingIn(booked);
  const notes = people(town, booked).flatMap((one): Told[] => {
    const said = says(one);
    if (!said) return [];
    const more = joined(said.more, one.as === 'pays' && said.money);
    const body = needs(town, booked, one, more);
    const { asks, holds } = said;
    return [[{ ...one, link: said.link ?? one.link }, said.title, body, { about, asks, holds }]];
  });
  return tellEach(town, notes);
}

/** What names a booking in all notes about it. */
export function thingIn(booked: object): string | undefined {
  const { code, token, id }: Partial<Record<'code' | 'token' | 'id', string | number>> = booked;
  return (code ?? token ?? id)?.toString();
}

type Told = [one: Concerned, title: string, body: string, lasts?: Lasting];

/** Tells some people something each. Who has no account hears it through whoever stands in. */
export function tellEach(town: Town, notes: readonly Told[]): number[] {
  const letters: Letter[] = [];
  const absent: Letter[] = [];
  for (const [one, title, body, lasts] of notes) {
    const { person = 0, name, phone, pass, link: opens } = one;
    const letter: Letter = { ...lasts, to: person, grp: groupOf(one), title, body, link: opens, others: [] };
    if (isHere(town, person)) {
      const has = letters.some(({ to, grp }) => to === person && grp === letter.grp);
      if (!has) letters.push(letter);
    } else if (name || phone) {
      const others = [joined(`Pass it on to ${name || 'them'}`, phone && `+${phone}`)];
      const link = pass ?? (phone ? `tel:+${phone}` : letter.link);
      for (const to of standsIn(town, one)) absent.push({ ...letter, to, link, others });
    }
  }
  for (const letter of absent) {
    const own = letters.find(({ to }) => to === letter.to);
    if (own) own.others.push(...letter.others);
    else letters.push({ ...letter, others: [...letter.others] });
  }
  for (const { to, body, others, ...note } of letters)
    noteTo(town, { id: to }, { ...note, body: joined(body, ...others) });
  return letters.map(({ to }) => to);
}

/** Who tells somebody without an account; when those have left as well, the town's team does. */
export function standsIn(town: Town, { through = [] }: Pick<Concerned, 'through'>): number[] {
  const known = through.filter(person => isHere(town, person));
  return known.length ? known : staffOf(town).map(({ id }) => id);
}
