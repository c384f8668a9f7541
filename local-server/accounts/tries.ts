import { refuse } from '../asking/ask';
import type { Town } from '../store/town';

/** Wrong codes and passwords are counted here and nowhere else. */

declare module '../store/town' {
  interface Town {
    tries?: Tries[];
  }
}

/** How often somebody was wrong at one door, and until when that counts. */
interface Tries {
  door: string;
  wrong: number;
  until: number;
}

const HOUR = 3_600_000;

/** So many wrong tries close a door for an hour, and how it then refuses. */
const DOORS = {
  'sent code': [5, 429, 'Too many wrong codes — ask for a new one'],
  'codes sent to': [20, 429, 'Too many wrong codes — wait an hour and ask for a new one'],
  password: [10, 429, 'Too many wrong passwords — wait an hour, or sign in with a code'],
  'sign up': [20, 429, 'Too many tries — wait an hour, or sign in with a code'],
  'new number': [5, 429, 'Too many numbers of other accounts — wait an hour'],
  'claim code': [20, 429, 'Too many wrong codes — wait an hour and ask your agent for a new one'],
  'care link': [20, 429, 'Too many wrong links — wait an hour and ask us for a new one'],
  delivery: [5, 429, 'Too many wrong codes — ask the guest and try again in an hour'],
  food: [5, 403, 'Too many wrong codes: our team has to enter it now'],
  gift: [20, 429, 'Too many wrong codes — try again in an hour'],
  friend: [20, 429, 'Too many wrong codes — try again in an hour'],
} as const satisfies Record<string, [most: number, status: number, text: string]>;

/** Doors where a code could be anybody's: a right one of one's own says nothing about the next guess. */
const ANYBODYS: (keyof typeof DOORS)[] = [
  'sign up',
  'new number',
  'claim code',
  'care link',
  'gift',
  'friend',
];

const triesAt = (town: Town, door: keyof typeof DOORS, whose: string | number): Tries | undefined =>
  town.tries?.find(one => one.door === `${door} ${whose}` && one.until > Date.now());

const isClosed = (town: Town, door: keyof typeof DOORS, whose: string | number): boolean =>
  (triesAt(town, door, whose)?.wrong ?? 0) >= DOORS[door][0];

/**
 * Counts a try before it is looked at, so that many at once are no more than one after another. Whoever was right
 * calls what this gives: it takes back that try, and the wrong ones before it where the code opens one thing only.
 * `whose` says which delivery that is; where a code could be anybody's, who tries; and with an account both, so
 * that nobody closes its door to others.
 */
export function tryAt(town: Town, door: keyof typeof DOORS, whose: string | number): () => void {
  const [most, status, text] = DOORS[door];
  if (isClosed(town, door, whose)) refuse(status, text);
  const tries = triesAt(town, door, whose) ?? {
    door: `${door} ${whose}`,
    wrong: 0,
    until: Date.now() + HOUR,
  };
  const others = (town.tries ?? []).filter(one => one !== tries && one.until > Date.now());
  town.tries = [...others, tries];
  if (++tries.wrong >= most) tries.until = Date.now() + HOUR;
  return () => {
    if (ANYBODYS.includes(door)) tries.wrong--;
    else town.tries = town.tries?.filter(one => one !== tries);
  };
}
