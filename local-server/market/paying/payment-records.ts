import type { Happening } from '../../store/happenings';
import { type Personal, stays } from '../../store/personal';
import type { Town } from '../../store/town';
import { type KeptPayment, numberOf } from './kept-payments';
import type { KeptPrompt } from './kept-prompts';
import { isAhead } from './prompts';

/**
 * Payments stay in the books. The number of somebody whose account has ended stays only while money can still come from
 * it, or go back to it.
 */
function forgetNumbers(town: Town, isGone: (person: number) => boolean): void {
  const isAsked = ({ steps }: KeptPayment | KeptPrompt): boolean => steps.some(({ money }) => money);
  for (const one of town.payments)
    if (numberOf(one.by) && isGone(one.person) && !isAsked(one)) one.by = { phone: '' };
  for (const one of town.prompts ?? [])
    if (one.phone && isGone(one.person) && !isAsked(one) && !isAhead(town, one)) one.phone = '';
  for (const one of town.sent_back ?? []) if (one.phone && one.sent && isGone(one.person)) one.phone = '';
}

export const paymentRecords: Personal[] = [
  stays('payments'),
  stays('prompts'),
  { ...stays('sent_back'), forgets: (town, person) => forgetNumbers(town, one => one === person) },
];

/** What was still open when an account ended is settled some day. */
export const numberTimes: Happening = {
  tend(town) {
    const here = new Set(town.people.map(({ id }) => id));
    forgetNumbers(town, person => person > 0 && !here.has(person));
  },
};
