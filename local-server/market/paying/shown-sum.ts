import { changedSince, otherSum, sumOf, type Terms } from '../../../src/places/orders/terms';
import type { Reason } from '../../../src/server/requests/reasons';
import { joined } from '../../../src/shell/text/text';
import { type Ask, Refusal } from '../../asking/ask';
import { type Fields, records, whole } from '../../asking/fields';

declare const agreed: unique symbol;

/** A sum to which its payer has said yes, with all that they get for it: nobody is asked for any other. */
export type AgreedSum = number & { readonly [agreed]: true };

/** Who gives or fills up says how much: a tip, a present, money for a card. */
export const asChosen = (sum: number): AgreedSum => sum as AgreedSum;

/** What is left after points, a gift and rounding up; a page that does not work it out says only the price. */
export const leftToPay = ({ to_pay = null }: Fields, sum: number): AgreedSum =>
  asShown({ body: { shown: to_pay ?? sum } }, { what: '', sum });

const UNPAID = 'Nothing has been paid yet';

/**
 * Nobody pays another sum than the one that the button said, or for anything else than stood above it. Both come with the
 * request, as `asRead` has made them; a page of earlier days sends the sum alone. Asked before anything is booked.
 */
export function asShown({ body }: Pick<Ask, 'body'>, ...now: Terms[]): AgreedSum {
  const total = sumOf(now);
  const shown = body.shown == null ? undefined : whole(body, 'shown', 0, 1e9);
  const news = changedSince(body.terms == null ? [] : records(body, 'terms', 100), now);
  const isOther = total !== (shown ?? 0);
  if (!isOther && !news) return total as AgreedSum;
  const text = joined(news, isOther ? otherSum(shown, total) : UNPAID);
  throw new Refusal(409, text, { reason: 'price' satisfies Reason, now: total });
}
