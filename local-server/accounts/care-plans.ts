import { secret } from '../asking/codes';
import type { Person, Town } from '../store/town';
import { phoneOf } from './proved';

declare module '../store/town' {
  interface Person {
    /** Made by the care team for one plan of a caller: its link opens this account, and never the caller's own. */
    by_care?: true;
    /** The number is that of their host, or of somebody else who only takes their calls: the plan never becomes theirs. */
    lent?: true;
  }
}

/** The accounts that were made for plans of whoever has this number. */
export const madeFor = ({ people }: Town, phone: string): Person[] =>
  people.filter(one => phone && one.by_care && one.phone === phone);

/** Whether it may be the same person: one of them has no name, or they share a part of it. */
export function isCalled({ name }: Pick<Person, 'name'>, other: string): boolean {
  const [own, others] = [name, other].map(one =>
    one
      .toLowerCase()
      .split(/[^\p{L}]+/u)
      .filter(Boolean),
  );
  return !own!.length || !others!.length || own!.some(part => others!.includes(part));
}

/** A plan is its caller's: it comes to whoever has proved the number only where that is the same person. */
export const isPlanOf = (owner: Person, made: Person): boolean =>
  made.phone !== '' && !made.lent && phoneOf(owner) === made.phone && isCalled(owner, made.name);

/** Ends all by which others see somebody, or pay with what is theirs. */
export function closeTo(town: Town, id: number): void {
  const others = ({ person }: { person: number }): boolean => person !== id;
  town.friendships = town.friendships?.filter(one => others(one) && one.friend !== id);
  town.shared_days = town.shared_days?.filter(others);
  for (const list of town.lists ?? []) if (!others(list)) list.token = secret();
  town.trips = town.trips.filter(others);
  town.qcards = town.qcards?.filter(card => others(card) || card.tx.length > 0);
}

/** What a caller has bought and begun by such links comes into their own account when they sign in there. */
export function plansComeTo(town: Town, owner: Person): void {
  for (const made of madeFor(town, phoneOf(owner))) {
    if (made === owner || !isPlanOf(owner, made)) continue;
    owner.name ||= made.name;
    town.sessions = town.sessions.filter(({ person }) => person !== made.id);
    closeTo(town, made.id);
    onePass(town, owner.id, made.id);
    for (const record of Object.values(town).filter(Array.isArray).flat())
      if (record?.person === made.id) record.person = owner.id;
    Object.assign(made, { phone: '', unproved: undefined });
  }
}

/** Nobody has two Boat Passes: the money of both is on the first. */
function onePass(town: Town, id: number, other: number): void {
  const [own, more] = [id, other].map(one => town.passes?.find(({ person }) => person === one));
  if (!own || !more) return;
  own.balance += more.balance;
  own.bonus = (own.bonus ?? 0) + (more.bonus ?? 0);
  own.until = Math.max(own.until, more.until);
  town.passes = town.passes?.filter(pass => pass !== more);
}
