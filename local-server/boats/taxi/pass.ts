import type { BoatPass, PassKind } from '../../../src/boats/taxi/types';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    passes?: KeptPass[];
  }
}

/** Prepaid money of one person; it stays when its time is over, and can be spent once the pass is renewed. */
interface KeptPass {
  person: number;
  kind: PassKind;
  balance: number;
  until: number;
}

const DAY = 86_400_000;
const MONTH_DAYS = 31;
/** What a month pass gives on top, in percent. */
const BONUS = 10;

const passIn = (town: Town, person: number): KeptPass | undefined =>
  town.passes?.find(pass => pass.person === person);

const valid = (pass: KeptPass | undefined, at: number): pass is KeptPass => !!pass && pass.until > at;

export function passOf(town: Town, person: number, at = Date.now()): BoatPass {
  const pass = passIn(town, person);
  if (!pass) return { active: false, balance: 0, kind: 'day', expires_at: '' };
  const { kind, balance, until } = pass;
  return { active: valid(pass, at), balance, kind, expires_at: townTime(until) };
}

/** Takes money off a pass; one that has too little keeps what it has. */
export function spend(town: Town, person: number, amount: number, at = Date.now()): void {
  const pass = passIn(town, person);
  if (!valid(pass, at)) refuse(409, 'You have no active Boat Pass');
  if (pass.balance < amount)
    refuse(409, `Your Boat Pass holds ${money0(pass.balance)}, and this costs ${money0(amount)}`);
  pass.balance -= amount;
}

export function giveBack(town: Town, person: number, amount: number): void {
  const pass = passIn(town, person);
  if (pass) pass.balance += amount;
}

const midnight = (at: number): number => momentOf(`${townTime(at).slice(0, 10)} 00:00`) + DAY;

/** The money for a pass has come. A month that is not over yet is not cut short by a day. */
export function fillPass(town: Town, person: number, kind: PassKind, amount: number, at: number): void {
  const pass = passIn(town, person) ?? { person, kind, balance: 0, until: 0 };
  const until = kind === 'month' ? at + MONTH_DAYS * DAY : midnight(at);
  if (until > pass.until) Object.assign(pass, { kind, until });
  pass.balance += kind === 'month' ? Math.round((amount * (100 + BONUS)) / 100) : amount;
  town.passes = [...(town.passes ?? []).filter(one => one !== pass), pass];
}
