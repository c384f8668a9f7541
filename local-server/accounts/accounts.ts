import { createHash, randomBytes, randomInt, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import type { CodeSent } from '../../src/me/types';
import type { Me, OwnShop, SignIn, User } from '../../src/server/types';
import { townTime } from '../../src/shell/calendar/dates';
import { phoneNumber } from '../../src/shell/text/phone';
import { type Ask, refuse } from '../asking/ask';
import { workerOfAccount } from '../hire/records';
import { count } from '../store/counts';
import type { Business, Person, Town } from '../store/town';
import { nextId } from '../store/town';
import { friendCode } from '../town/living/friends';
import { plansComeTo } from './care-plans';
import { hasHadEnough, wakes, wasWanted } from './how-often';
import { phoneOf } from './proved';
import { reachOf, workplacesOf } from './rights';
import { tryAt } from './tries';

export interface Session {
  /** Hash of the sign-in token. */
  token: string;
  person: number;
  /** The team's second check has been passed. */
  checked?: boolean;
  /** Where notices for the phone go on which it was made: they end with it. */
  push?: string;
}

/** A code that was sent, until it is used or runs out. */
interface SentCode {
  code: string;
  at?: number;
  until: number;
}

declare module '../store/town' {
  interface Person {
    /** When the account was made. */
    since?: number;
    /** An email address that they only typed: a way to reach them, and nobody signs in by it. */
    reach?: string;
    /** The number or address with which they made their account: nobody has proved yet that it is theirs. */
    unproved?: string;
    /** Salt and hash; a person who signs in by code has none. */
    password?: string;
  }

  interface Town {
    sessions: Session[];
    /** By email address or phone number, with what the code is for before it. */
    codes: Record<string, SentCode>;
  }
}

const stretch = promisify<string, Buffer, number, Buffer>(scrypt);
export const hash = (text: string): string => createHash('sha256').update(text).digest('base64url');

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  return `${salt.toString('base64url')} ${(await stretch(password, salt, 32)).toString('base64url')}`;
}

async function passwordFits(password: string, kept = ''): Promise<boolean> {
  const [salt = '', hashed = ''] = kept.split(' ');
  if (!hashed) return false;
  const tried = await stretch(password, Buffer.from(salt, 'base64url'), 32);
  return timingSafeEqual(tried, Buffer.from(hashed, 'base64url'));
}

/** Whether this is the password of the account with a login name. */
export async function mayEnter({ town, from }: Line, login: string, password: string): Promise<boolean> {
  const right = tryAt(town, 'password', `${login} ${from}`);
  const fits = await passwordFits(password, accountFor(town, login)?.password);
  if (fits) right();
  return fits;
}

export const isEmail = (typed: string): boolean => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(typed);

/** An email address in small letters, or a phone number as international digits; one without its country is Kenyan. */
export function loginName(typed: string): string {
  if (isEmail(typed)) return typed.toLowerCase();
  return phoneNumber(typed) || refuse(400, 'Type a Kenyan phone number or an email address');
}

/**
 * Whose number or address this is: whoever has proved it. An empty one is nobody's, though many accounts lack one of
 * the two.
 */
export const personBy = (town: Town, login: string): Person | undefined =>
  login
    ? town.people.find(
        ({ email, phone, unproved }) => login !== unproved && (email === login || phone === login),
      )
    : undefined;

/** The account that a password opens, whether or not its name was proved. */
export const accountFor = (town: Town, login: string): Person | undefined =>
  personBy(town, login) ?? town.people.find(({ unproved, by_care }) => unproved === login && !by_care);

export function addPerson(town: Town, login: string, more: Partial<Person> = {}): Person {
  const byEmail = login.includes('@');
  const person: Person = {
    id: nextId(town),
    name: '',
    phone: byEmail ? '' : login,
    email: byEmail ? login : '',
    avatar: '',
    bio: '',
    role: 'client',
    super: false,
    agent: false,
    following: [],
    since: Date.now(),
    ...more,
  };
  friendCode(town, person);
  town.people.push(person);
  count(town, 'new person');
  return person;
}

const CODE_LASTS = 10 * 60_000;

/** The town, and the line on which somebody asks it: who guesses there closes no door to others. */
type Line = Pick<Ask, 'town' | 'from'>;

/**
 * Sends a code to a number or address; `what` is it for, when it is not for signing in. Who has had many and used none has
 * the last one for longer, so that nobody keeps them out by asking for more.
 */
export function sendCode({ town, from }: Line, to: string, what = to): Omit<CodeSent, 'to'> {
  const last = town.codes[what];
  const at = Date.now();
  if (last?.at && hasHadEnough(town, 'codes', to)) {
    last.until = at + CODE_LASTS;
    return { dev_code: last.code, earlier: townTime(last.at).slice(11) };
  }
  wakes(town, 'codes', { by: from, to });
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  town.codes[what] = { code, at, until: at + CODE_LASTS };
  return { dev_code: code };
}

/** A code serves once, and a new one does not open the door to more guesses. */
export function useCode({ town, from }: Line, to: string, code: string, what = to): void {
  const right = tryAt(town, 'codes sent to', `${what} ${from}`);
  const sent = town.codes[what];
  if (!sent || sent.until < Date.now()) refuse(400, 'This code has run out — ask for a new one');
  const rightOne = tryAt(town, 'sent code', `${what} ${sent.at} ${from}`);
  if (sent.code !== code) refuse(400, 'That code is not right');
  right();
  rightOne();
  delete town.codes[what];
  wasWanted(town, 'codes', { by: from, to });
}

export function signIn(town: Town, person: Person): SignIn {
  plansComeTo(town, person);
  const token = randomBytes(24).toString('base64url');
  town.sessions.push({ token: hash(token), person: person.id });
  return { token, user: userOf(person) };
}

export function signOut(town: Town, token: string): void {
  town.sessions = town.sessions.filter(session => session.token !== hash(token));
}

export const sessionOf = (town: Town, token: string): Session | undefined =>
  token ? town.sessions.find(({ token: kept }) => kept === hash(token)) : undefined;

export function personWith(town: Town, token: string): Person | undefined {
  const session = sessionOf(town, token);
  return session && town.people.find(({ id }) => id === session.person);
}

/** What the app may know of an account. */
function userOf({ id, name, phone, email, reach, avatar, bio, role, super: isSuper }: Person): User {
  return { id, name, phone, email: reach || email, avatar, bio, role, super: isSuper };
}

export const summaryOf = ({ id, slug, name, whatsapp }: Business) => ({ id, slug, name, whatsapp });

/** A business as somebody who owns it, or works for it, has it among theirs. */
export const shopFor =
  ({ id }: Person) =>
  (business: Business): OwnShop => ({
    ...summaryOf(business),
    status: business.status,
    category: business.category,
    logo: business.logo,
    reach: reachOf(business, id),
  });

export function meOf(town: Town, person: Person, two_step = false): Me {
  const shops = workplacesOf(town, person).map(shopFor(person));
  return {
    user: { ...userOf(person), worker: workerOfAccount(town, person) !== undefined },
    provider: shops[0] ?? null,
    shops,
    following: person.following,
    agent: person.agent,
    guide: person.guide,
    two_step,
    asked: town.businesses.flatMap(({ name, wanted_staff = [] }) =>
      wanted_staff.filter(({ phone }) => phone === phoneOf(person)).map(({ id }) => ({ id, business: name })),
    ),
  };
}
