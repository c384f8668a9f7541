import { numberOf } from '../market/paying/kept-payments';
import { withId } from '../store/lists';
import type { Business, Person, Town } from '../store/town';
import { phoneOf } from './proved';

/**
 * Whether the town knows that somebody stands behind something, also with a second account: nobody books, hires, rates,
 * invites or approves themselves. It goes by accounts and numbers alone: two people in one house are two people.
 */
export interface Behind {
  people?: readonly (number | undefined)[];
  phones?: readonly (string | undefined)[];
}

/** Those who run a business, under its numbers and where its money goes. */
export const behindBusiness = ({ owners, phone, whatsapp, payout }: Business): Behind => ({
  people: owners,
  phones: [phone, whatsapp, payout?.phone],
});

/** All numbers of theirs: those of their accounts, too, once they have shown that they are theirs. */
const phonesOf = (town: Town, { people = [], phones = [] }: Behind): (string | undefined)[] => [
  ...phones,
  ...people.flatMap(id => {
    const one = withId(town.people, id ?? 0);
    return one ? [phoneOf(one), one.paid_at] : [];
  }),
];

/** Whether two are the same: an account that they share, or a number. */
export function isSame(town: Town, one: Behind, other: Behind): boolean {
  const [numbers, others] = [phonesOf(town, one), phonesOf(town, other)];
  return (
    (one.people ?? []).some(id => id && other.people?.includes(id)) ||
    numbers.some(number => number && others.includes(number))
  );
}

/** Whether an account belongs to whoever stands behind something. */
export const standsBehind = (town: Town, person: Pick<Person, 'id'> | undefined, other: Behind): boolean =>
  person !== undefined && isSame(town, { people: [person.id] }, other);

/** The phones that have paid for an account. */
const paidWith = ({ payments, prompts = [] }: Town, id: number): string[] =>
  [
    ...payments.map(({ person, status, by }) => ({ person, status, phone: numberOf(by) })),
    ...prompts,
  ].flatMap(({ person, status, phone }) => (person === id && status === 'paid' && phone ? [phone] : []));

/** Whether two accounts are one person: they have a number in common, or one phone pays for both. */
export const isOnePerson = (town: Town, one: number, other: number): boolean =>
  isSame(
    town,
    { people: [one], phones: paidWith(town, one) },
    { people: [other], phones: paidWith(town, other) },
  );
