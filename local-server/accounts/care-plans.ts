import type { Person, Town } from '../store/town';
import { phoneOf } from './proved';

declare module '../store/town' {
  interface Person {
    /** Made by the care team for one plan of a caller: its link opens this account, and never the caller's own. */
    by_care?: true;
  }
}

/** The accounts that were made for plans of whoever has this number. */
export const madeFor = ({ people }: Town, phone: string): Person[] =>
  people.filter(one => phone && one.by_care && one.phone === phone);

/** What somebody buys, on its way to them and paid. */
const BOUGHT = [
  ...(['orders', 'payments', 'prompts', 'sent_back', 'points', 'deliveries', 'errands'] as const),
  ...(['rides', 'seats', 'sail_seats'] as const),
];

/** What a caller has bought by such links comes into their own account when they sign in there. */
export function plansComeTo(town: Town, owner: Person): void {
  for (const made of madeFor(town, phoneOf(owner))) {
    if (made === owner) continue;
    owner.name ||= made.name;
    for (const list of BOUGHT)
      for (const record of town[list] ?? []) if (record.person === made.id) record.person = owner.id;
    town.sessions = town.sessions.filter(({ person }) => person !== made.id);
    Object.assign(made, { phone: '', unproved: undefined });
  }
}
