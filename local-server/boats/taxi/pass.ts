import { MONTH_PASS } from '../../../src/boats/taxi/pass-rules';
import type { BoatPass, PassKind } from '../../../src/boats/taxi/types';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import { reference } from '../../asking/codes';
import type { Held } from '../../concerned/took-place/words';
import type { Paid } from '../../market/paying/paid';
import type { Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';

declare module '../../store/town' {
  interface Town {
    passes?: KeptPass[];
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    pass: { pass: PassKind };
  }
}

/** Prepaid money of one person; it stays when its time is over, and can be spent once the pass is renewed. */
interface KeptPass {
  person: number;
  kind: PassKind;
  balance: number;
  /** What the town has given on top: it pays rides and seats, and is paid out to nobody. */
  bonus?: number;
  until: number;
  /** Its owner has heard that it is over. */
  over?: true;
}

const DAY = 86_400_000;

const passIn = (town: Town, person: number): KeptPass | undefined =>
  town.passes?.find(pass => pass.person === person);

const valid = (pass: KeptPass | undefined, at: number): pass is KeptPass => !!pass && pass.until > at;

export function passOf(town: Town, person: number, at = Date.now()): BoatPass {
  const pass = passIn(town, person);
  if (!pass) return { active: false, balance: 0, kind: 'day', expires_at: '' };
  const { kind, balance, until } = pass;
  return { active: valid(pass, at), balance, kind, expires_at: townTime(until) };
}

/** Takes a fare off a pass, and gives the record of that payment; one that has too little keeps what it has. */
export function spend(town: Town, person: number, total: number, at = Date.now()): Paid {
  const pass = passFor(town, person, total, at);
  const bonus = Math.min(pass.bonus ?? 0, total);
  Object.assign(pass, { balance: pass.balance - total, bonus: (pass.bonus ?? 0) - bonus });
  return { person, phone: 'pass', total, receipt: reference('BP', 8), bonus };
}

/** The same for a fare that was paid before such records were kept: what is left of it. */
export function olderFare(fare: OlderFare, price: number): Paid {
  const { person, code, bonus = 0, refunds = [] } = fare;
  const total = refunds.reduce((left, { amount }) => left - amount, price);
  return { person, phone: 'pass', total, receipt: code, bonus: Math.round((bonus * total) / price) };
}

type OlderFare = Pick<Paid, 'person' | 'bonus'> & { code: string } & Held;

export const FROM_PASS = 'Paid from your Boat Pass';

/** What the town had given of a part of a payment. */
const bonusIn = ({ bonus = 0, total }: Paid, part: number): number => Math.round((bonus * part) / total);

/** What has just come back to a pass of a payment pays the same again; false where too little is left. */
export function spendAgain(town: Town, paid: Paid, amount: number): boolean {
  const pass = passIn(town, paid.person);
  if (!valid(pass, Date.now()) || pass.balance < amount) return false;
  const bonus = Math.max(0, (pass.bonus ?? 0) - bonusIn(paid, amount));
  Object.assign(pass, { balance: pass.balance - amount, bonus });
  return true;
}

/** Pays somebody from a pass, with what its owner has paid in. */
export function payOn(town: Town, person: number, amount: number): void {
  const pass = passFor(town, person, amount, Date.now());
  const own = pass.balance - (pass.bonus ?? 0);
  if (own < amount)
    refuse(409, `The extra credit is for rides and seats: at most ${money0(own)} can go here`);
  pass.balance -= amount;
}

function passFor(town: Town, person: number, amount: number, at: number): KeptPass {
  const pass = passIn(town, person);
  if (!valid(pass, at)) refuse(409, 'You have no active Boat Pass');
  if (pass.balance < amount)
    refuse(409, `Your Boat Pass holds ${money0(pass.balance)}, and this costs ${money0(amount)}`);
  return pass;
}

/** What its owner reads of money that is on their pass again. */
export const onPass = (sum: number): string => `${money0(sum)} is back on your Boat Pass`;

/**
 * A fare that was paid from a pass goes back there, and so does what the town had given of it. Where the pass is over by then,
 * it pays again until midnight.
 */
export function backToPass(town: Town, paid: Paid, amount: number): void {
  const pass = passIn(town, paid.person);
  if (!pass) return;
  const bonus = (pass.bonus ?? 0) + bonusIn(paid, amount);
  Object.assign(pass, { balance: pass.balance + amount, bonus });
  const now = Date.now();
  if (!valid(pass, now)) Object.assign(pass, { kind: 'day', until: midnight(now) });
}

const midnight = (at: number): number => momentOf(`${townTime(at).slice(0, 10)} 00:00`) + DAY;

/** The money for a pass has come. A month that is not over yet is not cut short by a day. */
export function fillPass(town: Town, person: number, kind: PassKind, amount: number, at: number): void {
  const pass = passIn(town, person) ?? { person, kind, balance: 0, until: 0 };
  const until = kind === 'month' ? at + MONTH_PASS.days * DAY : midnight(at);
  if (until > pass.until) Object.assign(pass, { kind, until, over: undefined });
  const bonus = kind === 'month' ? Math.round((amount * MONTH_PASS.bonus) / 100) : 0;
  Object.assign(pass, { balance: pass.balance + amount + bonus, bonus: (pass.bonus ?? 0) + bonus });
  town.passes = [...(town.passes ?? []).filter(one => one !== pass), pass];
}

const MONTH_ENDS = 3 * DAY;

/** A month that is not renewed ends: what is on the pass stays there, and no seat is kept by it any more. */
export const passesWait = (town: Town): Waiting[] =>
  (town.passes ?? [])
    .filter(({ kind, balance, over }) => kind === 'month' && balance > 0 && !over)
    .map(pass => ({
      kind: 'pass',
      code: pass.person,
      person: pass.person,
      what: money0(pass.balance),
      link: '?go=pass',
      asked: [pass.person],
      remind: [pass.until - MONTH_ENDS],
      until: pass.until,
      ends() {
        pass.over = true;
        return 'It can be spent once you renew';
      },
    }));
